#pragma once

namespace Tovak {

// Whose game services a phone has.
enum class PhonePlatform
{
    NONE,
    ANDROID,
    APPLE
};

} // namespace Tovak
