/*
 * Decides whether the overlay takes a tap: it does, unless the pixel lies in one of the mask
 * rectangles.
 */
#include "game/spare/interface/InversedMaskPassThroughRaycastFilter.h"

#include "engine/content/Fields.h"
#include "engine/ui/Rect.h"

#include <algorithm>

namespace Tovak {

namespace {
const Engine::RegisterComponent<InversedMaskPassThroughRaycastFilter>
    registration("InversedMaskPassThroughRaycastFilter");
}

void InversedMaskPassThroughRaycastFilter::Describe(Engine::Fields& fields)
{
    fields("masks", masks);
}

bool InversedMaskPassThroughRaycastFilter::TakesTap(Engine::Vec2 pixel) const
{
    return std::none_of(masks.begin(), masks.end(), [pixel](const Engine::Ref<Engine::Rect>& hole) {
        // Empty references are skipped. With no masks at all the overlay takes every tap.
        return hole && hole->Contains(pixel);
    });
}

} // namespace Tovak
