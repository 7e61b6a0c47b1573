#include "engine/screen/EffectDrawing.h"

#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "engine/screen/Graphics.h"
#include "engine/screen/Shaders.h"
#include "engine/visual/GroundMarker.h"
#include "engine/visual/Line.h"
#include "engine/visual/Model.h"
#include "engine/visual/Particles.h"
#include "engine/visual/Trail.h"
#include "engine/visual/Visuals.h"

#include <OgrePass.h>
#include <OgreRenderQueue.h>

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr float SharpTurn = 0.5f, NearlyStraight = 0.995f; // their cosines

// Which figure the shader draws; particles come first, by their look.
constexpr float BandFigure = 20, TrailFigure = 21, FirstMarkerFigure = 22;

Ogre::MaterialPtr EffectMaterial(Shaders& shaders)
{
    const Ogre::MaterialPtr material = Shaders::MakeMaterial("effect");
    Ogre::Pass& pass = shaders.AddPass(*material, "", {"effect.vert"}, {"effect.frag"});
    pass.setSceneBlending(Ogre::SBF_ONE, Ogre::SBF_ONE_MINUS_SOURCE_ALPHA);
    pass.setDepthWriteEnabled(false);
    pass.setCullingMode(Ogre::CULL_NONE);
    return material;
}

// On the smooth curve through four places (Catmull and Rom's), from the second to the third.
Vec3 Between(Vec3 a, Vec3 b, Vec3 c, Vec3 d, float t)
{
    const Vec3 bend = 2.0f * a - 5.0f * b + 4.0f * c - d;
    return b + 0.5f * t * (c - a + t * (bend + t * (3.0f * (b - c) + d - a)));
}

// Moves the spot under who flies down to the ground, and tells how much of it is left there.
float DropOnGround(const GroundMarker& marker, Vec3& place)
{
    constexpr float Step = 0.5f, Highest = 8; // metres
    const Model* figure = marker.Find<Model>();
    const float seen = figure ? figure->Opacity() : 1;
    const RayHit ground = Physics::Raycast(place + Up * Step, -Up, 30, MaskOf(Layer::Default));
    if (!ground || seen <= 0)
        return seen; // stages have no colliders
    const float height = std::max(0.0f, ground.distance - Step);
    place.y -= ground.distance - Step - 0.06f;
    return seen * Clamp01(1 - height / Highest);
}

} // namespace

EffectDrawing::EffectDrawing(Ogre::SceneManager& scene, Shaders& shaders)
    : batch_(scene, EffectMaterial(shaders), SeenInWorld, Ogre::RENDER_QUEUE_9)
{
}

void EffectDrawing::Follow(Visuals& visuals, Vec3 eye, Quat eyeRotation, double gameTime)
{
    eye_ = eye;
    eyeRotation_ = eyeRotation;
    quads_.clear();
    for (const GroundMarker* marker : visuals.All<GroundMarker>())
        Add(*marker);
    for (const Line* line : visuals.All<Line>())
        Add(*line);
    for (const Trail* trail : visuals.All<Trail>())
        Add(*trail, gameTime);
    AddParticles(visuals, static_cast<float>(gameTime - lastTime_));
    lastTime_ = gameTime;
    batch_.Fill(quads_);
}

void EffectDrawing::Add(const GroundMarker& marker)
{
    const Transform& object = marker.GetTransform();
    const Vec3 scale = object.Scale();
    const Vec3 right = Normalized(Vec3(object.Right().x, 0, object.Right().z));
    const Vec3 forward(-right.z, 0, right.x);
    Vec2 half(marker.size.x * scale.x / 2, marker.size.y * scale.z / 2);
    // Signs lie one above the other by a hair, so that they do not flicker.
    Vec3 middle = object.Position() + Up * (0.06f + 0.0015f * static_cast<float>(quads_.size() % 20));
    const float radius = half.x;
    Color color = marker.color;
    Vec4 shape(half.x, marker.fill, marker.edgeWidth, 0);
    switch (marker.kind) {
    case MarkerKind::Strip:
        middle += forward * half.y;
        shape.w = half.y;
        break;
    case MarkerKind::Sector:
        shape.w = glm::radians(marker.angle / 2);
        half.y = half.x;
        break;
    case MarkerKind::Splat:
        shape = {0, 0, 0, static_cast<float>(marker.seed) + 1};
        half.y = half.x;
        break;
    case MarkerKind::Shade:
        half.y = half.x;
        color.a *= DropOnGround(marker, middle);
        break;
    default:
        half.y = half.x;
    }
    Quad quad;
    constexpr Vec2 Corners[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
    for (size_t i = 0; i < 4; ++i)
        quad[i] = {middle + right * (Corners[i].x * half.x) + forward * (Corners[i].y * half.y),
                   {Corners[i], FirstMarkerFigure + static_cast<float>(marker.kind), radius},
                   shape,
                   Packed(color),
                   Packed(marker.edge)};
    quads_.push_back(quad);
}

void EffectDrawing::AddBand(const std::vector<Vec3>& points, const std::vector<float>& widths,
                            const std::vector<Color>& colors, bool flat, Vec4 first, Vec4 second)
{
    float length = 0;
    std::array<QuadVertex, 2> before{};
    for (size_t i = 0; i < points.size(); ++i) {
        const Vec3 way = points[std::min(i + 1, points.size() - 1)] - points[i ? i - 1 : 0];
        const Vec3 side = Normalized(glm::cross(flat ? Up : points[i] - eye_, way)) * (widths[i] / 2);
        if (i)
            length += Distance(points[i], points[i - 1]);
        const uint32_t color = Packed(colors[i]);
        const auto corners = [&](Vec3 across) {
            return std::array<QuadVertex, 2>{
                {{points[i] - across, {length, -1, first.z, first.w}, second, color, color},
                 {points[i] + across, {length, 1, first.z, first.w}, second, color, color}}};
        };
        if (flat && i > 0 && i + 1 < points.size()) {
            const Vec3 here = Normalized(points[i] - points[i - 1]);
            const Vec3 next = Normalized(points[i + 1] - points[i]);
            if (glm::dot(here, next) < SharpTurn) {
                // A shared edge would pinch the band: it ends here, and begins anew.
                const std::array<QuadVertex, 2> last = corners(glm::cross(Up, here) * (widths[i] / 2));
                quads_.push_back({before[0], before[1], last[1], last[0]});
                before = corners(glm::cross(Up, next) * (widths[i] / 2));
                continue;
            }
        }
        const std::array<QuadVertex, 2> now = corners(side);
        if (i)
            quads_.push_back({before[0], before[1], now[1], now[0]});
        before = now;
    }
}

void EffectDrawing::Add(const Line& line)
{
    std::vector<Vec3> points;
    for (const Vec3 point : line.points)
        points.push_back((line.worldSpace ? point : line.GetTransform().ToWorld(point)) +
                         Up * (line.flat ? 0.07f : 0.0f));
    if (line.closed && !points.empty())
        points.push_back(points.front());
    std::vector<Color> colors;
    for (size_t i = 0; i < points.size(); ++i)
        colors.push_back(
            Mixed(line.color, line.endColor,
                  static_cast<float>(i) / static_cast<float>(std::max<size_t>(points.size() - 1, 1))));
    AddBand(points, std::vector(points.size(), line.width), colors, line.flat, {0, 0, BandFigure, 0},
            {line.dash * 2, line.width / 2, 0, 0});
}

void EffectDrawing::Add(const Trail& trail, double gameTime)
{
    std::vector<Vec3> points;
    std::vector<float> widths;
    std::vector<Color> colors;
    const auto add = [&](Vec3 place, double time) {
        const float age = Clamp01(static_cast<float>(gameTime - time) / std::max(trail.seconds, 0.01f));
        points.push_back(place);
        widths.push_back(trail.width * (1 - age));
        colors.push_back(Mixed(trail.color, trail.endColor, age));
    };
    const auto& flown = trail.Points();
    for (size_t i = 0; i < flown.size(); ++i) {
        add(flown[i].position, flown[i].time);
        if (i + 1 == flown.size())
            break;
        // What is swung quickly leaves few points: the way bends between them.
        const Vec3 before = flown[i ? i - 1 : 0].position, from = flown[i].position,
                   to = flown[i + 1].position, after = flown[std::min(i + 2, flown.size() - 1)].position;
        if (glm::dot(Normalized(to - before), Normalized(after - from)) > NearlyStraight)
            continue;
        for (const float t : {0.25f, 0.5f, 0.75f})
            add(Between(before, from, to, after, t),
                static_cast<double>(t) * (flown[i + 1].time - flown[i].time) + flown[i].time);
    }
    AddBand(points, widths, colors, false, {0, 0, TrailFigure, 0}, Vec4(0));
}

void EffectDrawing::AddParticles(Visuals& visuals, float seconds)
{
    particles_.clear();
    for (auto& [source, flight] : flights_)
        flight.seen = false;
    const Vec3 right = eyeRotation_ * Right, up = eyeRotation_ * Up, ahead = eyeRotation_ * Forward;
    for (const Particles* source : visuals.All<Particles>()) {
        ParticleFlight& flight = flights_[source];
        flight.seen = true;
        flight.Follow(*source, seconds);
        const bool isStreak = source->look == ParticleLook::Spark;
        const bool turns = source->look == ParticleLook::Smoke || source->look == ParticleLook::Star ||
                           source->look == ParticleLook::Confetti;
        for (const ParticleFlight::Particle& p : flight.All()) {
            const float t = p.age / p.lifetime;
            const Vec3 place = source->carried ? source->GetTransform().ToWorld(p.position) : p.position;
            const float half = p.size * Lerp(1, source->endSize, t) / 2;
            Vec3 x = right * half, y = up * half;
            if (isStreak) {
                const Vec3 way = Normalized(p.velocity);
                y = way * (half * 3);
                x = Normalized(glm::cross(way, ahead)) * (half * 0.4f);
            } else if (turns) {
                const float c = std::cos(p.turn), s = std::sin(p.turn);
                x = (right * c + up * s) * half;
                y = (up * c - right * s) * half;
                if (source->look == ParticleLook::Confetti)
                    y *= 0.35f + 0.65f * std::abs(std::cos(p.turn * 2.3f));
            }
            Color color = p.color;
            const Color end = source->endColor;
            color = {color.r * Lerp(1, end.r, t), color.g * Lerp(1, end.g, t), color.b * Lerp(1, end.b, t),
                     color.a * Lerp(1, end.a, t * t * t)};
            Quad quad;
            constexpr Vec2 Corners[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
            for (size_t i = 0; i < 4; ++i)
                quad[i] = {place + x * Corners[i].x + y * Corners[i].y,
                           {Corners[i], static_cast<float>(source->look), p.spin},
                           {source->shining ? 1 : 0, half, 0, 0},
                           Packed(color),
                           0};
            particles_.emplace_back(glm::dot(place - eye_, ahead), quad);
        }
    }
    std::erase_if(flights_, [](const auto& entry) { return !entry.second.seen; });
    std::sort(particles_.begin(), particles_.end(),
              [](const auto& a, const auto& b) { return a.first > b.first; });
    for (const auto& [distance, quad] : particles_)
        quads_.push_back(quad);
}

} // namespace Engine
