/*
 * Passes the step's clip to the shared sound manager when the step begins, and lets the step go by
 * silently when there is no manager.
 */
#include "game/core/audio/GlobalSfxFeedback.h"

#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "game/core/audio/GlobalSFXManager.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<GlobalSfxFeedback> registration("GlobalSfxFeedback");
}

void GlobalSfxFeedback::OnBegin()
{
    if (GlobalSFXManager* sounds = GlobalSFXManager::Instance())
        sounds->PlaySfx(clip);
}

void GlobalSfxFeedback::Describe(Engine::Fields& f)
{
    FeedbackStep::Describe(f);
    f("clip", clip);
}

} // namespace Tovak
