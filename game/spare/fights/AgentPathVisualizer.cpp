/*
 * Draws an agent's path and its actual and desired velocity as three lines, refreshed in each late
 * update, and drops a short-lived cube wherever the steering target jumps. The lines are children
 * made on creation; without an agent they are made but never given points.
 */
#include "engine/log/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/World.h"
#include "engine/visual/Line.h"
#include "engine/visual/Solid.h"

using namespace Engine;

namespace Tovak {

namespace {

// For those who author maps: shows where the agent on its object means to go. Put it on a unit's
// template while you look for a fault; no template keeps it.
class AgentPathVisualizer : public Component
{
public:
    void OnCreated() override
    {
        agent = Find<NavAgent>();
        path = MakeLine("Path");
        velocity = MakeLine("Velocity");
        desired = MakeLine("Desired velocity");
        // Black shows how the agent moves and cyan how it wants to move; where the two part,
        // something holds it back or it is still turning or gaining speed.
        velocity->color = velocity->endColor = {0, 0, 0, 1};
        desired->color = desired->endColor = {0, 1, 1, 1};
    }

    void OnLateUpdate() override
    {
        if (!agent)
            return;
        ShowPath(agent->Path());
        // Logs on every frame for as long as the path is stale, not once per change.
        if (agent->IsPathStale())
            Log::Info("IS PATH STALE True");
        MarkTurn(agent->SteeringTarget());
        // Raised by one Up so that the arrows do not start at the object's very origin.
        const Vec3 position = GetTransform().Position() + Up;
        velocity->points = {position, position + agent->Velocity()};
        desired->points = {position, position + agent->DesiredVelocity()};
    }

private:
    Ref<Line> MakeLine(const char* name)
    {
        auto& line = Object().AddChild(name).AddComponent<Line>();
        // The points are given in world coordinates, so the line must not add the moving parent's
        // place to them.
        line.worldSpace = true;
        return line;
    }

    void ShowPath(const NavPath& way)
    {
        const bool isInvalid = way.status == NavPath::Status::Invalid;
        if (isInvalid && agent->HasPath())
            Log::Info("PATH INVALID");
        path->points = way.corners;
        // Red for an invalid path, green for a partial one, magenta otherwise.
        path->color = isInvalid                                ? Color{1, 0, 0, 1}
                      : way.status == NavPath::Status::Partial ? Color{0, 1, 0, 1}
                                                               : Color{1, 0, 1, 1};
        path->endColor = path->color;
    }

    void MarkTurn(Vec3 target)
    {
        const Vec3 moved = target - lastTarget;
        // Compares the squared distance, so a new mark needs a move of more than about 0.32.
        // lastTarget changes only with a mark, so small moves add up until they pass the limit.
        if (glm::dot(moved, moved) <= 0.1f)
            return;
        lastTarget = target;
        Form cube;
        cube.size = Vec3(0.6f);
        cube.color = {1, 0, 0, 1};
        SceneObject& mark = GetWorld().AddObject("Steering target");
        mark.SetPosition(target);
        mark.AddComponent<Solid>(cube);
        mark.DestroyAfter(5);
    }

    Ref<NavAgent> agent;
    Ref<Line> path, velocity, desired;
    Vec3 lastTarget{0};
};

const RegisterComponent<AgentPathVisualizer> registration("AgentPathVisualizer");

} // namespace

} // namespace Tovak
