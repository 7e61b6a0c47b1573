#include "game/devtools/scripts/TestBounds1.h"

#include "engine/content/Fields.h"
#include "engine/input/Input.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/visual/Line.h"
#include "engine/visual/Solid.h"
#include "game/devtools/Written.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<TestBounds1> registration("TestBounds1");

constexpr float NoLength = 1e-15f, NoTurn = 1e-6f;

void Mark(World& world, FormKind kind, Vec3 place)
{
    const World::Building building(world);
    SceneObject& mark = world.AddObject("Mark");
    mark.SetPosition(place);
    Form form;
    form.kind = kind;
    mark.AddComponent<Solid>(form);
}

} // namespace

void TestBounds1::Describe(Fields& f)
{
    f("boundCorners", boundCorners)("points", points);
}

void TestBounds1::OnStart()
{
    Draw(boundCorners, true, {1, 0, 0, 1});
    Draw(points, false, {0, 1, 0, 1});
}

void TestBounds1::Draw(const std::vector<Ref<SceneObject>>& corners, bool closed, Color color)
{
    if (corners.size() < 2)
        return;
    auto& line = GetWorld().AddObject("Line").AddComponent<Line>();
    for (const auto& corner : corners)
        line.points.push_back(corner->Position());
    line.worldSpace = true;
    line.closed = closed;
    line.color = line.endColor = color;
}

void TestBounds1::OnUpdate()
{
    if (points.size() < 2 || !GetWorld().System<Input>().WasPressed(Key::Space))
        return;
    const Vec3 from = points[0]->Position(), to = points[1]->Position();
    Log::Info(Written(GetCloserPointToBounds(to - from, to)));
}

Vec3 TestBounds1::GetCloserPointToBounds(Vec3 direction, Vec3 point)
{
    Vec3 best(0);
    float bestDistance = std::numeric_limits<float>::infinity();
    const size_t count = boundCorners.size();
    for (size_t i = 1; i <= count; ++i) {
        const Vec3 corner = boundCorners[i - 1]->Position();
        Vec3 crossing;
        if (!CheckIfLinesIntersect(crossing, point, direction, corner,
                                   boundCorners[i % count]->Position() - corner) ||
            !IsPointWithinMapBoundsRectangle(crossing))
            continue;
        const float distance = Distance(crossing, point);
        if (distance < bestDistance) {
            bestDistance = distance;
            best = crossing;
        }
    }
    Mark(GetWorld(), FormKind::Box, point);
    Mark(GetWorld(), FormKind::Cylinder, best);
    return best;
}

bool TestBounds1::IsPointWithinMapBoundsRectangle(Vec3 point)
{
    if (!boundsSet) {
        boundMins = Vec2(std::numeric_limits<float>::infinity());
        boundMaxs = -boundMins;
        for (const auto& corner : boundCorners) {
            const Vec2 place(corner->Position().x, corner->Position().z);
            boundMins = {std::min(boundMins.x, place.x), std::min(boundMins.y, place.y)};
            boundMaxs = {std::max(boundMaxs.x, place.x), std::max(boundMaxs.y, place.y)};
        }
        boundsSet = true;
    }
    return boundMins.x <= point.x && point.x <= boundMaxs.x && boundMins.y <= point.z &&
           point.z <= boundMaxs.y;
}

bool TestBounds1::CheckIfLinesIntersect(Vec3& point, Vec3 p1, Vec3 d1, Vec3 p2, Vec3 d2)
{
    point = p1;
    const float turn = d1.x * d2.z - d1.z * d2.x, lengths = Length(d1) * Length(d2);
    if (lengths < NoLength || std::abs(turn) < NoTurn * lengths)
        return false;
    if (d2.x != 0 && d1.x == 0)
        point = p2 + d2 * ((p1.x - p2.x) / d2.x);
    else if (d1.x != 0 && d2.x == 0)
        point = p1 + d1 * ((p2.x - p1.x) / d1.x);
    else if (d2.z != 0 && d1.z == 0)
        point = p2 + d2 * ((p1.z - p2.z) / d2.z);
    else if (d1.z != 0 && d2.z == 0)
        point = p1 + d1 * ((p2.z - p1.z) / d1.z);
    else
        point = p1 + d1 * (((p2.x - p1.x) * d2.z - (p2.z - p1.z) * d2.x) / turn);
    return true;
}

} // namespace Tovak
