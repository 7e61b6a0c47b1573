#pragma once

#include <memory>

namespace Tovak {

// Lets go of an object once the running frame is over: one of its own functions may still be
// on the stack when it is dropped.
void Retire(std::shared_ptr<void> object);

} // namespace Tovak
