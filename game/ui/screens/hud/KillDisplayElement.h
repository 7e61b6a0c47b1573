/*
 * Declares a row that a pool lends out and takes back. The pool hands over its release function
 * through Init, and the row calls it itself when its duration is over, so whoever shows a kill
 * need not track it.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/ThemeColor.h"
#include "game/core/pools/ISpawnable.h"
#include "game/items/WeaponSubType.h"

#include <memory>
#include <string>

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class WeaponSubTypeSprites;

// One row of the kill feed. It leaves by itself.
class KillDisplayElement : public Engine::Component, public ISpawnable
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnUpdate() override;

    void ShowKill(const std::string& killerName, bool isKillerAlly, const std::string& targetName,
                  bool isTargetAlly, WeaponSubType weaponSubType, float duration);

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> release) override { ReleaseToPool = std::move(release); }
    // Ends the object for good, while OnRelease only turns it off to be used again.
    void Clear() override { Object().Destroy(); }
    void OnRelease() override { Object().SetActive(false); }
    void OnRequested() override { Object().SetActive(true); }

private:
    Engine::Ref<Engine::Label> killerNameText, targetNameText;
    Engine::Ref<Engine::Image> weaponImage;
    Engine::ThemeColor allyColor = "sky", enemyColor = "gold";
    std::shared_ptr<WeaponSubTypeSprites> weaponSprites;
    // Has to be set through Init before the first update that exceeds the duration, because
    // OnUpdate calls it without a test.
    std::function<void(ISpawnable&)> ReleaseToPool;
    // Both are set anew by each ShowKill, in the unit of the world's time step.
    float timer = 0, duration = 0;
};

} // namespace Tovak
