/*
 * Runs the effects on one unit: AddEffect starts them, OnUpdate ages them and Finish ends them.
 * They share one context, which OnCreated fills and OnUpdate gives the frame's time. An effect's
 * methods may change the list while it is being walked, so the code checks indices again and takes
 * copies before it calls them.
 */
#include "game/combat/effects/EffectsManager.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/combat/ICombatService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/bonuses/IBonusManager.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<EffectsManager> registration("EffectsManager");

} // namespace

void EffectsManager::Describe(Fields& f)
{
    f("skillParticlesTransform", skillParticlesTransform);
}

void EffectsManager::OnCreated()
{
    context.target = Object();
    context.targetBonusManager = Find<IBonusManager>();
    context.particlesTransform = SkillParticlesTransform();
}

void EffectsManager::OnUpdate()
{
    if (effects.empty())
        return;
    const Time& time = GetWorld().GetTime();
    context.deltaTime = time.Delta();
    // Backwards, so that erasing an entry doesn't shift those still to come.
    for (size_t i = effects.size(); i-- > 0;) {
        if (i >= effects.size()) // one of them reset the unit
            continue;
        const EffectData& data = effects[i].data;
        // A duration of -1 never runs out. Otherwise an effect started at 12 for 3 seconds ends in
        // the first frame at or after 15, without another update.
        if (data.duration != -1 && time.Game() >= data.startTime + data.duration) {
            Finish(i);
            continue;
        }
        // The data reference points into the vector and may dangle once an effect changes it, so
        // the calls below work on copies.
        const std::shared_ptr<Effect> effect = effects[i].effect;
        EffectData updated = data;
        effect->UpdateData(context, updated);
        effect->UpdateRender(context, updated);
        // Written back only if the same effect still sits in this slot; otherwise the data would
        // overwrite another entry.
        if (i < effects.size() && effects[i].effect == effect)
            effects[i].data = updated;
    }
}

SceneObject& EffectsManager::SkillParticlesTransform() const
{
    return skillParticlesTransform ? *skillParticlesTransform : Object();
}

void EffectsManager::AddEffect(const EffectData& effectData)
{
    const auto& known = Service<ICombatService>().GetAllEffects();
    const auto found = known.find(effectData.GUID);
    if (found == known.end())
        Log::Error("Effects manager doesn't contain effect with guid " + std::to_string(effectData.GUID));
    else
        AddEffect(found->second, effectData.value, effectData.duration);
}

void EffectsManager::AddEffect(std::shared_ptr<Effect> effect, float value, float duration)
{
    // An earlier run of the same effect ends first, so its bonus is taken away before the new one
    // is added and the two don't stack.
    for (size_t i = effects.size(); i-- > 0;)
        if (i < effects.size() && effects[i].data.GUID == effect->GUID && effects[i].data.isActive)
            Finish(i);
    EffectData data;
    data.GUID = effect->GUID;
    data.isActive = true;
    // For value and duration alike, 0 asks for the effect's own default.
    data.value = value == 0 ? effect->value : value;
    data.duration = duration == 0 ? effect->duration : duration;
    data.startTime = static_cast<float>(GetWorld().GetTime().Game());
    effect->StartData(context, data);
    const std::shared_ptr<Effect> shown = CopyOf(*effect);
    shown->ActivateRender(context, data);
    // An effect with no duration starts and finishes within this call and never enters the list.
    if (data.duration == 0) {
        shown->FinishData(context, data);
        shown->DiscardRender();
    } else
        effects.push_back({data, shown});
}

void EffectsManager::Finish(size_t index)
{
    // Taken out of the list before FinishData runs, so that nothing called from there can find
    // this entry and finish it again.
    Running ended = effects[index];
    effects.erase(effects.begin() + static_cast<std::ptrdiff_t>(index));
    ended.effect->FinishData(context, ended.data);
    ended.effect->DiscardRender();
}

void EffectsManager::_Reset()
{
    // The list is emptied first, so an effect added during OnReset goes into the new list and
    // stays.
    for (Running& running : std::exchange(effects, {})) {
        running.effect->OnReset(context, running.data);
        running.effect->DiscardRender();
    }
}

} // namespace Tovak
