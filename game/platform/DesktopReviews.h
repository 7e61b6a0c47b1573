#pragma once

#include "game/platform/Reviews.h"

namespace Platform {

// There is no store behind a desktop game that could ask for a rating, so every request is refused.
class DesktopReviews : public Reviews
{
public:
    static constexpr int NoStore = 1;

    void RequestFlow(std::function<void(int error, const ReviewInfo&)> answer) override;
    void LaunchFlow(const ReviewInfo& info, std::function<void(int error)> answer) override;
};

} // namespace Platform
