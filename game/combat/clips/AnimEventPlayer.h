/*
 * Declares the component that times attack clips for one character, behind an interface that
 * others can use without knowing the clips.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/combat/clips/IAnimEventPlayer.h"

#include <map>
#include <memory>
#include <vector>

namespace Tovak {

class AnimationWrapper;

class AnimEventPlayer : public Engine::Component, public IAnimEventPlayer
{
public:
    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

    void Play(WeaponSubType weaponType, int comboCount, float playbackSpeed) override;
    void Stop() override;
    void SubscribeToEvents(const std::string& clipName, const std::string& eventName,
                           std::function<void()> OnInvoke) override;
    void SetOnExitCallback(const std::string& clipName, std::function<void()> OnExit) override;
    void UnsubscribeAllFromEvent(const std::string&, const std::string&) override {}

private:
    // Where several clips have the same name, the first one listed is found.
    AnimationWrapper* Find(const std::string& clipName) const; // or none

    // From content; they serve as patterns to copy and are not played themselves.
    std::vector<std::shared_ptr<AnimationWrapper>> animOriginals;
    std::vector<std::shared_ptr<AnimationWrapper>> anims; // this character's own, in the same order
    // Doesn't own the clips: the pointers hold as long as anims keeps them.
    std::map<WeaponSubType, std::vector<AnimationWrapper*>> animsDictionary; // by combo step
};

} // namespace Tovak
