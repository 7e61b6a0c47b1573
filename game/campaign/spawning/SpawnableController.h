#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"
#include "game/core/events/TutorialEvents.h"
#include "game/core/pools/ISpawnable.h"

#include <memory>

namespace Engine {
class Sound;
}

namespace Tovak {

// Something that the hero picks up by walking over it, before its time is over.
class SpawnableController : public Engine::Component,
                            public ISpawnable,
                            public ISubscriber<OnSubMapExit>,
                            public ISubscriber<OnCombatTutorialAboutToFinishedEventArgs>
{
public:
    void OnCreated() override;
    void OnUpdate() override;
    void OnTriggerEnter(Engine::Collider& other) override;
    void Describe(Engine::Fields& fields) override;

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> Release) override { ReleaseToPool = std::move(Release); }
    void Clear() override { Object().Destroy(); }
    void OnRelease() override { Object().SetActive(false); }
    void OnRequested() override;

    void SetShouldLastForever(bool lasting) { shouldLastForever = lasting; } // also when it is used again

    void Handler(const void* sender, const OnSubMapExit& e) override;
    void Handler(const void* sender, const OnCombatTutorialAboutToFinishedEventArgs& e) override;

protected:
    virtual void OnPickUp(); // it is gone by then

private:
    void Remove();

    float duration = 15; // seconds
    Engine::LocalizedText floatingTextLocalized;
    std::shared_ptr<Engine::Sound> onPickUpClip;
    bool shouldLastForever = false;
    float timer = 0; // since it was handed out
    std::function<void(ISpawnable&)> ReleaseToPool;
};

} // namespace Tovak
