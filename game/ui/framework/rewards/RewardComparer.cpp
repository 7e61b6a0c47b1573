#include "game/ui/framework/rewards/RewardComparer.h"

#include "game/items/rewards/Reward.h"

namespace Tovak {

int RewardComparer::Compare(const Reward& x, const Reward& y)
{
    const int first = x.GetOrder(), second = y.GetOrder();
    return (first > second) - (first < second);
}

} // namespace Tovak
