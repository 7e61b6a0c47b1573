#pragma once

#include "engine/visual/Seen.h"

namespace Engine {

// Beside a rectangle of the interface: while it is shown, the words that float in the world make way for it.
class ClearOfWords : public Seen<ClearOfWords>
{
};

} // namespace Engine
