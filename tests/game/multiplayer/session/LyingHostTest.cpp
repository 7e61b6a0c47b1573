#include "tests/engine/net/LyingServer.h"
#include "tests/engine/net/Mutation.h"
#include "tests/game/multiplayer/session/PlayedMatch.h"

#include <gtest/gtest.h>

#include <deque>

namespace Tovak {

namespace {

using namespace Engine;
using Test::PlayedMatch;

// Makes some words of the objects' properties wrong, each for a while.
class WrongWords
{
public:
    explicit WrongWords(uint64_t seed) : chance_(seed) {}
    void operator()(MatchState& state)
    {
        constexpr int First = MatchState::FirstPage * MatchState::Page;
        constexpr size_t AtOnce = 60;
        int end = static_cast<int>(state.words.size());
        while (end > First && !state.words[static_cast<size_t>(end) - 1])
            --end;
        for (int i = 0; i < 3; ++i)
            wrong_.emplace_back(chance_.Int(First, end), Word());
        while (wrong_.size() > AtOnce)
            wrong_.pop_front();
        for (const auto& [at, word] : wrong_)
            state.words[at] = word;
    }

private:
    uint32_t Word()
    {
        constexpr std::array<uint32_t, 5> Traps{0xFFFFFFFF, 0x7FC00000 /* no number */, 0x7FFFFFFF,
                                                0x80000000, 5};
        const auto which = static_cast<size_t>(chance_.Int(0, 8));
        return which < Traps.size() ? Traps[which] : chance_.Bits();
    }

    Random chance_;
    std::deque<std::pair<size_t, uint32_t>> wrong_;
};

TEST(LyingHostTest, GuestsPlayOn)
{
    constexpr int Guests = 3;
    for (const char* mode : {"FREE_FOR_ALL", "THREE_V_THREE", "SURVIVAL", "ONE_V_ONE"}) {
        SCOPED_TRACE(mode);
        PlayedMatch match(Guests, mode, 20);
        match.Add({.mode = StartMode::Server, .playerCount = Guests, .noAuth = true},
                  std::make_unique<TestLine>(match.Network()));
        std::vector<LyingServer*> lines;
        for (uint64_t i = 0; i < Guests; ++i) {
            auto line = std::make_unique<LyingServer>(match.Network(), *match.Server().line,
                                                      WrongWords(Seed() * Guests + i));
            lines.push_back(line.get());
            match.Add({.noAuth = true}, std::move(line)).fights = true;
        }
        ASSERT_TRUE(match.UntilAll(MultiplayerStateType::IN_GAME, 30));
        match.Until([] { return false; }, 5); // the countdown
        for (LyingServer* line : lines)
            line->lies = true;
        match.Until([] { return false; }, 10);
        for (const PlayedMatch::Peer* guest : match.Players())
            EXPECT_TRUE(guest->told.empty()); // of any failure
    }
}

TEST(LyingHostTest, AResultIsWonOrLost)
{
    std::vector<uint8_t> message;
    CallWriter(message).Put(MatchResult());
    EXPECT_TRUE(CallReader(message).TakeAll<MatchResult>());
    message[offsetof(PlayerResultData, isWin)] = 7;
    EXPECT_FALSE(CallReader(message).TakeAll<MatchResult>());
}

} // namespace

} // namespace Tovak
