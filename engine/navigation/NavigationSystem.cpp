#include "engine/navigation/NavigationSystem.h"

#include "engine/math/Flat.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/scene/World.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr Vec3 SeatReach{0.5f, 1.5f, 0.5f}; // how far off the mesh an object may stand to be on it

} // namespace

void NavigationSystem::BeginFrame()
{
    if (agents_.empty())
        return;
    mesh_.Rebuild();
    const float seconds = World::Get().GetTime().Delta();
    for (NavAgent* agent : agents_) {
        FollowObject(*agent);
        if (agent->pending_ && agent->polygon_)
            FindPath(*agent);
    }
    if (seconds <= 0)
        return;
    FindDiscs();
    uint64_t turn = World::Get().GetTime().FrameNumber();
    for (NavAgent* agent : agents_) {
        ++turn;
        if (!agent->polygon_ || agent->link_)
            continue;
        const Vec3 before = agent->position_;
        Steer(*agent, seconds, turn % 2 == 0);
        if (agent->velocity_ != Vec3(0))
            Walk(*agent, seconds);
        LookAgainWhenHeld(*agent, before, seconds);
    }
}

// Whoever was pushed aside may have a wall before its next corner: the way from there is another one.
void NavigationSystem::LookAgainWhenHeld(NavAgent& agent, Vec3 before, float seconds)
{
    constexpr float Patience = 0.5f; // seconds
    const bool isHeld = !agent.stopped_ && agent.HasPath() &&
                        Distance(agent.position_, before) < 0.05f * agent.speed_ * seconds &&
                        Distance(agent.position_, agent.path_.corners.back()) > agent.radius_;
    agent.held_ = isHeld ? agent.held_ + seconds : 0;
    if (agent.held_ < Patience)
        return;
    agent.held_ = 0;
    agent.pending_ = true;
}

void NavigationSystem::Add(NavAgent& agent)
{
    // Its place is looked up when somebody asks: while a scene is being switched on, the mesh would
    // be built once for each agent.
    agents_.push_back(&agent);
    agent.meshVersion_ = 0;
}

void NavigationSystem::Remove(NavAgent& agent)
{
    std::erase(agents_, &agent);
}

void NavigationSystem::Add(NavObstacle& obstacle)
{
    obstacles_.push_back(&obstacle);
    if (obstacle.IsCarving())
        mesh_.Add(obstacle);
}

void NavigationSystem::Remove(NavObstacle& obstacle)
{
    std::erase(obstacles_, &obstacle);
    mesh_.Remove(obstacle);
}

bool NavigationSystem::IsOnMesh(NavAgent& agent)
{
    if (agent.meshVersion_ == 0)
        Seat(agent, agent.GetTransform().Position());
    else if (agent.GetTransform().Position() != agent.written_) // placed since its last step
        FollowObject(agent);
    return agent.polygon_ != 0;
}

bool NavigationSystem::Warp(NavAgent& agent, Vec3 position)
{
    if (!Seat(agent, position))
        return false;
    agent.ResetPath();
    agent.velocity_ = agent.desired_ = Vec3(0);
    Transform& transform = agent.GetTransform();
    if (agent.updatesPosition_)
        transform.SetPosition(agent.position_ + Vec3(0, agent.baseOffset_, 0));
    agent.written_ = transform.Position();
    return true;
}

// Finds the place on the mesh of an object that stands there, and leaves the object alone.
bool NavigationSystem::Seat(NavAgent& agent, Vec3 position)
{
    agent.written_ = agent.GetTransform().Position();
    const Vec3 below = position - Vec3(0, agent.baseOffset_, 0);
    Vec3 nearest;
    agent.polygon_ = mesh_.FindNearest(below, SeatReach, Navigation::AllAreas, nearest);
    agent.meshVersion_ = mesh_.Version();
    if (agent.polygon_)
        agent.position_ = nearest;
    return agent.polygon_ != 0;
}

void NavigationSystem::FollowObject(NavAgent& agent)
{
    const Vec3 stands = agent.GetTransform().Position();
    const bool isChanged = agent.meshVersion_ != mesh_.Version();
    if (stands == agent.written_ && !isChanged)
        return;
    const bool wasOnMesh = agent.polygon_ != 0;
    if (isChanged && agent.HasPath())
        agent.pending_ = agent.stale_ = true;
    if (stands == agent.written_ && wasOnMesh && mesh_.HasPolygon(agent.polygon_)) {
        agent.meshVersion_ = mesh_.Version();
        return;
    }
    // Somebody placed it: it goes on to its destination from there.
    if (Seat(agent, stands) && agent.HasPath())
        agent.pending_ = true;
    if (!agent.polygon_)
        agent.velocity_ = agent.desired_ = Vec3(0);
}

void NavigationSystem::FindPath(NavAgent& agent)
{
    agent.pending_ = agent.stale_ = false;
    mesh_.FindPath(agent.polygon_, agent.position_, agent.destination_, Navigation::AllAreas, agent.path_);
    agent.corner_ = 1;
    agent.link_.reset();
    WaitsAtLink(agent, 0);
}

bool NavigationSystem::WaitsAtLink(NavAgent& agent, size_t corner)
{
    const auto& [status, corners, links] = agent.path_;
    if (std::find(links.begin(), links.end(), corner) == links.end())
        return false;
    agent.link_ = {corners[corner], corners[corner + 1]};
    agent.velocity_ = agent.desired_ = Vec3(0);
    return true;
}

void NavigationSystem::FindDiscs()
{
    discs_.clear();
    for (const NavAgent* agent : agents_)
        if (agent->polygon_)
            discs_.push_back({agent->position_, agent->velocity_, agent->radius_, false, &agent->Object()});
    for (const NavObstacle* obstacle : obstacles_)
        if (!obstacle->IsCarving()) {
            const Shape shape = obstacle->GetShape();
            discs_.push_back({shape.center - Vec3(0, shape.half.y, 0), Vec3(0),
                              std::max(shape.half.x, shape.half.z), true, &obstacle->Object()});
        }
}

// On the way, looking at the others every second frame is enough.
void NavigationSystem::Steer(NavAgent& agent, float seconds, bool looksAround)
{
    const Vec3 before = std::exchange(agent.desired_, Vec3(0));
    if (!agent.stopped_ && agent.HasPath()) {
        const auto& corners = agent.path_.corners;
        Vec3 way = corners[agent.corner_] - agent.position_;
        const bool isLast = agent.corner_ + 1 == corners.size();
        // A corner is done with as soon as the next one is in sight: others may be standing in it.
        if (!isLast && Length(way) < 2 &&
            mesh_.IsFree(agent.polygon_, agent.position_, corners[agent.corner_ + 1]))
            way = corners[++agent.corner_] - agent.position_;
        const float left = isLast ? Length(way) : agent.RemainingDistance();
        // As fast as it can still stop in time.
        const float speed = std::min(agent.speed_, std::sqrt(2 * agent.acceleration_ * left));
        const bool keepsOn = !looksAround && before != Vec3(0) && left > 1;
        agent.desired_ = keepsOn ? before : AroundOthers(agent, Normalized(Flat(way)) * speed);
    }
    const float most = agent.acceleration_ * seconds;
    const Vec3 direction = Normalized(agent.desired_);
    if (direction == Vec3(0)) {
        agent.velocity_ = MoveTowards(agent.velocity_, Vec3(0), most);
        return;
    }
    // What carries it past its way is shed quicker, or it would circle around a corner for ever.
    const Vec3 along = direction * glm::dot(agent.velocity_, direction);
    const Vec3 across = agent.velocity_ - along;
    agent.velocity_ = MoveTowards(along, agent.desired_, most) +
                      MoveTowards(across, Vec3(0), std::max(most, 6 * Length(across) * seconds));
}

// Turns a wanted velocity aside from whom it would meet within a second, and stops it at whom it touches.
Vec3 NavigationSystem::AroundOthers(const NavAgent& agent, Vec3 wanted)
{
    const float speed = Length(wanted);
    if (speed < 1e-3f)
        return wanted;
    const Vec3 direction = wanted / speed;
    const Vec3 destination = agent.path_.corners.back();
    const Vec3 right(direction.z, 0, -direction.x);
    const bool isAlmostThere = Distance(destination, agent.position_) < agent.radius_;
    Vec3 turned = wanted;
    // First who is ahead and near at all, without a branch for each: this is most of a crowd's work.
    near_.resize(discs_.size());
    size_t count = 0;
    for (const Disc& other : discs_) {
        const float x = other.position.x - agent.position_.x, z = other.position.z - agent.position_.z;
        const float most = agent.radius_ + other.radius + speed;
        near_[count] = &other;
        count +=
            static_cast<size_t>((x * x + z * z <= most * most) & (x * direction.x + z * direction.z > 0));
    }
    for (size_t i = 0; i < count; ++i) {
        const Disc& other = *near_[i];
        const Vec3 to(other.position.x - agent.position_.x, 0, other.position.z - agent.position_.z);
        if (std::abs(other.position.y - agent.position_.y) > 2 || other.object == &agent.Object())
            continue;
        const float reach = agent.radius_ + other.radius, distance = Length(to);
        const float aside = glm::dot(to, right) + glm::dot(other.velocity, right) * distance / speed;
        const float miss = reach - std::abs(aside);
        if (miss <= 0)
            continue;
        const float beside = Length(Flat(destination - other.position));
        if (other.isObstacle && beside < reach) { // it goes up to the obstacle and waits there
            const float fastest = std::sqrt(2 * agent.acceleration_ * std::max(distance - reach, 0.0f));
            turned = Normalized(turned) * std::min(Length(turned), fastest);
            continue;
        }
        // The last steps are not disturbed by neighbours, nor by who stands idle on the destination.
        if (!other.isObstacle && (isAlmostThere || (other.velocity == Vec3(0) && beside < 0.5f * reach)))
            continue;
        const float near = 1 - std::clamp((distance - reach) / speed, 0.0f, 1.0f);
        turned -= right * ((aside >= 0 ? 1.0f : -1.0f) * speed * near * miss / reach);
        if (distance < reach) {
            const Vec3 towards = distance > 1e-4f ? to / distance : direction;
            turned -= towards * std::max(glm::dot(turned, towards), 0.0f);
        }
    }
    const float length = Length(turned);
    return length > speed ? turned * (speed / length) : turned;
}

void NavigationSystem::Walk(NavAgent& agent, float seconds)
{
    const bool follows = !agent.stopped_ && agent.HasPath();
    float step = Length(agent.velocity_) * seconds;
    const Vec3 heading = agent.velocity_;
    while (follows) { // corners within this step
        const Vec3 corner = agent.path_.corners[agent.corner_];
        const float left = Length(Flat(corner - agent.position_));
        const bool isLast = agent.corner_ + 1 == agent.path_.corners.size();
        if (left > std::max(step, isLast ? 0.01f : 0.1f))
            break;
        if (isLast || WaitsAtLink(agent, agent.corner_)) {
            agent.position_ = mesh_.Move(agent.polygon_, agent.position_, corner, Navigation::AllAreas);
            agent.velocity_ = agent.desired_ = Vec3(0);
            Write(agent, heading, seconds);
            return;
        }
        ++agent.corner_;
        step = std::max(step - left, 0.0f);
    }
    agent.position_ = mesh_.Move(agent.polygon_, agent.position_, agent.position_ + agent.velocity_ * seconds,
                                 Navigation::AllAreas);
    Write(agent, heading, seconds);
}

void NavigationSystem::Write(NavAgent& agent, Vec3 heading, float seconds)
{
    Transform& transform = agent.GetTransform();
    if (agent.updatesRotation_ && Length(heading) > 0.05f)
        transform.SetRotation(
            RotateTowards(transform.Rotation(), LookRotation(Flat(heading)), agent.angularSpeed_ * seconds));
    if (agent.updatesPosition_)
        transform.SetPosition(agent.position_ + Vec3(0, agent.baseOffset_, 0));
    agent.written_ = transform.Position();
}

} // namespace Engine
