/*
 * Tests a date by trying the conversion to DateTime and catching std::invalid_argument, its
 * refusal.
 */
#include "game/core/time/DateTimeSimple.h"

namespace Tovak {

bool DateTimeSimple::IsValid() const
{
    try {
        static_cast<void>(static_cast<DateTime>(*this));
        return true;
    } catch (const std::invalid_argument&) {
        return false;
    }
}

} // namespace Tovak
