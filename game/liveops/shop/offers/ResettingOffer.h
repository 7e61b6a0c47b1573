#pragma once

#include <functional>

namespace Tovak {

// On sale once, until the shop draws the next one.
class ResettingOffer
{
public:
    bool IsAvailable = true;
    std::function<void()> OnBuyCallback;
    std::function<void()> OnAvailabilityChanged;

protected:
    // The offer is off sale before the player gets anything: opening a box saves, and that save must know.
    template <class Purchase> void Sell(const Purchase& payAndDeliver)
    {
        if (!IsAvailable)
            return;
        SetAvailable(false);
        if (!payAndDeliver())
            return SetAvailable(true);
        if (OnBuyCallback)
            OnBuyCallback();
    }

private:
    void SetAvailable(bool available)
    {
        IsAvailable = available;
        if (OnAvailabilityChanged)
            OnAvailabilityChanged();
    }
};

} // namespace Tovak
