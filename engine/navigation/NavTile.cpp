/*
 * Turns the solids and links of one square of the map into the data of a Detour tile. A square
 * that one unrotated box covers with room to spare is written directly as a single polygon.
 * Otherwise the solids are cut into the columns of a Recast heightfield, which is narrowed by the
 * agent's radius, split into regions and made into polygons. Both ways end in Finish(), which adds
 * the links and packs the result.
 */
#include "engine/navigation/NavTile.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <cmath>
#include <memory>

namespace Engine {

namespace {

// A square is 16 / 0.2 = 80 cells across. Size has to stay a whole number of cells, or the mesh
// would not end where the next square begins.
constexpr float Cell = 0.2f, CellHeight = 0.05f; // metres
constexpr int Border = 7;                        // cells around the square, for what lies next to it
constexpr float SteepestNormal = 0.7f;           // of a floor: about 45 degrees
static_assert(Border * Cell <= NavTile::Margin + 1e-5f);

template <class T, void (*Free)(T*)> struct Freed
{
    void operator()(T* value) const { Free(value); }
};
template <class T, void (*Free)(T*)> using Owned = std::unique_ptr<T, Freed<T, Free>>;

struct Column
{
    float low, high;
    Vec3 top; // normal
};

// Where an upright line passes through a solid.
bool CutColumn(const Shape& shape, float wider, float x, float z, Column& column)
{
    // In the solid's own frame its faces lie along the axes. The line starts level with the centre
    // and `up` has length 1, so distances along it are metres above the centre.
    const Quat toLocal = glm::conjugate(shape.rotation);
    const Vec3 from = toLocal * (Vec3(x, shape.center.y, z) - shape.center), up = toLocal * Up;
    const Vec3 half = shape.half + Vec3(shape.radius) + Vec3(wider, 0, wider);
    // Spheres and capsules count too: their half sizes in x and z come from the radius alone.
    // Upright ones get a flat top; tilted by more than about 8 degrees, they are cut like the box
    // around them.
    const bool isRound = shape.isCylinder || (shape.half.x <= 0 && shape.half.z <= 0);
    if (isRound && std::abs(up.y) > 0.99f) {
        if (from.x * from.x + from.z * from.z > half.x * half.x)
            return false;
        column = {shape.center.y - half.y, shape.center.y + half.y, Up};
        return true;
    }
    // The line is inside between the last entry and the first exit. A level box centred at height
    // 2 with a half height of 0.5 gives -0.5 and 0.5, so its column goes from 1.5 to 2.5.
    float enter = -1e9f, leave = 1e9f;
    for (int axis = 0; axis < 3; ++axis) {
        // Parallel to these two faces, the line either runs between them all the way or misses the
        // solid; dividing would be by nearly zero.
        if (std::abs(up[axis]) < 1e-6f) {
            if (std::abs(from[axis]) > half[axis])
                return false;
            continue;
        }
        const float a = (-half[axis] - from[axis]) / up[axis], b = (half[axis] - from[axis]) / up[axis];
        enter = std::max(enter, std::min(a, b));
        // The face through which the line leaves first is the top, and its normal tells how steep
        // the ground is there.
        if (std::max(a, b) < leave) {
            leave = std::max(a, b);
            Vec3 normal(0);
            normal[axis] = up[axis] > 0 ? 1 : -1;
            column.top = shape.rotation * normal;
        }
    }
    column.low = shape.center.y + enter;
    column.high = shape.center.y + leave;
    return enter < leave;
}

// Each plane to walk on gets an area of its own, so that no polygon bends over an edge between two
// and heights on it are exact.
class Planes
{
public:
    // Numbers start at 1, as 0 is RC_NULL_AREA. Once RC_WALKABLE_AREA of them, 63, are given out,
    // further planes share the last one.
    unsigned char AreaOf(Vec3 normal, Vec3 point)
    {
        const Vec4 plane(normal, glm::dot(normal, point));
        for (size_t i = 0; i < planes_.size(); ++i)
            if (glm::length(planes_[i] - plane) < 0.01f)
                return static_cast<unsigned char>(i + 1);
        if (planes_.size() < RC_WALKABLE_AREA)
            planes_.push_back(plane);
        return static_cast<unsigned char>(planes_.size());
    }

private:
    std::vector<Vec4> planes_;
};

// The library gives merged columns the wrong top unless the lower floor comes first, and all floors
// before what stands on them.
std::vector<NavSolid> InOrder(std::vector<NavSolid> solids)
{
    const auto top = [](const NavSolid& solid) { return solid.shape.GetBounds().high.y; };
    std::stable_sort(solids.begin(), solids.end(), [&top](const NavSolid& a, const NavSolid& b) {
        return a.walkable != b.walkable ? a.walkable : top(a) < top(b);
    });
    return solids;
}

bool Fill(rcContext& context, rcHeightfield& field, const std::vector<NavSolid>& solids)
{
    Planes planes;
    // Clamped, since solids may reach beyond the grid. In square 0 the grid begins at -1.4, so a
    // place at 0.1 is 7.5 cells in and falls into column 7.
    const auto column = [&field](float place, int axis, int size) {
        return std::clamp(static_cast<int>(std::floor((place - field.bmin[axis]) / Cell)), 0, size - 1);
    };
    constexpr int Highest = RC_SPAN_MAX_HEIGHT;
    for (const NavSolid& solid : InOrder(solids)) {
        // What blocks is half a cell wider: a thin wall must not slip between two columns.
        const float wider = solid.walkable ? 0 : 0.5f * Cell;
        const Bounds bounds = solid.shape.GetBounds();
        const int fromX = column(bounds.low.x - wider, 0, field.width);
        const int toX = column(bounds.high.x + wider, 0, field.width);
        const int fromZ = column(bounds.low.z - wider, 2, field.height);
        const int toZ = column(bounds.high.z + wider, 2, field.height);
        for (int z = fromZ; z <= toZ; ++z)
            for (int x = fromX; x <= toX; ++x) {
                const float atX = field.bmin[0] + (static_cast<float>(x) + 0.5f) * Cell;
                const float atZ = field.bmin[2] + (static_cast<float>(z) + 0.5f) * Cell;
                Column cut;
                if (!CutColumn(solid.shape, wider, atX, atZ, cut))
                    continue;
                const int low = static_cast<int>(std::lround((cut.low - field.bmin[1]) / CellHeight));
                const int high = static_cast<int>(std::lround((cut.high - field.bmin[1]) / CellHeight));
                const unsigned char area = solid.walkable && cut.top.y > SteepestNormal
                                               ? planes.AreaOf(cut.top, {atX, cut.high, atZ})
                                               : static_cast<unsigned char>(RC_NULL_AREA);
                // A span is at least one step thick, so that a very flat solid is not lost; what
                // lies wholly below the grid becomes its lowest step.
                const int bottom = std::clamp(low, 0, Highest - 1);
                // The last 1 is a tolerance for merging: a block that rises at most one step, 5
                // cm, above a floor already laid leaves it walkable, a higher one takes its area
                // away.
                if (!rcAddSpan(&context, field, x, z, static_cast<unsigned short>(bottom),
                               static_cast<unsigned short>(std::clamp(high, bottom + 1, Highest)), area, 1))
                    return false;
            }
    }
    return true;
}

dtNavMeshCreateParams ParametersFor(int x, int z)
{
    // What is not set stays zero. Without a detail mesh the library splits the polygons into
    // triangles itself, which keeps heights exact as long as each polygon is flat.
    dtNavMeshCreateParams parameters{};
    parameters.tileX = x;
    parameters.tileY = z;
    parameters.walkableHeight = NavTile::AgentHeight;
    parameters.walkableRadius = NavTile::AgentRadius;
    parameters.walkableClimb = NavTile::Climb;
    parameters.cs = Cell;
    parameters.ch = CellHeight;
    parameters.buildBvTree = true;
    return parameters;
}

// Afterwards `parameters` may point into vectors that are gone, so it must not be used again; the
// library copies what it needs into `data`.
unsigned char* Finish(dtNavMeshCreateParams& parameters, const std::vector<NavLink::Ends>& links, int& size)
{
    // The mesh ends before the edge of its floor; a link may be authored right at that edge.
    const std::vector<float> reach(links.size(), 2 * NavTile::AgentRadius);
    const std::vector<unsigned short> flags(links.size(), 1);
    const std::vector<unsigned char> areas(links.size(), 0);
    std::vector<unsigned char> ways;
    std::vector<Vec3> ends;
    for (const NavLink::Ends& link : links) {
        ends.insert(ends.end(), {link.start, link.end});
        ways.push_back(link.isTwoWay ? DT_OFFMESH_CON_BIDIR : 0);
    }
    // Without links there is no ends[0] to point to. The library reads six floats for each link.
    if (!links.empty()) {
        parameters.offMeshConVerts = &ends[0].x;
        parameters.offMeshConRad = reach.data();
        parameters.offMeshConFlags = flags.data();
        parameters.offMeshConAreas = areas.data();
        parameters.offMeshConDir = ways.data();
        parameters.offMeshConCount = static_cast<int>(links.size());
    }
    unsigned char* data = nullptr;
    return dtCreateNavMeshData(&parameters, &data, &size) ? data : nullptr;
}

// Much of a large map is one floor and nothing else.
bool IsPlain(int x, int z, const std::vector<NavSolid>& solids)
{
    if (solids.size() != 1 || !solids[0].walkable || solids[0].shape.isCylinder ||
        solids[0].shape.radius > 0 || solids[0].shape.rotation != NoRotation)
        return false;
    // The floor must go on past the square, or the mesh would have to draw back from its edge:
    // square 0 needs one from -1.4 to 17.4 along x and z.
    const Bounds floor = solids[0].shape.GetBounds();
    const float west = static_cast<float>(x) * NavTile::Size, south = static_cast<float>(z) * NavTile::Size;
    constexpr float Far = NavTile::Margin;
    return floor.low.x <= west - Far && floor.low.z <= south - Far &&
           floor.high.x >= west + NavTile::Size + Far && floor.high.z >= south + NavTile::Size + Far;
}

unsigned char* BuildPlain(int x, int z, float height, const std::vector<NavLink::Ends>& links, int& size)
{
    constexpr auto Across = static_cast<unsigned short>(NavTile::Size / Cell + 0.5f);
    constexpr unsigned short None = RC_MESH_NULL_IDX,
                             Open = 0x8000; // with the side's number: the next square
    static_assert(DT_VERTS_PER_POLYGON == 6);
    const float bottom = std::floor(height);
    const auto up = static_cast<unsigned short>(std::lround((height - bottom) / CellHeight));
    // Counted in cells and height steps from the low corner: height 2.35 is a bottom of 2 and 7
    // steps. The order makes side 0 the one at low x, 1 at high z, 2 at high x and 3 at low z, as
    // the library numbers the neighbours.
    const unsigned short corners[] = {0, up, 0, 0, up, Across, Across, up, Across, Across, up, 0};
    const unsigned short polygon[] = {0,        1,        2,        3,        None, None,
                                      Open | 0, Open | 1, Open | 2, Open | 3, None, None};
    const unsigned char area = 0;
    const unsigned short flags = 1;
    dtNavMeshCreateParams parameters = ParametersFor(x, z);
    parameters.verts = corners;
    parameters.vertCount = 4;
    parameters.polys = polygon;
    parameters.polyAreas = &area;
    parameters.polyFlags = &flags;
    parameters.polyCount = 1;
    parameters.nvp = DT_VERTS_PER_POLYGON;
    const Vec3 low(static_cast<float>(x) * NavTile::Size, bottom, static_cast<float>(z) * NavTile::Size);
    const Vec3 high = low + Vec3(NavTile::Size, 2, NavTile::Size);
    std::copy_n(&low.x, 3, parameters.bmin);
    std::copy_n(&high.x, 3, parameters.bmax);
    return Finish(parameters, links, size);
}

} // namespace

unsigned char* NavTile::Build(int x, int z, const NavParts& parts, int& size)
{
    const auto& [solids, links] = parts;
    size = 0;
    // True for an empty list as well. Past this point there is a floor, so `low` gets a real
    // value.
    if (std::none_of(solids.begin(), solids.end(), [](const NavSolid& solid) { return solid.walkable; }))
        return nullptr;
    if (IsPlain(x, z, solids))
        return BuildPlain(x, z, solids[0].shape.GetBounds().high.y, links, size);
    float low = 1e9f, high = -1e9f;
    for (const NavSolid& solid : solids) {
        const Bounds bounds = solid.shape.GetBounds();
        if (solid.walkable) // things may stand far below, out of sight
            low = std::min(low, bounds.low.y);
        high = std::max(high, bounds.high.y);
    }
    // On whole metres, so that a floor at a round height lies exactly there.
    const Vec3 corner(static_cast<float>(x) * Size, std::floor(low), static_cast<float>(z) * Size);
    const Vec3 from = corner - Vec3(Border * Cell, 0, Border * Cell);
    const Vec3 to(corner.x + Size + Border * Cell, high + AgentHeight + 1, corner.z + Size + Border * Cell);

    rcContext context(false);
    const int across = static_cast<int>(std::lround(Size / Cell)) + 2 * Border;
    const Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
    if (!rcCreateHeightfield(&context, *field, across, across, &from.x, &to.x, Cell, CellHeight) ||
        !Fill(context, *field, solids))
        return nullptr;
    // Rounded to the strict side: up for headroom, where 1.8 m becomes 36 steps, and down for
    // climbing.
    const int height = static_cast<int>(std::ceil(AgentHeight / CellHeight));
    const int climb = static_cast<int>(std::floor(Climb / CellHeight));
    // Floors with too little room above lose their area here, before the compact field takes the
    // areas over.
    rcFilterWalkableLowHeightSpans(&context, height, *field);

    const Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    const Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    const Owned<rcPolyMesh, rcFreePolyMesh> mesh(rcAllocPolyMesh());
    // Each step works on the result of the one before. Eroding takes 0.4 / 0.2 = 2 cells off along
    // walls and edges, and must precede the regions, which are split by area and leave out the
    // border. Isolated regions under 8 cells are dropped.
    if (!rcBuildCompactHeightfield(&context, height, climb, *field, *open) ||
        !rcErodeWalkableArea(&context, static_cast<int>(std::lround(AgentRadius / Cell)), *open) ||
        !rcBuildDistanceField(&context, *open) || !rcBuildRegions(&context, *open, Border, 8, 400) ||
        !rcBuildContours(&context, *open, 1.1f, 0, *contours) ||
        !rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *mesh) || mesh->npolys == 0)
        return nullptr;
    // The areas have done their work of keeping planes apart; now all ground is 0, as AreaNumber()
    // has it. Without a flag the library's filter would refuse the polygons.
    std::fill_n(mesh->areas, mesh->npolys, static_cast<unsigned char>(0));
    std::fill_n(mesh->flags, mesh->npolys, static_cast<unsigned short>(1));

    dtNavMeshCreateParams parameters = ParametersFor(x, z);
    parameters.verts = mesh->verts;
    parameters.vertCount = mesh->nverts;
    parameters.polys = mesh->polys;
    parameters.polyAreas = mesh->areas;
    parameters.polyFlags = mesh->flags;
    parameters.polyCount = mesh->npolys;
    parameters.nvp = mesh->nvp;
    // The library has already taken the border off these bounds, so they begin at the square's own
    // corner.
    std::copy_n(mesh->bmin, 3, parameters.bmin);
    std::copy_n(mesh->bmax, 3, parameters.bmax);
    return Finish(parameters, links, size);
}

} // namespace Engine
