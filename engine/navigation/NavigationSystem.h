#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/scene/System.h"

namespace Engine {

class NavAgent;
class SceneObject;

// Walks all agents, before the frame's physics and updates.
class NavigationSystem : public System
{
public:
    void BeginFrame() override;

    NavMesh& Mesh() { return mesh_; }
    void Add(NavAgent& agent);
    void Remove(NavAgent& agent);
    void Add(NavObstacle& obstacle);
    void Remove(NavObstacle& obstacle);
    bool IsOnMesh(NavAgent& agent);
    bool Warp(NavAgent& agent, Vec3 position);

private:
    // What others walk around: an agent or an obstacle, as it stands at the frame's start.
    struct Disc
    {
        Vec3 position, velocity;
        float radius;
        bool isObstacle;
        const SceneObject* object;
    };

    bool Seat(NavAgent& agent, Vec3 position);
    void FollowObject(NavAgent& agent);
    void FindPath(NavAgent& agent);
    bool WaitsAtLink(NavAgent& agent, size_t corner); // when one begins at that corner
    void FindDiscs();
    void Steer(NavAgent& agent, float seconds, bool looksAround);
    Vec3 AroundOthers(const NavAgent& agent, Vec3 wanted);
    void Walk(NavAgent& agent, float seconds);
    void LookAgainWhenHeld(NavAgent& agent, Vec3 before, float seconds);
    void Write(NavAgent& agent, Vec3 heading, float seconds);

    NavMesh mesh_;
    std::vector<NavAgent*> agents_;
    std::vector<NavObstacle*> obstacles_;
    std::vector<Disc> discs_;
    std::vector<const Disc*> near_; // to the agent that is being steered
};

} // namespace Engine
