/*
 * Adds up real time on each update and derives the bar, the countdown and the dog's height from
 * that sum. Running out of time and the close button both end in Close, which reports whether the
 * full time had passed.
 */
#include "game/platform/AdClip.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"

#include <cmath>
#include <numbers>

namespace Platform {

using namespace Engine;

const RegisterComponent<AdClip> registration("AdClip");

void AdClip::Describe(Fields& fields)
{
    fields("seconds", seconds_)("countdown", countdown_)("close", close_)("bar", bar_)("dog", dog_);
    fields.Check(seconds_ > 0, "seconds", "more than 0");
}

void AdClip::OnCreated()
{
    if (close_)
        close_->Clicked.Add(this, &AdClip::Close);
    if (dog_)
        ground_ = dog_->AnchoredPosition();
    ShowSeconds();
}

void AdClip::OnUpdate()
{
    passed_ += GetWorld().GetTime().UnscaledDelta();
    ShowSeconds();
    if (dog_) {
        constexpr float HopsPerSecond = 1.6f, Height = 130;
        // The absolute sine makes each half wave a hop: one lasts 1 / 1.6 = 0.625 seconds and
        // peaks halfway at 130.
        const float hop = std::abs(std::sin(passed_ * HopsPerSecond * std::numbers::pi_v<float>));
        dog_->SetAnchoredPosition(ground_ + Vec2(0, hop * Height));
    }
    if (passed_ >= seconds_)
        Close();
}

void AdClip::ShowSeconds()
{
    if (bar_)
        bar_->SetBar(passed_, 0, seconds_);
    // Rounded up, so that 5.5 seconds left show as 6 and 0 appears only at the end.
    const int left = std::max(0, static_cast<int>(std::ceil(seconds_ - passed_)));
    if (countdown_ && left != shown_)
        countdown_->SetText(LocalizedText("ads/countdown"), {left});
    shown_ = left;
}

void AdClip::Close()
{
    SetEnabled(false); // one end is enough
    Object().Destroy();
    Ended(passed_ >= seconds_);
}

} // namespace Platform
