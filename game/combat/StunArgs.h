#pragma once

namespace Tovak {

// Whether an enemy is stunned: its controller owns the record, its states read it.
struct StunArgs
{
    bool IsStunned = false;
};

} // namespace Tovak
