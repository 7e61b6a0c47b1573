#include "game/ui/screens/hud/SkillButtonController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/visual/Material.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"
#include "game/ui/framework/Show.h"

#include <cmath>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<SkillButtonController> registration("SkillButtonController");

} // namespace

void SkillButtonController::Describe(Fields& f)
{
    f("disc", disc)("cooldownText", cooldownText)("OnActivatedFeedbacks", OnActivatedFeedbacks);
    f("OnFailedToActivateFeedbacks", OnFailedToActivateFeedbacks);
    f("OnAvailableFeedbacks", OnAvailableFeedbacks)("enabledColor", enabledColor);
}

void SkillButtonController::Init(std::shared_ptr<Skill> newSkill, int newSlotIndex,
                                 std::function<void(int)> activate, std::function<bool(int)> canActivate,
                                 Color newDisabledColor, std::shared_ptr<Sprite> newEmptySprite,
                                 std::function<void(const std::string&)> OnActivated,
                                 std::shared_ptr<Material> newDisabledMaterial)
{
    image = Find<Image>();
    slotIndex = newSlotIndex;
    ActivateSkill = std::move(activate);
    CanActivate = std::move(canActivate);
    disabledColor = newDisabledColor;
    emptySprite = std::move(newEmptySprite);
    disabledMaterial = std::move(newDisabledMaterial);
    OnSkillButtonActivated = std::move(OnActivated);

    Button& button = *Find<Button>();
    button.Clicked.RemoveAllOf(this);
    Follow(std::move(newSkill));
    Show(disc, skill != nullptr);
    if (!skill)
        return SetEmpty();
    image->SetSprite(skill->SkillData->SkillButtonIcon);
    button.Clicked.Add(this, &SkillButtonController::OnClickHandler);
    SetAvailable(true, false);
    if (!skill->CanBeUsed()) { // bound anew while it rests
        SetAvailable(false, false);
        UpdateButtonCooldown(skill->RemainingCooldown());
    }
}

void SkillButtonController::Follow(std::shared_ptr<Skill> next)
{
    if (skill) {
        skill->OnCanBeUsedChanged.RemoveAllOf(this);
        skill->OnTimerUpdated.RemoveAllOf(this);
    }
    skill = std::move(next);
    if (!skill)
        return;
    skill->OnCanBeUsedChanged.Add(this, &SkillButtonController::OnCanBeUsedChanged);
    skill->OnTimerUpdated.Add(this, &SkillButtonController::OnCooldownUpdated);
}

void SkillButtonController::SetEmpty()
{
    Follow(nullptr);
    Show(disc, false);
    image->SetSprite(emptySprite);
    image->SetColor(enabledColor);
    image->SetMaterial(nullptr);
    cooldownText->Object().SetActive(false);
}

// A match's server may never have heard of a use: then nothing tells that the skill is ready again.
void SkillButtonController::OnUpdate()
{
    constexpr int Patience = 3; // the countdown of a use begins a frame later
    readyFrames = skill && !isShownAvailable && skill->CanBeUsed() ? readyFrames + 1 : 0;
    if (readyFrames > Patience)
        SetAvailable(true, false);
}

void SkillButtonController::OnCanBeUsedChanged(bool canBeUsed)
{
    if (canBeUsed != isShownAvailable)
        SetAvailable(canBeUsed, false);
}

void SkillButtonController::SetAvailable(bool available, bool /*playFeedbacks*/)
{
    isShownAvailable = available;
    image->SetColor(available ? enabledColor : disabledColor);
    image->SetMaterial(available ? nullptr : disabledMaterial);
    cooldownText->Object().SetActive(!available);
    if (available)
        Play(OnAvailableFeedbacks);
}

void SkillButtonController::OnClickHandler()
{
    const bool canActivate = CanActivate(slotIndex);
    ActivateSkill(slotIndex);
    if (canActivate)
        OnSkillButtonActivated(skill->SkillData->LocalizedName.Get());
    Play(canActivate ? OnActivatedFeedbacks : OnFailedToActivateFeedbacks);
}

void SkillButtonController::UpdateButtonCooldown(float remaingTime)
{
    const int seconds = static_cast<int>(std::ceil(remaingTime));
    if (std::exchange(timeElapsedInt, seconds) != seconds)
        cooldownText->SetText(std::to_string(seconds));
}

} // namespace Tovak
