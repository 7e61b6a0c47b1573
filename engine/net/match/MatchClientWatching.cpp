/*
 * Moves the others' objects along shown_, behind the newest state. Watch runs the calls that are
 * due, then simulates these objects tick by tick and, where a state of that tick exists, lets Show
 * set them to it. Show also raises and lowers objects, after telling who left and before telling
 * who came.
 */
#include "engine/net/match/MatchClient.h"

#include <algorithm>
#include <utility>

// The others' time.
namespace Engine {

void MatchClient::Watch()
{
    if (!lastShown_) {
        shown_ = received_.Newest()->tick;
        Show(*received_.Newest());
    }
    RunCallsUntil(lastShown_);
    int ticks = watchPace_.TicksNow(received_.Newest()->tick - shown_);
    for (; ticks > 0; --ticks) {
        ++shown_;
        // Code that the objects run finds their own time in tick_. It is put back afterwards, as
        // the own ticks go on from it.
        const int32_t ownTick = std::exchange(tick_, shown_);
        for (NetworkObject* object : Objects())
            if (object->IsValid() && !object->predicted_ && object->spawnTick_ < shown_)
                object->RunTick();
        tick_ = ownTick;
        if (const MatchState* state = received_.Find(shown_))
            Show(*state);
        if (ticks > 1)
            TellChanges(); // a frame that catches up leaves out no change
    }
}

// A call waits until what its sender knew is shown here.
void MatchClient::RunCallsUntil(int32_t tick)
{
    // The first call that isn't due holds back those behind it, so they run in the order they
    // came.
    while (!calls_.empty() && CallReader(calls_.front()).Take<int32_t>() <= tick) {
        const std::vector<uint8_t> call = std::move(calls_.front());
        calls_.erase(calls_.begin());
        TakeCall(call, {});
    }
}

void MatchClient::Show(const MatchState& state)
{
    lastShown_ = state.tick;
    TellWhoLeft(state);
    for (size_t number = 0; number < MatchState::Objects; ++number) {
        const ObjectRow row = state.Row(number);
        Slot& slot = slots_[number];
        if (state.tick < slot.since || (row.templateHash && IsOwn(row)))
            continue;
        NetworkObject* object = objects_[number];
        if (object && object->predicted_)
            continue;
        if (!row.templateHash) {
            Lower(number);
            slot = {};
        } else if (slot.generation != row.generation)
            Raise(number, row, state);
        else if (object)
            object->ReturnTo(state.tick, WordsOf(*object, state));
    }
    TellWhoCame(state);
}

// Of who leaves while his things still stand here.
void MatchClient::TellWhoLeft(const MatchState& state)
{
    players_ = state.Players();
    // An odd count means that the place is taken. From 3 to 5 one player left and another came:
    // the count becomes 4 here, and TellWhoCame then finds 5.
    for (uint32_t place = 0; place < MatchState::Places && runner_.IsRunning(); ++place)
        if (comings_[place] % 2 && comings_[place] != state.Comings(place)) {
            ++comings_[place]; // if somebody has the place now, it is another one
            runner_.PlayerLeft(PlayerRef{place + 1});
        }
}

void MatchClient::TellWhoCame(const MatchState& state)
{
    // From 2 to 4 somebody came and went between two shown states, and nothing is told.
    for (uint32_t place = 0; place < MatchState::Places && runner_.IsRunning(); ++place)
        if (std::exchange(comings_[place], state.Comings(place)) != state.Comings(place) &&
            state.Comings(place) % 2)
            runner_.PlayerJoined(PlayerRef{place + 1});
}

} // namespace Engine
