#pragma once

#include "engine/animation/Curve.h"
#include "engine/scene/Ref.h"

#include <memory>
#include <vector>

namespace Engine {
class AudioSource;
class FeedbackSequence;
class Fields;
class Particles;
class SceneObject;
class Template;
class Transform;
} // namespace Engine

namespace Tovak {

// How a grenade flies, explodes, looks and sounds, in levels and in matches.
class GrenadeTraits
{
public:
    void Describe(Engine::Fields& fields);

protected:
    // Height over progress: 0 to 1 of the flight, above the start. From a raised hand on it is a factor.
    float FlightHeight(float progress, float startHeight, float raisedFrom) const
    {
        const float height = flyVerticalMovementCurve(progress);
        return startHeight < raisedFrom ? height + startHeight : height * startHeight;
    }
    void ShowFlying(Engine::AudioSource* flightSound);
    float ShowExplosion(const Engine::Transform& place); // returns its seconds
    Engine::SceneObject* MakeIndicator() const;          // hidden; or none

    float maxFlySpeed = 10, maxRollSpeed = 4; // metres per second
    Engine::Curve flyVerticalMovementCurve;
    float maxRollDistance = 0;
    Engine::Curve bounceCurve; // height above the world's ground over the roll's progress
    float explosionRange = 2.5f;
    float grenadeTime = 0; // the fuse in seconds; 0 draws it from timeRange
    Engine::Vec2 timeRange{1, 2};
    Engine::Vec2 rangeRange{2, 4}; // how far it flies when its weapon has no range
    bool showIndicator = false;
    std::vector<Engine::Ref<Engine::Particles>> flyParticles;
    std::shared_ptr<Engine::Template> explosionIndicatorPrefab;
    float explosionIndicatorRadius = 1, explosionIndicatorYOffset = 0.05f;
    Engine::Ref<Engine::FeedbackSequence> onExplosionFeedbacks;
    float cameraImpulseIntensity = 1;
    Engine::Ref<Engine::AudioSource> explosionSound;
    Engine::Vec3 flyRotationMin{0}, flyRotationMax{0};        // degrees per second about its own axes
    Engine::Ref<Engine::SceneObject> representationTransform; // the visible part, a child
};

} // namespace Tovak
