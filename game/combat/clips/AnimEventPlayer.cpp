/*
 * Gives the character its own copies of the configured clips and files them by weapon and combo
 * step. Play picks a clip by that pair, while the callback setters search by name. OnCreated has
 * to run before either, since it fills both collections and hands the timers to the clips.
 */
#include "game/combat/clips/AnimEventPlayer.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/combat/clips/AnimationWrapper.h"
#include "game/core/time/ITimersManager.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<AnimEventPlayer> registration("AnimEventPlayer");
}

void AnimEventPlayer::Describe(Fields& f)
{
    f("animOriginals", animOriginals);
}

void AnimEventPlayer::OnCreated()
{
    auto& timers = *Component::Find<ITimersManager>();
    for (const auto& original : animOriginals) {
        AnimationWrapper& clip = *anims.emplace_back(CopyOf(*original));
        // The order of animOriginals within one weapon sets the combo step: a comboCount of 0
        // plays the first one listed.
        animsDictionary[clip.WeaponSubType].push_back(&clip);
        clip.Init(timers);
    }
}

void AnimEventPlayer::Play(WeaponSubType weaponType, int comboCount, float playbackSpeed)
{
    // Both lookups throw std::out_of_range, for a weapon without clips as well as for a step past
    // the last.
    animsDictionary.at(weaponType).at(static_cast<size_t>(comboCount))->Play(playbackSpeed);
}

void AnimEventPlayer::Stop()
{
    Log::Info("May not stop anim events (not yet atleast)");
}

AnimationWrapper* AnimEventPlayer::Find(const std::string& clipName) const
{
    for (const auto& clip : anims)
        if (clip->Name == clipName)
            return clip.get();
    return nullptr;
}

void AnimEventPlayer::SubscribeToEvents(const std::string& clipName, const std::string& eventName,
                                        std::function<void()> OnInvoke)
{
    AnimationWrapper* const clip = Find(clipName);
    // An unknown clip and an unknown event both lead to the log line below.
    if (AnimationEvent* const event = clip ? clip->FindEvent(eventName) : nullptr)
        event->SetOnInvoke(std::move(OnInvoke));
    else
        Log::Error("Anim event couldn't be found " + clipName + " " + eventName);
}

void AnimEventPlayer::SetOnExitCallback(const std::string& clipName, std::function<void()> OnExit)
{
    if (AnimationWrapper* const clip = Find(clipName))
        clip->SetOnAnimExit(std::move(OnExit));
}

} // namespace Tovak
