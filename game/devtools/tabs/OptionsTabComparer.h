#pragma once

#include "game/devtools/tabs/IOptionsTabUIController.h"

namespace Tovak {

// Ascending by order.
struct OptionsTabComparer
{
    // 1 when x comes after y, 0 when they share a place, otherwise -1.
    static int Compare(const IOptionsTabUIController& x, const IOptionsTabUIController& y)
    {
        return x.Order() > y.Order() ? 1 : x.Order() == y.Order() ? 0 : -1;
    }
    bool operator()(const IOptionsTabUIController* x, const IOptionsTabUIController* y) const
    {
        return Compare(*x, *y) < 0;
    }
};

} // namespace Tovak
