#include "game/combat/aim/MultiLineThreatArea.h"

#include "engine/content/Fields.h"
#include "engine/visual/Line.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<MultiLineThreatArea> registration("MultiLineThreatArea");
}

void MultiLineThreatArea::Describe(Engine::Fields& f)
{
    f("yPosition", yPosition)("lineRenderer", lineRenderer);
}

void MultiLineThreatArea::Enable(const std::vector<Engine::Vec3>& points)
{
    Object().SetActive(true);
    lineRenderer->points.clear();
    for (size_t i = points.size(); i-- > 0;)
        lineRenderer->points.emplace_back(points[i].x, yPosition, points[i].z);
}

void MultiLineThreatArea::RemoveLastPosition()
{
    if (!lineRenderer->points.empty())
        lineRenderer->points.pop_back();
}

} // namespace Tovak
