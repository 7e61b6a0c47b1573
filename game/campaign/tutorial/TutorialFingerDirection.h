/*
 * The two ways the finger can point; ObjectDisabledTutorialStep starts out with down.
 */
#pragma once

namespace Tovak {

enum class TutorialFingerDirection
{
    POINT_DOWN,
    POINT_UP
};

} // namespace Tovak
