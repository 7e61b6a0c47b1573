#pragma once

#include "game/core/time/DateTimeSimple.h"

namespace Tovak {

// Until when the player may not play online. Only the backend writes it.
struct BanData
{
    DateTimeSimple expDate; // UTC

    DateTime GetExpirationDate() const { return expDate; }
    TimeSpan GetRemainingTime() const; // negative once the ban is over
    bool HasExpired() const { return GetRemainingTime() <= TimeSpan(0); }

    template <class Fields> void Describe(Fields& f) { f("expDate", expDate); }
};

} // namespace Tovak
