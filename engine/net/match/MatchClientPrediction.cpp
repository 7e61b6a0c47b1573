/*
 * Runs the own objects ahead of the server and repairs them when a state disagrees. Follow matches
 * a new state's rows with objects, fails spawns that stayed unconfirmed and, if a remembered
 * result differs, has Correct go back and repeat the ticks since. RunOwnTicks then adds new ticks
 * and stores their inputs, which repeated ticks and SendInputs read again.
 */
#include "engine/content/Template.h"
#include "engine/net/match/MatchClient.h"

#include <algorithm>

// The own time.
namespace Engine {

bool MatchClient::IsOwn(const ObjectRow& row) const
{
    // Owner 0 is nobody and must not match a localPlayer_ that isn't set yet.
    return row.owner && row.owner == localPlayer_.value;
}

std::vector<NetworkObject*> MatchClient::Predicted() const
{
    std::vector<NetworkObject*> predicted = Objects();
    std::erase_if(predicted, [](const NetworkObject* object) { return !object->predicted_; });
    return predicted;
}

void MatchClient::Follow(const MatchState& state)
{
    followed_ = state.tick;
    if (tick_ < state.tick) // at the start, and after a long silence
        tick_ = state.tick;
    // Adoption comes before failing, or a spawn confirmed by this very state could be failed for
    // its age.
    RaiseOwn(state);
    FailUnconfirmed(state);
    const auto predicted = Predicted();
    if (!std::all_of(predicted.begin(), predicted.end(), [&](const NetworkObject* object) {
            return object->Remembers(state.tick, WordsOf(*object, state));
        }))
        Correct(state);
}

void MatchClient::RaiseOwn(const MatchState& state)
{
    for (size_t number = 0; number < MatchState::Objects; ++number) {
        const ObjectRow row = state.Row(number);
        const bool predicted = objects_[number] && objects_[number]->predicted_;
        if (predicted && (!row.templateHash || row.generation != slots_[number].generation)) {
            Lower(number);
            // Watch lags behind: if state 500 removed the object, showing state 470 afterwards
            // must not bring it back.
            slots_[number].since = state.tick;
        }
        if (!row.templateHash || row.generation == slots_[number].generation)
            continue;
        // A row that matches an unconfirmed object takes it over, since raising it as well would
        // leave two. Rows of others wait for Show.
        if (!Adopt(number, row, state) && IsOwn(row))
            Raise(number, row, state);
    }
}

NetworkObject* MatchClient::Adopt(size_t number, const ObjectRow& row, const MatchState& state)
{
    const auto found =
        std::find_if(unconfirmed_.begin(), unconfirmed_.end(), [&row](const NetworkObject* object) {
            return row.key && object->key_ == row.key && object->templateHash_ == row.templateHash &&
                   Fits(*object, row);
        });
    if (found == unconfirmed_.end())
        return nullptr;
    NetworkObject* object = *found;
    unconfirmed_.erase(found);
    Lower(number);
    slots_[number] = {row.generation, state.tick, row.page};
    SetObject(number, object);
    object->number_ = number;
    object->generation_ = row.generation;
    object->owner_ = {row.owner};
    object->unconfirmed_ = false;
    object->predicted_ |= IsOwn(row);
    object->Confirmed();
    return object;
}

void MatchClient::RunTick(const std::vector<NetworkObject*>& objects)
{
    // An object spawned in tick 50 runs first in 51, also when ticks are repeated.
    for (NetworkObject* object : objects)
        if (object->IsValid() && object->spawnTick_ < tick_) {
            object->RunTick();
            object->Remember(tick_);
        }
}

void MatchClient::Correct(const MatchState& state)
{
    const int32_t until = tick_;
    const auto predicted = Predicted();
    for (NetworkObject* object : predicted)
        object->ReturnTo(state.tick, WordsOf(*object, state));
    // In a loop of its own, so that the other objects are back at the state's tick too.
    for (NetworkObject* object : predicted)
        object->BeforeTicks();
    ++figures_.corrections;
    again_ = true;
    // With a state of tick 100 and tick_ at 106, ticks 101 to 106 run again and tick_ ends where
    // it was.
    for (tick_ = state.tick; tick_ < until;) {
        ++tick_;
        ++figures_.ticksAgain;
        RunTick(predicted);
    }
    again_ = false;
}

void MatchClient::RunOwnTicks(int ticks)
{
    for (; ticks > 0; --ticks) {
        // Further ahead, the inputs_ ring would overwrite entries that Correct still needs.
        if (tick_ - followed_ >= NetworkObject::Remembered - 1)
            return; // the server has been silent for a second
        ++tick_;
        ForBehaviours("BeforeTick", &SimulationBehaviour::BeforeTick);
        inputs_[static_cast<size_t>(tick_) % inputs_.size()] = {tick_, seen_, AskForInput()};
        // A copy, as objects spawned during the tick join unconfirmed_ meanwhile; they run from
        // the next tick on.
        auto objects = Predicted();
        objects.insert(objects.end(), unconfirmed_.begin(), unconfirmed_.end());
        RunTick(objects);
        for (NetworkObject* object : unconfirmed_)
            if (object->spawnTick_ == tick_) // the server's first word on it may be of this tick
                object->Remember(tick_);
        ForBehaviours("OnTick", &SimulationBehaviour::OnTick);
    }
}

NetworkObject* MatchClient::Spawn(const Template& what, Place place, PlayerRef owner, uint32_t key,
                                  const Prepare& prepare)
{
    // Without a key, Adopt could not match the server's object, and a repeated tick must not spawn
    // a second copy.
    if (!key || again_)
        return nullptr;
    NetworkObject* object = Make(what, place, prepare);
    if (!object)
        return nullptr;
    object->Bind(*this, {HashOf(what), owner.value, key}, MatchState::Objects, nullptr);
    object->unconfirmed_ = true;
    unconfirmed_.push_back(object);
    object->Spawned();
    return object->IsValid() ? object : nullptr;
}

void MatchClient::FailUnconfirmed(const MatchState& state)
{
    // An object spawned in tick 50 fails with the first state of tick 62 or later.
    constexpr int32_t Patience = 12; // the input may have reached the server a little late
    for (NetworkObject* object : std::vector(unconfirmed_))
        if (state.tick >= object->spawnTick_ + Patience && std::erase(unconfirmed_, object)) {
            object->Failed();
            object->End();
        }
}

} // namespace Engine
