#pragma once

#include "engine/navigation/NavLink.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Component.h"

#include <optional>

namespace Engine {

// Walks its object over the navigation mesh to a destination, around other agents and obstacles.
// Every call is harmless while it is disabled or off the mesh; speeds are kept.
class NavAgent : public Component
{
public:
    // Whether it stands on the mesh. One that does not stays where it is.
    bool IsOnMesh();
    // Puts it and its object on the mesh at a place, without a path; false when none is right there.
    bool Warp(Vec3 position);

    // The path is calculated in the next frame; until then the old one is followed.
    bool SetDestination(Vec3 destination);
    Vec3 Destination() const { return destination_; }
    void ResetPath();
    bool IsPathPending() const { return pending_; }
    bool HasPath() const { return !path_.corners.empty(); }
    const NavPath& Path() const { return path_; }
    // The mesh changed below the path; a new one is already asked for.
    bool IsPathStale() const { return stale_; }
    Vec3 SteeringTarget() const; // the corner it walks to now; its own place without a path
    float RemainingDistance() const;

    // Keeps the path while stopped.
    bool IsStopped() const { return stopped_; }
    void SetStopped(bool stopped) { stopped_ = stopped; }
    Vec3 Velocity() const { return velocity_; }
    void SetVelocity(Vec3 velocity) { velocity_ = velocity; }
    Vec3 DesiredVelocity() const { return desired_; }

    float Speed() const { return speed_; }
    void SetSpeed(float speed) { speed_ = speed < 0 ? 0 : speed; }
    float Acceleration() const { return acceleration_; }
    void SetAcceleration(float acceleration) { acceleration_ = acceleration < 0 ? 0 : acceleration; }
    float AngularSpeed() const { return angularSpeed_; } // degrees per second
    void SetAngularSpeed(float speed) { angularSpeed_ = speed < 0 ? 0 : speed; }
    float Radius() const { return radius_; }

    // Whether it writes the object's place and heading itself. Without the first it walks on in
    // thought, and NextPosition() tells where.
    bool UpdatesPosition() const { return updatesPosition_; }
    void SetUpdatesPosition(bool updates);
    bool UpdatesRotation() const { return updatesRotation_; }
    void SetUpdatesRotation(bool updates) { updatesRotation_ = updates; }
    Vec3 NextPosition() const { return position_; }
    float BaseOffset() const { return baseOffset_; } // the object's height above the mesh

    // The link across a gap that its path goes on with: it waits there for somebody to bring its
    // object over and say so.
    std::optional<NavLink::Ends> CurrentLink() const { return link_; }
    void CompleteLink();

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    friend class NavigationSystem;
    float radius_ = 0.5f;
    float speed_ = 3.5f, acceleration_ = 8, angularSpeed_ = 120;
    float baseOffset_ = 0;
    bool updatesPosition_ = true, updatesRotation_ = true;

    bool stopped_ = false, pending_ = false, stale_ = false;
    uint32_t polygon_ = 0;     // of the mesh below it; 0 off the mesh
    uint32_t meshVersion_ = 0; // at which it was last looked for; 0: not yet
    Vec3 position_{0};         // on the mesh
    Vec3 written_{0};          // where the object was left or found last
    Vec3 destination_{0};
    Vec3 velocity_{0}, desired_{0};
    NavPath path_;
    size_t corner_ = 1; // the one it walks to
    std::optional<NavLink::Ends> link_;
    float held_ = 0; // seconds without a step ahead
};

} // namespace Engine
