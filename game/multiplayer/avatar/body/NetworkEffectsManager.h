#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/net/RolledBack.h"
#include "game/combat/Effect.h"
#include "game/combat/EffectData.h"
#include "game/combat/IEffectsManager.h"
#include "game/core/IActivatable.h"
#include "game/core/IResetable.h"
#include "game/multiplayer/avatar/body/TickOrders.h"

namespace Tovak {

// One running effect, as it travels.
struct NetEffectData
{
    uint8_t GUID = 0;
    uint32_t isActive = 0;
    float value = 0;
    float duration = 0;   // seconds; -1 never ends
    int32_t exitTick = 0; // 0 for one that never ends
    float additionalInfo = 0;

    NetEffectData() = default;
    NetEffectData(const EffectData& data);
    operator EffectData() const;
};

// The timed effects of an avatar. They work where its ticks run, and are seen on every peer.
class NetworkEffectsManager : public Engine::NetworkBehaviour,
                              public IEffectsManager,
                              public IActivatable,
                              public IResetable
{
public:
    Engine::Networked<uint16_t> effectsCount{this, "effectsCount"};
    Engine::NetworkedArray<NetEffectData, 15> effects{this, "effects"};

    void AddEffect(std::shared_ptr<Effect> effect, float value, float duration) override;
    void AddEffect(const EffectData& effectData) override;
    Engine::SceneObject& SkillParticlesTransform() const override;
    void StopAllEffects() override {}
    void Activate(bool active) override;
    void _Reset() override; // ends all of them, without their last step

    int TickOrder() const override { return TickOrders::Effects; }
    void OnCreated() override;
    void OnTick() override;
    void OnRender() override;
    void OnDespawned() override { DiscardAll(); }
    void Describe(Engine::Fields& fields) override;

private:
    std::shared_ptr<Effect> Find(uint8_t guid) const; // or none, which the log tells
    template <class Step> void Change(size_t index, const Effect& effect, Step step);
    void Show(uint16_t count);
    bool Discard(size_t index); // whether one was shown there
    void DiscardAll();

    Engine::Ref<Engine::SceneObject> skillParticlesTransform;
    Engine::RolledBack<bool> isActive{this};
    std::array<std::shared_ptr<Effect>, 15> actualEffects; // copies, which show the particles
    uint16_t actualEffectsCount = 0;                       // of those shown
    bool toldOfTakenBack = false, toldOfFullRing = false;  // the log, which a changed host could fill
    EffectContext context;
};

} // namespace Tovak
