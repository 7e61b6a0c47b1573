#include "game/multiplayer/avatar/body/NetworkEffectsManager.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "game/combat/ICombatService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/bonuses/IBonusManager.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<NetworkEffectsManager> registration("NetworkEffectsManager");
}

NetEffectData::NetEffectData(const EffectData& data)
    : GUID(data.GUID), isActive(data.isActive), value(data.value), duration(data.duration),
      exitTick(data.exitTick), additionalInfo(data.additionaInfo)
{
}

NetEffectData::operator EffectData() const
{
    return {GUID, isActive != 0, value, duration, additionalInfo, exitTick, 0};
}

void NetworkEffectsManager::Describe(Fields& f)
{
    f("SkillParticlesTransform", skillParticlesTransform);
}

void NetworkEffectsManager::OnCreated()
{
    context.target = Object();
    context.targetBonusManager = Component::Find<IBonusManager>();
    context.particlesTransform = SkillParticlesTransform();
    context.deltaTime = SecondsPerTick;
}

SceneObject& NetworkEffectsManager::SkillParticlesTransform() const
{
    return skillParticlesTransform ? *skillParticlesTransform : Object();
}

std::shared_ptr<Effect> NetworkEffectsManager::Find(uint8_t guid) const
{
    const auto& known = Service<ICombatService>().GetAllEffects();
    if (const auto found = known.find(guid); found != known.end())
        return found->second;
    Log::Error("Couldn;t locate effect with id " + std::to_string(guid));
    return nullptr;
}

// A step may change the entry that it works on.
template <class Step> void NetworkEffectsManager::Change(size_t index, const Effect& effect, Step step)
{
    EffectData data = effects[index];
    (effect.*step)(context, data);
    effects.Set(index, data);
}

void NetworkEffectsManager::AddEffect(const EffectData& effectData)
{
    if (auto effect = Find(effectData.GUID))
        AddEffect(std::move(effect), effectData.value, effectData.duration);
}

void NetworkEffectsManager::AddEffect(std::shared_ptr<Effect> effect, float value, float duration)
{
    if (!isActive || !GetNetworkObject().IsSimulated())
        return;
    for (size_t i = 0; i < effects.Size(); ++i)
        if (const NetEffectData running = effects[i]; running.isActive && running.GUID == effect->GUID) {
            Change(i, *effect, &Effect::FinishData);
            NetEffectData ended = effects[i];
            ended.isActive = false;
            effects.Set(i, ended);
        }
    NetEffectData data;
    data.GUID = effect->GUID;
    data.isActive = true;
    data.value = value == 0 ? effect->value : value;
    data.duration = duration == 0 ? effect->duration : duration;
    data.exitTick = data.duration > -1 ? Tick() + std::max(0, TicksIn(data.duration)) : 0;
    if (GetRunner().IsForward()) {
        Log::Info("Add Effect " + effect->_name);
        Log::Info("Effect Duration " + std::to_string(data.duration));
        Log::Info("Add effect " + effect->_name + " effects count " + std::to_string(effectsCount));
    }
    const size_t index = effectsCount++ % effects.Size();
    effects.Set(index, data);
    Change(index, *effect, &Effect::StartData);
}

void NetworkEffectsManager::OnTick()
{
    if (!isActive || !GetNetworkObject().IsSimulated())
        return;
    for (size_t i = 0; i < effects.Size(); ++i) {
        NetEffectData data = effects[i];
        const auto effect = data.isActive ? Find(data.GUID) : nullptr;
        if (!effect)
            continue;
        if (data.duration <= -1 || Tick() < data.exitTick) {
            Change(i, *effect, &Effect::UpdateData);
            continue;
        }
        if (GetRunner().IsForward())
            Log::Info("Effect finished " + effect->_name);
        data.isActive = false;
        effects.Set(i, data);
        Change(i, *effect, &Effect::FinishData);
    }
}

void NetworkEffectsManager::Activate(bool active)
{
    isActive = active;
    if (!active)
        _Reset();
}

// The bonuses that they gave go with the bonus manager's own reset.
void NetworkEffectsManager::_Reset()
{
    if (!GetNetworkObject().IsSimulated())
        return;
    for (size_t i = 0; i < effects.Size(); ++i) {
        NetEffectData data = effects[i];
        if (!data.isActive)
            continue;
        if (const auto effect = Find(data.GUID))
            Change(i, *effect, &Effect::OnReset);
        data = effects[i];
        data.isActive = false;
        effects.Set(i, data);
    }
}

// What is seen of them.

void NetworkEffectsManager::OnRender()
{
    if (!GetRunner().LocalPlayer()) // nobody watches a server
        return;
    effects.Replay(
        actualEffectsCount, effectsCount.Get(), [this](uint16_t count) { Show(count); },
        [this](uint16_t count) {
            if (Discard(count) && !std::exchange(toldOfTakenBack, true))
                Log::Error("Too many active effects need to make buffer larger");
        });
    for (size_t i = 0; i < actualEffects.size(); ++i)
        if (const auto& shown = actualEffects[i]) {
            shown->UpdateRender(context, effects[i]);
            if (shown->IsFinished)
                Discard(i);
        }
}

void NetworkEffectsManager::Show(uint16_t count)
{
    const NetEffectData data = effects[count];
    const bool isInstant = data.GUID && data.duration == 0; // over before it could be seen
    const auto effect = data.isActive || isInstant ? Find(data.GUID) : nullptr;
    if (!effect)
        return;
    if (Discard(count) && !std::exchange(toldOfFullRing, true))
        Log::Error("Too many effectsssss not enough space");
    auto& shown = actualEffects[count % actualEffects.size()];
    shown = CopyOf(*effect);
    shown->ActivateRender(context, data);
}

bool NetworkEffectsManager::Discard(size_t index)
{
    const auto shown = std::exchange(actualEffects[index % actualEffects.size()], {});
    if (shown)
        shown->DiscardRender();
    return shown != nullptr;
}

void NetworkEffectsManager::DiscardAll()
{
    for (size_t i = 0; i < actualEffects.size(); ++i)
        Discard(i);
}

} // namespace Tovak
