#pragma once

namespace Engine {

// Memory that is new to a program is slow the first time it is used: a large picture would take several
// frames. So a program with a window begins with enough of it, and gives none back. Threads that
// start later get theirs in large pieces, too.
void KeepMemory();

} // namespace Engine
