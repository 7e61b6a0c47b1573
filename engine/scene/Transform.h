#pragma once

#include "engine/math/Math.h"

#include <cstdint>
#include <vector>

namespace Engine {

// Where a scene object stands, relative to its parent and in the world.
class Transform
{
public:
    Vec3 LocalPosition() const { return localPosition_; }
    Quat LocalRotation() const { return localRotation_; }
    Vec3 LocalScale() const { return localScale_; }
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

    Vec3 localPosition_{0}, localScale_{1};
    Quat localRotation_ = NoRotation;
    // When stale, all below are stale too, so that a second write costs nothing.
    mutable bool stale_ = true;
    uint32_t moves_ = 0;
    std::vector<Transform*>* reportTo_ = nullptr;
    mutable Vec3 position_{0}, scale_{1};
    mutable Quat rotation_ = NoRotation;
};

} // namespace Engine
