/*
 * Keeps two shares of the bar: one is where the health stands, the other is what is drawn. Events
 * from the unit set the first, and OnUpdate lets the second glide after it. Reviving sets both to
 * full at once.
 */
#include "game/combat/looks/HPBarController.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/WorldBar.h"
#include "game/combat/IAttackable.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<HPBarController> registration("HPBarController");

constexpr float GlideSpeed = 2.5f; // shares of the whole bar in a second

} // namespace

void HPBarController::Describe(Fields& f)
{
    f("normalColor", normalColor)("shieldColor", shieldColor);
}

void HPBarController::OnStart()
{
    bar = FindInChildren<WorldBar>();
    target = FindInParents<IAttackable>();
    // The health handlers use target without a check, which works because they are only subscribed
    // when one was found.
    if (target) {
        target->OnHpChanged().Add(this, &HPBarController::OnHpChanged);
        target->OnMaxHpChanged().Add(this, &HPBarController::OnMaxHpChanged);
        target->OnShieldStatusChanged().Add(this, &HPBarController::OnShiledStateChanged);
        target->OnRevive().Add(this, &HPBarController::OnRevive);
    }
    ResetHPBar();
    OnShiledStateChanged(false);
}

void HPBarController::OnUpdate()
{
    const float step = GlideSpeed * GetWorld().GetTime().Delta();
    // Moves by one step at most and stops exactly at share. In a frame of 0.02 seconds a step is
    // 0.05 of the bar.
    shown += std::clamp(share - shown, -step, step);
    if (bar) {
        bar->maximum = 1;
        bar->value = shown;
    }
}

void HPBarController::ShowBar(bool show)
{
    Object().SetActive(show);
}

void HPBarController::SetBarNormalized(int current, int max)
{
    // Without a maximum there is no share to work out, so the bar stays as it was.
    if (max == 0)
        return;
    share = Clamp01(static_cast<float>(current) / static_cast<float>(max));
    // A hidden bar jumps, so that it doesn't glide from an old value when it is shown again.
    if (!Object().IsActive())
        shown = share;
}

void HPBarController::OnHpChanged(int hp)
{
    const int max = target->CurrentMaxHitPoints();
    // std::clamp needs an upper bound no lower than the lower one, hence the inner max.
    SetBarNormalized(std::clamp(hp, 0, std::max(max, 0)), max);
}

void HPBarController::OnMaxHpChanged(int maxHp)
{
    SetBarNormalized(target->HitPoints(), maxHp);
}

void HPBarController::OnShiledStateChanged(bool enabled)
{
    if (bar)
        bar->color = enabled ? shieldColor : normalColor;
}

} // namespace Tovak
