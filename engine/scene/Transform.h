#pragma once

#include "engine/math/Math.h"

#include <cstdint>
#include <vector>

namespace Engine {

// Moves transforms only when somebody asks for one of them: most figures' limbs concern nobody while
// nothing is drawn.
class LateMover
{
public:
    virtual void MoveNow() = 0; // all that it was to move

protected:
    ~LateMover() = default;
};

// Where a scene object stands, relative to its parent and in the world.
class Transform
{
public:
    Vec3 LocalPosition() const { return Settled().localPosition_; }
    Quat LocalRotation() const { return Settled().localRotation_; }
    Vec3 LocalScale() const { return Settled().localScale_; }
    void SetLocalPosition(Vec3 position);
    void SetLocalRotation(Quat rotation);
    void SetLocalScale(Vec3 scale);
    void SetLocal(Vec3 position, Quat rotation, Vec3 scale);

    Vec3 Position() const { return Fresh().position_; }
    Quat Rotation() const { return Fresh().rotation_; }
    Vec3 Scale() const { return Fresh().scale_; }
    void SetPosition(Vec3 position);
    void SetRotation(Quat rotation);
    void SetPose(Vec3 position, Quat rotation);

    Vec3 Forward() const { return Rotation() * Engine::Forward; }
    Vec3 Right() const { return Rotation() * Engine::Right; }
    Vec3 Up() const { return Rotation() * Engine::Up; }
    // Turns towards a point; nothing changes when it lies here.
    void LookAt(Vec3 point);
    void Rotate(Vec3 eulerDegrees); // about its own axes

    Vec3 ToWorld(Vec3 localPoint) const;
    Vec3 ToLocal(Vec3 worldPoint) const;

    // Until it is told that none will, the mover is called before anybody sees where this stands.
    void LeaveTo(LateMover* mover)
    {
        mover_ = mover;
        if (mover)
            Moved();
    }

    // Grows whenever the world pose may have changed since somebody last read it.
    uint32_t MoveCount() const { return moves_; }
    // At the same moments it joins this list, until it is told another one or none.
    void ReportMovesTo(std::vector<Transform*>* list) { reportTo_ = list; }

protected:
    Transform* above_ = nullptr;
    std::vector<Transform*> below_;
    void Moved();

private:
    const Transform& Fresh() const
    {
        if (stale_)
            Refresh();
        return *this;
    }
    void Refresh() const;
    const Transform& Settled() const
    {
        if (mover_)
            mover_->MoveNow();
        return *this;
    }

    Vec3 localPosition_{0}, localScale_{1};
    Quat localRotation_ = NoRotation;
    // When stale, all below are stale too, so that a second write costs nothing.
    mutable bool stale_ = true;
    uint32_t moves_ = 0;
    std::vector<Transform*>* reportTo_ = nullptr;
    LateMover* mover_ = nullptr;
    mutable Vec3 position_{0}, scale_{1};
    mutable Quat rotation_ = NoRotation;
};

} // namespace Engine
