#pragma once

namespace Tovak {

// The captions of the error pop-up's buttons.
enum class ButtonMessageType
{
    OK,
    QUIT,
    RETRY,
    IGNORE
};

} // namespace Tovak
