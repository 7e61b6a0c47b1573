#pragma once

#include "engine/navigation/NavTile.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/PhysicsWorld.h"

#include <map>
#include <memory>
#include <set>

class dtNavMesh;
class dtNavMeshQuery;

namespace Engine {

class NavObstacle;

// The mesh of everything walkable that is loaded, in squares that are rebuilt when their scenery
// changes, and the questions to it.
class NavMesh : public Trackable
{
public:
    using Polygon = uint32_t; // 0 is none

    NavMesh();
    ~NavMesh() override;

    // What changed; each question does it too. Where nothing but obstacles went, once a frame is
    // enough: when ten crates break together, who asks meanwhile still finds the last ones in the way.
    void Rebuild();
    void RemoveAll();
    void Add(const NavObstacle& carving);
    void Remove(const NavObstacle& carving);
    void Add(const NavLink& link);
    void Remove(const NavLink& link);
    uint32_t Version() const { return version_; } // another one whenever polygons may have gone

    Polygon FindNearest(Vec3 point, Vec3 reach, AreaMask areas, Vec3& nearest);
    bool HasPolygon(Polygon polygon) const;
    // Walks along the surface as far as its edges allow.
    Vec3 Move(Polygon& polygon, Vec3 from, Vec3 to, AreaMask areas);
    // Whether nothing but open ground lies between.
    bool IsFree(Polygon polygon, Vec3 from, Vec3 to) const;
    bool FindPath(Polygon start, Vec3 from, Vec3 to, AreaMask areas, NavPath& path);
    bool Raycast(Vec3 from, Vec3 to, AreaMask areas, NavHit& hit);

private:
    struct Square
    {
        NavParts parts;     // that it was built from
        uint64_t frame = 0; // in which it was built
    };
    struct Carved
    {
        const NavObstacle* obstacle;
        Shape shape;
    };

    void OnSceneryChanged(const Collider& collider, const Bounds& bounds);
    void MarkChanged(const Bounds& bounds);
    NavParts PartsOf(int x, int z);
    void Replace(int x, int z, unsigned char* data, int size);
    float HeightAt(Polygon polygon, Vec3 point) const;

    std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh_;
    std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> query_;
    PhysicsWorld& physics_;
    std::set<std::pair<int, int>> changed_; // squares
    std::map<std::pair<int, int>, Square> built_;
    std::vector<Carved> carved_;
    std::vector<std::pair<const NavLink*, NavLink::Ends>> links_;
    PhysicsWorld::Solids found_;
    uint64_t forgotten_ = 0; // the last collider of the maps that were removed
    uint32_t version_ = 1;
};

} // namespace Engine
