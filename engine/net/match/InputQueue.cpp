/*
 * Carries a player's inputs to the server's ticks. WriteInputs and ReadInputs pack a row of
 * consecutive ticks as differences from the one before, and InputQueue hands out one input per
 * tick from what got through. Add lets in rising ticks alone, so TakeDue can read waiting_ from
 * the front; Take in turn expects to be called with rising ticks.
 */
#include "engine/net/match/InputQueue.h"

#include <algorithm>

namespace Engine {

namespace {

constexpr int CountBits = 3, MostAtOnce = (1 << CountBits) - 1;
constexpr int SeenBits = 10; // how many ticks behind the input

using Packed = std::array<uint32_t, 7>; // given, five words, how far behind
constexpr std::array<int, 7> Widths = {1, 32, 32, 32, 32, 32, SeenBits};

Packed Pack(const TickInput& one)
{
    const auto behind = std::clamp(one.tick - one.seen, 0, (1 << SeenBits) - 1);
    const auto& words = one.input.Raw();
    return {one.input.IsGiven(),          words[0], words[1], words[2], words[3], words[4],
            static_cast<uint32_t>(behind)};
}

bool HasPresses(const NetworkInput& input)
{
    return input.IsGiven() && input != input.WithoutPresses();
}

} // namespace

void WriteInputs(BitWriter& bits, std::span<const TickInput> inputs)
{
    inputs = inputs.last(std::min<size_t>(inputs.size(), MostAtOnce));
    bits.Write(static_cast<uint32_t>(inputs.size()), CountBits);
    Packed before{};
    for (const TickInput& one : inputs) {
        const Packed now = Pack(one);
        for (size_t i = 0; i < now.size(); ++i) {
            // An input equal to the one before costs 7 bits, one per field. The first is compared
            // with zeros, and ReadInputs has to start from the same.
            bits.Write(now[i] != before[i], 1);
            if (now[i] != before[i])
                bits.Write(now[i], Widths[i]);
        }
        before = now;
    }
}

bool ReadInputs(BitReader& bits, int32_t lastTick, std::vector<TickInput>& inputs)
{
    inputs.clear();
    const auto count = static_cast<int32_t>(bits.Read(CountBits));
    Packed now{};
    bool sound = true;
    for (int32_t i = 0; i < count; ++i) {
        for (size_t field = 0; field < now.size(); ++field)
            if (bits.Read(1))
                now[field] = bits.Read(Widths[field]);
        // Ticks are counted back from the last one: with lastTick 40 and three inputs they are 38,
        // 39 and 40.
        const int32_t tick = lastTick - (count - 1 - i);
        inputs.push_back({tick, tick - static_cast<int32_t>(now[6]),
                          NetworkInput::FromRaw({now[1], now[2], now[3], now[4], now[5]}, now[0])});
        sound = sound && inputs.back().input.IsSound();
    }
    if (bits.IsPastEnd() || !sound)
        inputs.clear();
    return !bits.IsPastEnd() && sound;
}

void InputQueue::Add(const TickInput& input, int32_t now)
{
    constexpr int32_t FarAhead = 60, TooLate = 20;
    // At now = 100, ticks 81 to 160 can get in. A refused one leaves newest_ alone, so a tick far
    // ahead can't shut out those that follow.
    if (input.tick <= newest_ || input.tick <= now - TooLate || input.tick > now + FarAhead)
        return;
    newest_ = input.tick;
    if (input.tick > now)
        waiting_.push_back(input);
    else if (HasPresses(input.input))
        late_.push_back(input);
}

TickInput InputQueue::Take(int32_t tick)
{
    const TickInput due = TakeDue(tick);
    if (late_.empty() || HasPresses(due.input))
        return due;
    TickInput caughtUp = late_.front();
    late_.pop_front();
    // The distance between the input and what was seen stays: tick 95 that saw 90, taken at 103,
    // has seen 98.
    caughtUp.seen += tick - caughtUp.tick;
    caughtUp.tick = tick;
    return caughtUp;
}

TickInput InputQueue::TakeDue(int32_t tick)
{
    constexpr int32_t GoesOn = 30;
    while (!waiting_.empty() && waiting_.front().tick <= tick) {
        last_ = waiting_.front();
        waiting_.pop_front();
    }
    if (last_.tick == tick)
        return last_;
    TickInput guess = last_;
    guess.seen += tick - last_.tick;
    guess.tick = tick;
    // After a last input of tick 50, its held part goes on through tick 80, and from 81 there is
    // none.
    guess.input = tick - last_.tick <= GoesOn ? last_.input.WithoutPresses() : NetworkInput();
    return guess;
}

} // namespace Engine
