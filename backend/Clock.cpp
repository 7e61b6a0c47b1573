#include "backend/Clock.h"

namespace Backend {

using namespace std::chrono;

Time SystemTime()
{
    return floor<seconds>(system_clock::now());
}

Time RunningTime()
{
    return Time(floor<seconds>(steady_clock::now().time_since_epoch()));
}

} // namespace Backend
