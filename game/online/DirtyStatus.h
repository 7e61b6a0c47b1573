#pragma once

namespace Tovak {

// Whether a record changed since it was last written.
enum class DirtyStatus
{
    CLEAR,
    DIRTY,  // changed since its data was last taken, or the last write failed
    PEDDING // its data was taken for a write that has not ended yet
};

} // namespace Tovak
