#pragma once

#include <functional>
#include <string>

namespace Platform {

// What a requested review flow is launched with.
struct ReviewInfo
{
    std::string address;
};

// The platform's form to rate the game. Whether the player gets to see it is up to the platform.
class Reviews
{
public:
    virtual ~Reviews() = default;

    // Error 0 means none. Both answer on the main thread.
    virtual void RequestFlow(std::function<void(int error, const ReviewInfo&)> answer) = 0;
    virtual void LaunchFlow(const ReviewInfo& info, std::function<void(int error)> answer) = 0;
};

} // namespace Platform
