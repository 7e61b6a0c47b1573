#pragma once

#include "backend/Requests.h"

#include <functional>

namespace Backend {

using Clock = std::function<Time()>;

Time SystemTime();

// Counts on evenly when somebody sets the machine's clock; from any start.
Time RunningTime();

} // namespace Backend
