/*
 * Plays a clip of the game's own as the advertisement and reports its course by signals. ShowVideo
 * posts Begin, which creates the clip and pauses the world; the clip's Ended signal leads to End,
 * which resumes it. Three flags decide whether a video is ready.
 */
#include "game/platform/DesktopAdvertising.h"

#include "engine/content/Content.h"
#include "engine/log/Log.h"
#include "engine/scene/WhileAlive.h"
#include "engine/scene/World.h"
#include "game/platform/AdClip.h"

namespace Platform {

using namespace Engine;

void DesktopAdvertising::Initialize(const std::string&)
{
    const auto initialize = [this] {
        isInitialized_ = true;
        Initialized();
        if (IsVideoReady())
            Available();
    };
    World::Get().Post(WhileAlive(*this, initialize));
}

void DesktopAdvertising::ShowVideo(const std::string&)
{
    // Set before Begin is posted, so IsVideoReady is false in the meantime.
    isShowing_ = true;
    World::Get().Post(WhileAlive(*this, &DesktopAdvertising::Begin));
}

void DesktopAdvertising::Begin()
{
    World& world = World::Get();
    AdClip* clip = nullptr;
    try {
        Instantiate("AdClip", nullptr, [&](SceneObject& object) {
            object.Persist();
            clip = object.Find<AdClip>();
        });
    } catch (const std::exception& fault) {
        Log::Error(std::string("The advertisement cannot be shown: ") + fault.what());
    }
    // Null after an exception, and also when the object holds no AdClip.
    if (!clip) {
        isShowing_ = false;
        ShowFailed();
        return;
    }
    clip->Ended.Add(this, &DesktopAdvertising::End);
    Opened();
    world.Pause(true);
}

void DesktopAdvertising::End(bool isWatched)
{
    isShowing_ = false;
    World::Get().Pause(false);
    if (isWatched)
        Rewarded();
    Closed();
    if (IsVideoReady())
        Available();
}

void DesktopAdvertising::SetSoldOut(bool soldOut)
{
    // Signals go out on a change only: during a clip both checks are false, and End announces
    // readiness.
    const bool wasReady = IsVideoReady();
    isSoldOut_ = soldOut;
    if (wasReady && !IsVideoReady())
        Unavailable();
    if (!wasReady && IsVideoReady())
        Available();
}

} // namespace Platform
