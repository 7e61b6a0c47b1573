#pragma once

#include <functional>

namespace Tovak {

using ConsentChangedDelegate =
    std::function<void(bool hasConsent, int age, bool isChild, bool adsTracking, bool supportTracking)>;

} // namespace Tovak
