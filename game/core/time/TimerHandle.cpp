/*
 * Collects the names of TimerHandle once, at the first call, over all 256 values of its byte.
 */
#include "game/core/time/TimerHandle.h"

template <> const std::vector<Engine::EnumName>& Engine::NamesOf<Tovak::TimerHandle>()
{
    static const std::vector<EnumName> names =
        Detail::Collect<Tovak::TimerHandle>(std::make_integer_sequence<int, 256>());
    return names;
}
