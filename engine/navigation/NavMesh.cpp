/*
 * Keeps a Detour mesh in step with the scenery, obstacles and links, and answers questions about
 * it. Changes only mark squares; Rebuild() later gathers the parts of each marked square, compares
 * them with those it was built from, builds what differs on several threads and swaps it in.
 * FindNearest() rebuilds first, and through it so do FindPath() and Raycast(); the other questions
 * take the mesh as it stands. A polygon kept from earlier may therefore be gone after any rebuild,
 * which HasPolygon() tells.
 */
#include "engine/navigation/NavMesh.h"

#include "engine/log/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/physics/Body.h"
#include "engine/physics/CharacterMover.h"
#include "engine/scene/World.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <array>
#include <atomic>
#include <cmath>
#include <thread>

namespace Engine {

namespace {

constexpr int MostPolygons = 256; // along one path

// Units and debris on the scenery's layer are not ground or walls for all that.
bool IsMoving(const Collider& collider)
{
    return collider.FindInParents<NavAgent>() || collider.FindInParents<CharacterMover>() ||
           collider.FindInParents<Body>();
}

// Walks both lists in step, so it needs them in the same order. With a floor and crates A and B
// before, and the floor and B now, A is skipped and both remaining solids are matched: true.
// Anything new or moved leaves `kept` short of the end, and a lost floor fails at once.
bool HasOnlyLostObstacles(const NavParts& before, const NavParts& now)
{
    size_t kept = 0;
    for (const NavSolid& solid : before.solids)
        if (kept < now.solids.size() && solid == now.solids[kept])
            ++kept;
        else if (solid.walkable)
            return false;
    return kept == now.solids.size() && before.links == now.links;
}

// Rounds down, not towards zero: half a square left of the origin is square -1, where a plain cast
// would give 0 and make that square twice as wide.
int SquareOf(float place)
{
    return static_cast<int>(std::floor(place / NavTile::Size));
}

dtQueryFilter FilterOf(AreaMask areas)
{
    dtQueryFilter filter;
    filter.setIncludeFlags(static_cast<unsigned short>(areas));
    return filter;
}

} // namespace

NavMesh::NavMesh()
    : mesh_(dtAllocNavMesh(), dtFreeNavMesh), query_(dtAllocNavMeshQuery(), dtFreeNavMeshQuery),
      physics_(World::Get().System<PhysicsWorld>())
{
    dtNavMeshParams parameters{};
    parameters.tileWidth = parameters.tileHeight = NavTile::Size;
    // 1024 is 32 by 32 squares, just what MarkChanged() lets through. In a 32-bit polygon
    // reference they take 10 bits and the 4096 polygons 12, which leaves the 10 that Detour
    // demands for telling old references from new. A larger number here makes init fail.
    parameters.maxTiles = 1024;
    parameters.maxPolys = 4096; // in a square
    if (dtStatusFailed(mesh_->init(&parameters)) || dtStatusFailed(query_->init(mesh_.get(), 2048)))
        throw std::runtime_error("the navigation mesh cannot be made");
    physics_.SceneryChanged.Add(this, &NavMesh::OnSceneryChanged);
    // The event tells only of later changes, so what is loaded already is marked by hand. Moving
    // things may be marked too; PartsOf() leaves them out again.
    constexpr float Everywhere = 1e6f;
    physics_.FindScenery({Vec3(-Everywhere), Vec3(Everywhere)}, 0, found_);
    for (const Shape& shape : found_.shapes)
        MarkChanged(shape.GetBounds());
}

NavMesh::~NavMesh() = default;

void NavMesh::OnSceneryChanged(const Collider& collider, const Bounds& bounds)
{
    if (!IsMoving(collider))
        MarkChanged(bounds);
}

void NavMesh::MarkChanged(const Bounds& bounds)
{
    constexpr float Farthest = 16 * NavTile::Size; // the library's limit of squares, around the origin
    const auto limited = [](float place) { return std::clamp(place, -Farthest, Farthest - 1); };
    // The margin is added because a square is built from parts that far beyond its edge, so a wall
    // near a border changes the neighbour too. The limit gives squares -16 to 15; without the -1,
    // the upper end would fall into square 16.
    for (int z = SquareOf(limited(bounds.low.z - NavTile::Margin));
         z <= SquareOf(limited(bounds.high.z + NavTile::Margin)); ++z)
        for (int x = SquareOf(limited(bounds.low.x - NavTile::Margin));
             x <= SquareOf(limited(bounds.high.x + NavTile::Margin)); ++x)
            changed_.emplace(x, z);
}

void NavMesh::Rebuild()
{
    physics_.FollowMoves();
    if (changed_.empty())
        return;
    struct Tile
    {
        int x, z;
        NavParts parts;
        unsigned char* data = nullptr;
        int size = 0;
    };
    std::vector<Tile> tiles;
    const uint64_t frame = World::Get().GetTime().FrameNumber();
    // True takes the square off the list. Equal parts need no work, a square that only lost
    // obstacles and was built in this frame already stays marked for a later call, and all others
    // are built now.
    std::erase_if(changed_, [&](const auto& place) {
        const auto [x, z] = place;
        NavParts parts = PartsOf(x, z);
        const Square& before = built_[place];
        if (before.parts == parts)
            return true;
        if (before.frame == frame && HasOnlyLostObstacles(before.parts, parts))
            return false;
        tiles.push_back({x, z, std::move(parts)});
        return true;
    });
    if (tiles.empty())
        return;
    std::atomic<size_t> next = 0;
    // Each thread draws the next index from the shared counter, so no square is built twice and
    // each result has one writer. `tiles` must not grow while they run.
    const auto build = [&tiles, &next] {
        for (size_t i; (i = next++) < tiles.size();)
            tiles[i].data = NavTile::Build(tiles[i].x, tiles[i].z, tiles[i].parts, tiles[i].size);
    };
    { // a whole map is worth some threads
        // Three squares get no helper and 40 get ten, or as many as the machine has threads. The
        // calling thread builds as well, so it also works with none. The closing brace joins the
        // helpers, and only then is the mesh touched.
        std::vector<std::jthread> helpers(
            std::min<size_t>(tiles.size() / 4, std::thread::hardware_concurrency()));
        for (std::jthread& helper : helpers)
            helper = std::jthread(build);
        build();
    }
    for (Tile& tile : tiles) {
        Replace(tile.x, tile.z, tile.data, tile.size);
        built_[{tile.x, tile.z}] = {std::move(tile.parts), frame};
    }
    ++version_;
}

NavParts NavMesh::PartsOf(int x, int z)
{
    const Vec3 low(static_cast<float>(x) * NavTile::Size - NavTile::Margin, -1e6f,
                   static_cast<float>(z) * NavTile::Size - NavTile::Margin);
    const float across = NavTile::Size + 2 * NavTile::Margin;
    const Bounds place{low, {low.x + across, 1e6f, low.z + across}};
    physics_.FindScenery(place, forgotten_, found_);
    NavParts parts;
    for (size_t i = 0; i < found_.shapes.size(); ++i)
        if (!IsMoving(*found_.colliders[i]))
            parts.solids.push_back({found_.shapes[i], found_.colliders[i]->IsWalkable()});
    for (const Carved& carved : carved_)
        if (carved.shape.GetBounds().Touches(place))
            parts.solids.push_back({carved.shape, false});
    // A link belongs only to the square where it starts; listed in the neighbours too, it would be
    // in the mesh more than once.
    for (const auto& [link, ends] : links_)
        if (SquareOf(ends.start.x) == x && SquareOf(ends.start.z) == z)
            parts.links.push_back(ends);
    return parts;
}

void NavMesh::Replace(int x, int z, unsigned char* data, int size)
{
    // The old square has to go first, as Detour refuses a second one at the same place. Null data
    // just leaves the square empty.
    if (const dtTileRef old = mesh_->getTileRefAt(x, z, 0))
        mesh_->removeTile(old, nullptr, nullptr);
    if (data && dtStatusFailed(mesh_->addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr))) {
        // The mesh owns the data only once addTile has succeeded; until then it must be freed
        // here.
        dtFree(data);
        Log::Error("a part of the navigation mesh has too many polygons");
    }
}

void NavMesh::RemoveAll()
{
    physics_.FollowMoves();
    // Detour's public getTile is the const one, hence the const reference.
    const dtNavMesh& tiles = *mesh_;
    for (int i = 0; i < tiles.getMaxTiles(); ++i)
        if (const dtMeshTile* tile = tiles.getTile(i); tile->header)
            mesh_->removeTile(mesh_->getTileRef(tile), nullptr, nullptr);
    changed_.clear();
    // Otherwise a new map with equal parts would pass for built and get no mesh. Obstacles and
    // links stay listed until they are removed themselves.
    built_.clear();
    forgotten_ = physics_.LastNumber();
    ++version_;
}

void NavMesh::Add(const NavObstacle& carving)
{
    // The shape is kept as it is now, so that Remove() marks the squares that were cut, wherever
    // the obstacle is by then.
    carved_.push_back({&carving, carving.GetShape()});
    MarkChanged(carved_.back().shape.GetBounds());
}

void NavMesh::Remove(const NavObstacle& carving)
{
    std::erase_if(carved_, [this, &carving](const Carved& carved) {
        if (carved.obstacle != &carving)
            return false;
        MarkChanged(carved.shape.GetBounds());
        return true;
    });
}

void NavMesh::Add(const NavLink& link)
{
    links_.emplace_back(&link, link.GetEnds());
    MarkChanged({links_.back().second.start, links_.back().second.start});
}

void NavMesh::Remove(const NavLink& link)
{
    std::erase_if(links_, [this, &link](const auto& known) {
        if (known.first != &link)
            return false;
        MarkChanged({known.second.start, known.second.start});
        return true;
    });
}

// `reach` is half the size of the box that is searched, to each side of the point. `nearest` is to
// be read only when the result is not 0.
NavMesh::Polygon NavMesh::FindNearest(Vec3 point, Vec3 reach, AreaMask areas, Vec3& nearest)
{
    Rebuild();
    const dtQueryFilter filter = FilterOf(areas);
    dtPolyRef found = 0;
    // It succeeds without a polygon when there is none near.
    query_->findNearestPoly(&point.x, &reach.x, &filter, &found, &nearest.x);
    return found;
}

bool NavMesh::HasPolygon(Polygon polygon) const
{
    return mesh_->isValidPolyRef(polygon);
}

float NavMesh::HeightAt(Polygon polygon, Vec3 point) const
{
    float height = point.y;
    query_->getPolyHeight(polygon, &point.x, &height);
    return height;
}

Vec3 NavMesh::Move(Polygon& polygon, Vec3 from, Vec3 to, AreaMask areas)
{
    const dtQueryFilter filter = FilterOf(areas);
    std::array<dtPolyRef, 16> visited;
    int count = 0;
    Vec3 end = from;
    if (dtStatusFailed(query_->moveAlongSurface(polygon, &from.x, &to.x, &filter, &end.x, visited.data(),
                                                &count, static_cast<int>(visited.size()))))
        return from;
    if (count > 0)
        polygon = visited[static_cast<size_t>(count - 1)];
    // moveAlongSurface does not set the end on the surface, so the height is looked up in the
    // polygon it arrived in.
    end.y = HeightAt(polygon, end);
    return end;
}

bool NavMesh::IsFree(Polygon polygon, Vec3 from, Vec3 to) const
{
    const dtQueryFilter filter = FilterOf(Navigation::AllAreas);
    dtRaycastHit hit{};
    // Detour sets t to the largest float when nothing stops the ray, and to the fraction of the
    // way when a wall does.
    return dtStatusSucceed(query_->raycast(polygon, &from.x, &to.x, &filter, 0, &hit)) && hit.t > 1;
}

bool NavMesh::FindPath(Polygon start, Vec3 from, Vec3 to, AreaMask areas, NavPath& path)
{
    path.status = NavPath::Status::Invalid;
    path.corners.clear();
    path.links.clear();
    Vec3 end;
    const Polygon target = FindNearest(to, {2, 4, 2}, areas, end);
    // Asked after FindNearest(), whose rebuild may have removed the polygon the caller stands on.
    if (!target || !HasPolygon(start))
        return false;
    const dtQueryFilter filter = FilterOf(areas);
    std::array<dtPolyRef, MostPolygons> polygons;
    int count = 0;

    // In the open, nothing needs to be searched.
    float free = 0;
    Vec3 wall;
    // The ray ignores height, so it may end above or below the target on another floor; only the
    // same last polygon proves that it arrived.
    if (dtStatusSucceed(query_->raycast(start, &from.x, &end.x, &filter, &free, &wall.x, polygons.data(),
                                        &count, MostPolygons)) &&
        free > 1 && count > 0 && polygons[static_cast<size_t>(count - 1)] == target) {
        path.status = NavPath::Status::Complete;
        path.corners = {from, end};
        return true;
    }
    if (dtStatusFailed(query_->findPath(start, target, &from.x, &end.x, &filter, polygons.data(), &count,
                                        MostPolygons)) ||
        count == 0)
        return false;
    const Polygon last = polygons[static_cast<size_t>(count - 1)];
    path.status = last == target ? NavPath::Status::Complete : NavPath::Status::Partial;
    // The target is out of reach, so the path ends at the point of the last polygon that is
    // closest to it.
    if (last != target)
        query_->closestPointOnPoly(last, &to.x, &end.x, nullptr);
    std::array<Vec3, 64> corners;
    std::array<unsigned char, 64> kinds;
    int cornerCount = 0;
    query_->findStraightPath(&from.x, &end.x, polygons.data(), count, &corners[0].x, kinds.data(), nullptr,
                             &cornerCount, static_cast<int>(corners.size()));
    path.corners.assign(corners.begin(), corners.begin() + cornerCount);
    // Notes the corner where a link begins; the next one is its far end. With start, link start,
    // link end and goal, `links` is {1}.
    for (size_t i = 0; i + 1 < path.corners.size(); ++i)
        if (kinds[i] & DT_STRAIGHTPATH_OFFMESH_CONNECTION)
            path.links.push_back(i);
    // An agent walks to corner 1 first, so a path needs two corners even when both are the same
    // place.
    if (path.corners.size() < 2) // it is there already
        path.corners = {from, end};
    return true;
}

bool NavMesh::Raycast(Vec3 from, Vec3 to, AreaMask areas, NavHit& hit)
{
    Vec3 start;
    const Polygon polygon = FindNearest(from, {0.1f, 1, 0.1f}, areas, start);
    // What a caller finds when nothing is hit, and also when `from` is not on the mesh, which
    // gives false as well.
    hit = {to, Distance(from, to)};
    if (!polygon)
        return false;
    const dtQueryFilter filter = FilterOf(areas);
    std::array<dtPolyRef, MostPolygons> polygons;
    int count = 0;
    float free = 0;
    Vec3 wall;
    query_->raycast(polygon, &start.x, &to.x, &filter, &free, &wall.x, polygons.data(), &count, MostPolygons);
    if (free >= 1)
        return false;
    // With 10 m to go and `free` at 0.4, the hit is 4 m along. Its height comes from the last
    // polygon crossed, since the straight line may run above or below the ground.
    hit.position = start + (to - start) * free;
    if (count > 0)
        hit.position.y = HeightAt(polygons[static_cast<size_t>(count - 1)], hit.position);
    hit.distance = Distance(from, hit.position);
    return true;
}

} // namespace Engine
