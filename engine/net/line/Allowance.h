#pragma once

#include <algorithm>

namespace Engine {

// So much at once, and so much a second from then on. Time is in seconds, from any start.
class Allowance
{
public:
    Allowance(double atOnce, double aSecond) : most_(atOnce), aSecond_(aSecond), left_(atOnce) {}

    bool Take(double amount, double now)
    {
        left_ = std::min(most_, left_ + std::max(0.0, now - before_) * aSecond_);
        before_ = now;
        if (left_ < amount)
            return false;
        left_ -= amount;
        return true;
    }

private:
    double most_, aSecond_, left_;
    double before_ = 0;
};

} // namespace Engine
