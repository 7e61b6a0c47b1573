#include "engine/net/match/MatchPeer.h"

#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/net/RemoteCall.h"
#include "engine/net/RunnerCall.h"
#include "engine/text/TextHash.h"

namespace Engine {

MatchPeer::MatchPeer(Runner& runner, std::unique_ptr<NetworkLine> line)
    : runner_(runner), line_(std::move(line)), objects_(MatchState::Objects)
{
}

void MatchPeer::Render()
{
    for (NetworkObject* object : Standing())
        object->Render();
}

void MatchPeer::EndAll(EndReason)
{
    for (NetworkObject* object : Standing())
        object->End();
    std::fill(objects_.begin(), objects_.end(), nullptr);
    standing_.clear();
    line_->Flush();
}

uint32_t MatchPeer::HashOf(const Template& what)
{
    return TextHash(what.Name());
}

std::shared_ptr<const Template> MatchPeer::FindTemplate(uint32_t hash)
{
    if (auto known = templates_[hash].lock())
        return known;
    for (const auto& what : Content::All<Template>())
        if (HashOf(*what) == hash) {
            templates_[hash] = what;
            return what;
        }
    return nullptr;
}

NetworkObject* MatchPeer::Make(const Template& what, const Place& place, const Prepare& prepare)
{
    NetworkObject* made = nullptr;
    what.Instantiate(nullptr, [&](SceneObject& root) {
        root.Persist(); // maps come and go below a match
        root.SetPose(place.position, glm::dot(place.rotation, place.rotation) ? place.rotation : NoRotation);
        made = root.Find<NetworkObject>();
        if (!made)
            return root.Destroy(); // before it comes to life
        made->Gather();
        if (prepare)
            prepare(root);
    });
    if (!made)
        Log::Error("The template " + what.Name() + " has no NetworkObject and can't be spawned in a match");
    return made && !made->Object().IsDestroyed() ? made : nullptr;
}

void MatchPeer::SetObject(size_t row, NetworkObject* object)
{
    objects_[row] = object;
    standing_.clear();
    std::ranges::copy_if(objects_, std::back_inserter(standing_), std::identity());
}

void MatchPeer::EndTicks()
{
    TellChanges();
    for (NetworkObject* object : Standing())
        object->AfterTicks();
}

// A callback may change further properties, on the same or on other objects.
void MatchPeer::TellChanges()
{
    constexpr int Rounds = 4;
    for (int round = 0; round < Rounds; ++round) {
        bool changed = false;
        for (NetworkObject* object : Standing())
            if (object->IsValid())
                changed |= object->TellChanges();
        if (!changed)
            return;
    }
}

NetworkInput MatchPeer::AskForInput()
{
    NetworkInput input;
    if (localPlayer_ && runner_.IsRunning())
        runner_.InputWanted(input);
    return input;
}

namespace {

enum class CallKind : uint8_t
{
    Runner,
    Object
};

std::vector<uint8_t> BeginCallOf(int32_t tick, CallKind kind)
{
    std::vector<uint8_t> call;
    CallWriter writer(call);
    writer.Put(tick);
    writer.Put(kind);
    return call;
}

} // namespace

std::vector<uint8_t> MatchPeer::BeginCall(uint32_t runnerCall) const
{
    std::vector<uint8_t> call = BeginCallOf(TickForCalls(), CallKind::Runner);
    CallWriter(call).Put(runnerCall);
    return call;
}

std::vector<uint8_t> MatchPeer::BeginCall(const NetworkObject& object, size_t behaviour, uint8_t which) const
{
    std::vector<uint8_t> call = BeginCallOf(TickForCalls(), CallKind::Object);
    CallWriter writer(call);
    writer.Put(static_cast<uint8_t>(object.number_));
    writer.Put(object.generation_);
    writer.Put(static_cast<uint8_t>(behaviour));
    writer.Put(which);
    return call;
}

bool MatchPeer::TakeCall(std::span<const uint8_t> call, PlayerRef sender)
{
    bool sound = true; // also when the call throws
    runner_.RunAs(sender, [&] { sound = RunCall(call, sender); });
    return sound;
}

bool MatchPeer::RunCall(std::span<const uint8_t> call, PlayerRef sender)
{
    CallReader reader(call);
    reader.Take<int32_t>(); // its tick, for which a client has waited
    if (reader.Take<CallKind>() == CallKind::Runner) {
        const RunnerCallBase* known = RunnerCallBase::Find(reader.Take<uint32_t>());
        return known && (!IsServer() || known->allowed_ != Caller::StateAuthority) &&
               known->Receive(runner_, reader);
    }
    const auto number = reader.Take<uint8_t>();
    const auto generation = reader.Take<uint16_t>();
    const auto behaviour = reader.Take<uint8_t>(), which = reader.Take<uint8_t>();
    if (!reader.IsSound())
        return false;
    NetworkObject* object = objects_[number];
    if (!object || object->generation_ != generation)
        return true; // it has gone meanwhile
    return object->TakeCall(behaviour, which, reader, sender);
}

void LogBehaviourFailure(const Component& component, const char* what)
{
    Log::Failure(component.Object().Path() + ", " + component.Type().name + ", " + what,
                 std::current_exception());
}

} // namespace Engine
