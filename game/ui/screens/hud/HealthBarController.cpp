/*
 * Shows the health of one linked target on a progress bar. Link drops the former target,
 * subscribes to the new one, fills in name and sprites and sets the bar at once; from then on the
 * target's events move it. Health changes pass through SetBarNormalized, which turns two numbers
 * into a share from 0 to 1. Unlink removes the listeners and leaves the picture as it is.
 */
#include "game/ui/screens/hud/HealthBarController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "game/combat/IAttackable.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<HealthBarController> registration("HealthBarController");

void Show(const Ref<Image>& image, std::shared_ptr<Sprite> sprite)
{
    // The side images are optional, so a bar may be built without them.
    if (!image)
        return;
    image->Object().SetActive(sprite != nullptr); // an image without a sprite is a white box
    image->SetSprite(std::move(sprite));
}

} // namespace

void HealthBarController::Describe(Fields& f)
{
    f("leftSideImage", leftSideImage)("rightSideImage", rightSideImage)("nameText", nameText);
    f("HealthBarFront", HealthBarFront)("NormalHealthBar", NormalHealthBar);
    f("EffectHealthBar", EffectHealthBar)("bar", bar);
}

void HealthBarController::Link(IAttackable& attackable)
{
    // A bar assigned in content wins; otherwise the first link looks for one among the children.
    if (!bar)
        bar = FindInChildren<ProgressBar>();
    // Must come before the new target is stored, because Unlink finds the old listeners through
    // targetAttackable.
    Unlink();
    targetAttackable = attackable;
    attackable.OnHpChanged().Add(this, &HealthBarController::OnHpUpdated);
    attackable.OnMaxHpChanged().Add(this, &HealthBarController::OnMaxHPUpdated);
    attackable.OnShieldStatusChanged().Add(this, &HealthBarController::OnShieldEffectChanged);
    attackable.OnRevive().Add(this, &HealthBarController::OnRevive);
    if (nameText)
        nameText->SetText(attackable.Name());
    std::shared_ptr<Sprite> left, right;
    attackable.GetBarSprites(left, right);
    Show(leftSideImage, left);
    Show(rightSideImage, right);
    // The first value is set without feedback, since a new target hasn't lost or gained anything.
    SetBarNormalized(static_cast<float>(attackable.HitPoints()),
                     static_cast<float>(attackable.CurrentMaxHitPoints()), false);
}

void HealthBarController::Unlink()
{
    if (!targetAttackable)
        return;
    targetAttackable->OnHpChanged().RemoveAllOf(this);
    targetAttackable->OnMaxHpChanged().RemoveAllOf(this);
    targetAttackable->OnShieldStatusChanged().RemoveAllOf(this);
    targetAttackable->OnRevive().RemoveAllOf(this);
    targetAttackable = nullptr;
}

float HealthBarController::Share() const
{
    const int maximum = targetAttackable ? targetAttackable->CurrentMaxHitPoints() : 0;
    // A maximum of 0 counts as full, which also avoids the division.
    return maximum > 0 ? static_cast<float>(targetAttackable->HitPoints()) / static_cast<float>(maximum) : 1;
}

void HealthBarController::SetBarNormalized(float current, float max, bool playFeedbacks)
{
    // Without a maximum there is no share, so the bar keeps its last value.
    if (max == 0)
        return;
    // 30 of 120 gives 0.25; 150 of 120 is cut to 1.
    const float share = Clamp01(current / max);
    // An inactive bar is set directly, even when feedback was asked for.
    if (playFeedbacks && bar->IsActiveAndEnabled())
        bar->UpdateBar01(share);
    else
        bar->SetBar01(share);
}

void HealthBarController::OnHpUpdated(int hp)
{
    // Runs while linked, so the target is there to supply the maximum that the event doesn't
    // carry.
    SetBarNormalized(static_cast<float>(hp), static_cast<float>(targetAttackable->CurrentMaxHitPoints()),
                     true);
}

void HealthBarController::OnMaxHPUpdated(int maxHp)
{
    SetBarNormalized(static_cast<float>(targetAttackable->HitPoints()), static_cast<float>(maxHp), true);
}

void HealthBarController::OnShieldEffectChanged(bool isActive)
{
    if (HealthBarFront)
        HealthBarFront->SetSprite(isActive ? EffectHealthBar : NormalHealthBar);
}

void HealthBarController::OnRevive()
{
    // Jumps to full without feedback and without asking the target for its health.
    bar->SetBar01(1);
}

} // namespace Tovak
