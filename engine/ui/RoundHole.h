#pragma once

#include "engine/ui/Graphic.h"

namespace Engine {

// Covers the whole display but for a round hole around its rectangle. Scaled down to nothing it covers
// everything: a curtain between two screens.
class RoundHole final : public Graphic
{
public:
    RoundHole() { takesTaps_ = false; }
    void Draw(Brush& brush, const Area& area) const override;
    bool IsLoose() const override { return true; }
};

} // namespace Engine
