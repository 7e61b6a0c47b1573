#pragma once

namespace Tovak {

class Reward;

// The one order in which players see rewards, by their kinds.
class RewardComparer
{
public:
    static int Compare(const Reward& x, const Reward& y); // -1, 0 or 1
    // For std::sort over the lists that assets hold: whether x comes first.
    template <class Pointer> bool operator()(const Pointer& x, const Pointer& y) const
    {
        return Compare(*x, *y) < 0;
    }
};

} // namespace Tovak
