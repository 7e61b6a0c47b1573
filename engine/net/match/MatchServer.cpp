#include "engine/net/match/MatchServer.h"

#include "engine/content/Template.h"
#include "engine/log/Log.h"

#include <algorithm>

namespace Engine {

MatchServer::MatchServer(Runner& runner, std::unique_ptr<NetworkLine> line, int playerCount, bool hosts)
    : MatchPeer(runner, std::move(line)), state_{0, std::vector<uint32_t>(MatchState::Words)},
      roster_(*this, *line_, state_, playerCount), rowFreedAt_(MatchState::Objects),
      pageTaken_(MatchState::Pages)
{
    if (hosts)
        localPlayer_ = roster_.TakePlace();
}

void MatchServer::BeginFrame()
{
    roster_.Receive();
    if (!runner_.IsRunning()) // a call has ended the match
        return;
    ForBehaviours("BeforeFrame", &SimulationBehaviour::BeforeFrame);
    for (NetworkObject* object : Objects())
        object->BeforeTicks();
    ForBehaviours("BeforeTicks", &SimulationBehaviour::BeforeTicks);
    RunTick();
    EndTicks();
    SendStates();
    for (const auto& link : roster_.Links())
        link->unsent.SendOver(*line_, link->end);
    line_->Flush();
}

void MatchServer::RunTick()
{
    state_.tick = ++tick_;
    ForBehaviours("BeforeTick", &SimulationBehaviour::BeforeTick);
    ownInput_ = AskForInput();
    for (const auto& link : roster_.Links())
        link->now = link->inputs.Take(tick_);
    for (NetworkObject* object : Objects())
        if (object->IsValid() && object->spawnTick_ < tick_)
            object->RunTick();
    ForBehaviours("OnTick", &SimulationBehaviour::OnTick);
}

void MatchServer::SendStates()
{
    constexpr int32_t Every = 2, WholeAgainAfter = 20;
    // Bytes in the time between two states. With them, no second takes more than 64 kbit of a phone's line.
    constexpr int LineTakes = 235, MostAhead = 600, Headers = 44;
    settled_ = tick_;
    if (tick_ % Every)
        return;
    history_.Record(state_, usedPages_);
    for (const auto& link : roster_.Links()) {
        if (!link->player)
            continue;
        link->ahead = std::max(link->ahead - LineTakes, 0);
        int32_t since = link->sent.BaseFor(tick_);
        if (!history_.Has(since)) { // a whole state is large: wait whether the last one arrives
            if (link->wholeSentAt && tick_ - link->wholeSentAt < WholeAgainAfter)
                continue;
            link->wholeSentAt = tick_;
            since = 0;
        } else if (link->ahead > MostAhead) // the next state tells him this one, too
            continue;
        std::vector<uint8_t> message;
        CallWriter writer(message);
        writer.Put(MessageKind::State);
        writer.Put(tick_);
        writer.Put(static_cast<uint8_t>(since ? tick_ - since : 0));
        writer.Put(static_cast<int8_t>(std::clamp(link->LeastSpare(), -100, 100)));
        const std::span<const uint8_t> differences = history_.Since(since);
        message.insert(message.end(), differences.begin(), differences.end());
        if (since)
            link->ahead += static_cast<int>(message.size()) + Headers;
        link->sent.Sent(tick_);
        line_->Send(link->end, message, false);
    }
}

void MatchServer::EndAll(EndReason reason)
{
    roster_.DisconnectAll(reason == EndReason::Ok ? EndReason::ServerClosed : reason);
    MatchPeer::EndAll(reason);
}

// Players

std::string MatchServer::PlayerId(PlayerRef player) const
{
    const ClientLink* link = roster_.Find(player);
    return link ? link->playerId : std::string();
}

void MatchServer::Disconnect(PlayerRef player, EndReason reason)
{
    roster_.Disconnect(player, reason);
}

NetworkInput MatchServer::InputOf(PlayerRef player) const
{
    if (player == localPlayer_)
        return ownInput_;
    const ClientLink* link = roster_.Find(player);
    return link ? link->now.input : NetworkInput();
}

int32_t MatchServer::SeenBy(PlayerRef player) const
{
    const ClientLink* link = roster_.Find(player);
    return link ? std::min(link->now.seen, tick_) : tick_;
}

bool MatchServer::CanReach(PlayerRef player) const
{
    return roster_.Find(player) != nullptr;
}

void MatchServer::Send(PlayerRef player, const std::vector<uint8_t>& call)
{
    if (ClientLink* link = roster_.Find(player))
        link->unsent.Add(call);
}

// Objects

NetworkObject* MatchServer::Spawn(const Template& what, Place place, PlayerRef owner, uint32_t key,
                                  const Prepare& prepare)
{
    NetworkObject* object = Make(what, place, prepare);
    if (!object)
        return nullptr;
    ObjectRow row{HashOf(what), owner.value, key};
    size_t number = 0;
    if (!Allot(*object, row, number)) {
        Log::Error("No place for another " + what.Name() + " in the match");
        object->Object().Destroy();
        return nullptr;
    }
    state_.SetRow(number, row);
    uint32_t* words = state_.PageWords(row.page);
    std::fill_n(words, object->wordCount_, 0);
    SetObject(number, object);
    object->Bind(*this, row, number, words);
    object->Spawned();
    return object->IsValid() ? object : nullptr;
}

bool MatchServer::Allot(const NetworkObject& object, ObjectRow& row, size_t& number)
{
    // The row that is free for longest: clients still show what stood in the others.
    number = MatchState::Objects;
    for (size_t row = 0; row < MatchState::Objects; ++row)
        if (!objects_[row] && (number == MatchState::Objects || rowFreedAt_[row] < rowFreedAt_[number]))
            number = row;
    const size_t pages = object.wordCount_ / MatchState::Page + 1;
    size_t first = MatchState::FirstPage, free = 0;
    for (size_t page = first; page < MatchState::Pages && free < pages; ++page) {
        free = pageTaken_[page] ? 0 : free + 1;
        first = page + 1 - free;
    }
    if (number == MatchState::Objects || free < pages)
        return false;
    std::fill_n(pageTaken_.begin() + static_cast<long>(first), pages, true);
    usedPages_ = std::max(usedPages_, first + pages);
    row.page = static_cast<uint16_t>(first);
    row.generation = static_cast<uint16_t>(state_.Row(number).generation + 1);
    if (!row.generation)
        row.generation = 1;
    return true;
}

void MatchServer::Free(const NetworkObject& object)
{
    ObjectRow row = state_.Row(object.number_);
    const size_t pages = object.wordCount_ / MatchState::Page + 1;
    std::fill_n(pageTaken_.begin() + row.page, pages, false);
    rowFreedAt_[object.number_] = tick_;
    SetObject(object.number_, nullptr);
    state_.SetRow(object.number_, {.generation = row.generation});
}

void MatchServer::Despawn(NetworkObject& object)
{
    if (!object.IsValid() || objects_[object.number_] != &object)
        return;
    Free(object);
    object.End();
}

void MatchServer::Forget(NetworkObject& object)
{
    if (objects_[object.number_] == &object)
        Free(object);
}

} // namespace Engine
