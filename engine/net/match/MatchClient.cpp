/*
 * Runs a client's frame and keeps its objects in step with the server's states. BeginFrame takes
 * what has arrived, lets Watch move the others' objects along shown_, then has Follow and
 * RunOwnTicks move the own ones along tick_, and last sends inputs and calls. Until a welcome and
 * a first state are there, it just receives and flushes. objects_ and slots_ share the numbering
 * of a state's rows; unconfirmed_ holds objects spawned here that have no number yet.
 */
#include "engine/net/match/MatchClient.h"

#include "engine/content/Template.h"
#include "engine/log/Log.h"

#include <algorithm>
#include <limits>

namespace Engine {

MatchClient::MatchClient(Runner& runner, std::unique_ptr<NetworkLine> line, std::vector<uint8_t> introduction)
    : MatchPeer(runner, std::move(line)), introduction_(std::move(introduction))
{
}

void MatchClient::BeginFrame()
{
    Receive();
    if (!runner_.IsRunning())
        return;
    if (IsWelcome()) {
        seen_ = shown_;
        ForBehaviours("BeforeFrame", &SimulationBehaviour::BeforeFrame);
        for (NetworkObject* object : Standing())
            object->BeforeTicks();
        ForBehaviours("BeforeTicks", &SimulationBehaviour::BeforeTicks);
        Watch();
        if (!runner_.IsRunning()) // a call or a tick has ended the match
            return;
        const MatchState& newest = *received_.Newest();
        const int ticks = inputPace_.TicksNow();
        // A new state is compared once, and before new ticks run, so that these build on the
        // corrected result.
        if (newest.tick != followed_)
            Follow(newest);
        RunOwnTicks(ticks);
        EndTicks();
        if (++frames_ % 2 == 0)
            SendInputs();
        unsent_.SendOver(*line_, server_);
    }
    line_->Flush();
}

// What arrives

void MatchClient::Receive()
{
    LineEvent event;
    while (runner_.IsRunning() && line_->Receive(event)) {
        if (event.kind == LineEvent::Kind::Connected) {
            server_ = event.end;
            std::vector<uint8_t> message{static_cast<uint8_t>(MessageKind::Introduction)};
            message.insert(message.end(), introduction_.begin(), introduction_.end());
            line_->Send(server_, message, true);
        } else if (event.kind == LineEvent::Kind::Ended) {
            if (IsWelcome())
                RunCallsUntil(std::numeric_limits<int32_t>::max()); // the server's last words
            runner_.End(event.reason);
        } else
            Take(event);
    }
}

void MatchClient::Take(const LineEvent& event)
{
    CallReader reader(event.message);
    const auto kind = reader.Take<MessageKind>();
    if (!reader.IsSound())
        return;
    if (kind == MessageKind::State)
        TakeState(reader.Rest());
    else if (kind == MessageKind::Calls)
        TakeCalls(reader.Rest());
    else if (kind == MessageKind::Welcome && !localPlayer_) {
        localPlayer_ = reader.Take<PlayerRef>();
        runner_.Connected();
    }
}

void MatchClient::TakeCalls(std::span<const uint8_t> message)
{
    CallReader reader(message);
    while (!reader.IsAtEnd() && reader.IsSound())
        calls_.push_back(reader.Take<std::vector<uint8_t>>());
}

void MatchClient::TakeState(std::span<const uint8_t> message)
{
    CallReader reader(message);
    const auto tick = reader.Take<int32_t>();
    const auto age = reader.Take<uint8_t>();
    const auto spare = reader.Take<int8_t>();
    // The second argument is the tick that lies age before this one, 496 for tick 500 and age 4,
    // or 0 when the age is 0.
    if (!reader.IsSound() || !received_.Take(tick, age ? tick - age : 0, reader.Rest()))
        return;
    ++figures_.states;
    figures_.stateBytes += message.size();
    // A state that a newer one has overtaken still counts in the figures but tells the pace
    // nothing.
    if (received_.Newest()->tick == tick)
        inputPace_.Hear(tick, spare, tick_);
}

void MatchClient::EndAll(EndReason reason)
{
    if (server_) {
        // Before Disconnect, so that calls still unsent go ahead of the end.
        unsent_.SendOver(*line_, server_);
        line_->Disconnect(server_, reason);
    }
    MatchPeer::EndAll(reason);
    unconfirmed_.clear();
}

void MatchClient::Send(PlayerRef, const std::vector<uint8_t>& call)
{
    unsent_.Add(call);
}

void MatchClient::SendInputs()
{
    constexpr int32_t AtOnce = 6; // in three messages: hardly one is lost
    std::vector<uint8_t> message;
    CallWriter writer(message);
    writer.Put(MessageKind::Inputs);
    writer.Put(received_.Newest()->tick);
    writer.Put(received_.BeforeNewest());
    writer.Put(tick_);
    std::vector<TickInput> inputs;
    // At tick 10 these are ticks 5 to 10, at tick 3 just 1 to 3.
    for (int32_t tick = std::max(1, tick_ - AtOnce + 1); tick <= tick_; ++tick)
        inputs.push_back(InputAt(tick));
    {
        BitWriter bits(message);
        WriteInputs(bits, inputs);
    }
    line_->Send(server_, message, false);
}

int32_t MatchClient::TickOf(const NetworkObject& object) const
{
    return object.predicted_ || object.unconfirmed_ ? tick_ : shown_;
}

NetworkInput MatchClient::InputOf(PlayerRef player) const
{
    // While Correct repeats old ticks, tick_ is set back, so this gives the input of that time
    // again.
    return player == localPlayer_ ? InputAt(tick_).input : NetworkInput();
}

// Objects

std::vector<NetworkObject*> MatchClient::Standing() const
{
    std::vector<NetworkObject*> standing = Objects();
    standing.insert(standing.end(), unconfirmed_.begin(), unconfirmed_.end());
    return standing;
}

// The server may be another player's game, and that one changed.
bool MatchClient::Fits(const NetworkObject& object, const ObjectRow& row)
{
    // Keeps readers of WordsOf within the state's words; Raise and Adopt check it before an object
    // gets its slot.
    return row.page * MatchState::Page + object.wordCount_ <= MatchState::Words;
}

const uint32_t* MatchClient::WordsOf(const NetworkObject& object, const MatchState& state) const
{
    // The object must have a slot. An unconfirmed one has the number MatchState::Objects, which is
    // one past the last, so callers sort those out first.
    return state.PageWords(slots_[object.number_].page);
}

NetworkObject* MatchClient::Raise(size_t number, const ObjectRow& row, const MatchState& state)
{
    if (!runner_.IsRunning()) // the one before has ended the match
        return nullptr;
    Lower(number);
    // Noted before Make, so that an object that can't be made isn't tried again with every later
    // state of the same generation.
    slots_[number] = {row.generation, state.tick, row.page};
    const auto what = FindTemplate(row.templateHash);
    NetworkObject* object = what ? Make(*what, {}, {}) : nullptr;
    if (!object || !Fits(*object, row)) {
        Log::Error("The match has an object that this game doesn't know");
        if (object)
            object->Object().Destroy();
        return nullptr;
    }
    SetObject(number, object);
    object->Bind(*this, row, number, nullptr);
    object->predicted_ = row.owner == localPlayer_.value;
    object->spawnTick_ = state.tick;
    object->ReturnTo(state.tick, WordsOf(*object, state));
    object->BeforeTicks();
    object->Spawned();
    // Spawned can have ended the object, and then the slot is empty again.
    return objects_[number];
}

void MatchClient::Lower(size_t number)
{
    NetworkObject* const object = objects_[number];
    if (!object)
        return;
    // Emptied before End, so that code run by End no longer finds the object here.
    SetObject(number, nullptr);
    object->End();
}

void MatchClient::Despawn(NetworkObject& object)
{
    // Objects that the server has confirmed are left alone here; they go when a state no longer
    // has them.
    if (std::erase(unconfirmed_, &object))
        object.End();
}

void MatchClient::Forget(NetworkObject& object)
{
    // The slot may hold a later object by now, hence the comparison. The unconfirmed ones are
    // searched first, as their number fits no slot.
    if (!std::erase(unconfirmed_, &object) && objects_[object.number_] == &object)
        SetObject(object.number_, nullptr);
}

bool MatchClient::FindShown(const NetworkObject& object, ShownWords& shown) const
{
    if (object.predicted_ || object.unconfirmed_)
        return false;
    const MatchState* from = received_.LastUntil(shown_);
    const MatchState* to = received_.FirstAfter(shown_);
    const auto has = [&object](const MatchState* state) {
        return state && state->Row(object.number_).generation == object.generation_ &&
               state->Row(object.number_).templateHash;
    };
    if (!has(from))
        return false;
    // Without a later state of this object, the words of the earlier one serve for both, and alpha
    // stays 0.
    if (!has(to))
        to = from;
    shown = {WordsOf(object, *from), WordsOf(object, *to), 0, from->tick, to->tick};
    // Between states of ticks 100 and 104, tick 101 gives 0.25.
    if (to != from)
        shown.alpha = static_cast<float>(shown_ - from->tick) / static_cast<float>(to->tick - from->tick);
    return true;
}

} // namespace Engine
