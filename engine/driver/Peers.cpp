/*
 * Keeps several worlds in one process and decides which of them the driver's commands reach.
 * SwitchTo makes a world when its name is new and enters it through inside_, after which
 * World::Get() means that game. Frame ignores this choice and moves all worlds on. The words find
 * the one Peers object through `current`, which is set only while it lives.
 */
#include "engine/driver/Peers.h"

#include "engine/driver/Driver.h"
#include "engine/net/Runner.h"
#include "engine/net/line/LineConditions.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

Peers* current = nullptr;

} // namespace

// Stands outside the unnamed namespace because the header names it as a friend; that lets the
// words reach the private Find and SwitchTo.
struct PeerWords
{
    static Peers& Now()
    {
        if (!current)
            throw std::runtime_error("this program plays one game only");
        return *current;
    }
    static World& Named(const std::string& name)
    {
        const Peers::Peer* peer = Now().Find(name);
        if (!peer)
            throw std::runtime_error("there is no peer " + name);
        return *peer->world;
    }
    static std::string Switch(const Driver::Arguments& arguments)
    {
        Now().SwitchTo(arguments.at(0));
        return "ok";
    }
    static std::string SetLine(const Driver::Arguments& arguments)
    {
        const float milliseconds = std::stof(arguments.at(0));
        const float loss = arguments.size() > 1 ? std::stof(arguments[1]) : 0;
        // Applies to the game entered last. The delay is 60 for each second: 100 ms gives 6.
        World::Get().System<LineConditions>().Set(
            {.delay = static_cast<int>(std::lround(milliseconds * 0.06f)), .loss = loss});
        return "ok";
    }
    // Reaches the named game without switching to it, and refuses an unknown name where peer would
    // start a new game.
    static std::string Cut(const Driver::Arguments& arguments)
    {
        Named(arguments.at(0)).System<LineConditions>().Cut();
        return "ok";
    }
};

namespace {

const DriverWord peer("peer NAME", "the next commands go to that game, which starts when it is first named",
                      PeerWords::Switch);
const DriverWord line("line DELAY LOSS",
                      "the game's way to its match: milliseconds each way, and how much of 1 is lost",
                      PeerWords::SetLine);
const DriverWord cut("cut NAME", "breaks that game's way to its match, until it is given another line",
                     PeerWords::Cut);

const DriverWord players("players", "how many play in this game's match", [](const auto&) {
    const Runner* runner = World::Get().Find<Runner>();
    return std::to_string(runner ? runner->PlayerCount() : 0);
});

} // namespace

Peers::Peers(std::function<void(const std::string&)> open) : open_(std::move(open))
{
    peers_.push_back(std::make_unique<Peer>(Peer{"first", nullptr, &World::Get()}));
    World::Get().System<LineConditions>().isSimulated = true;
    current = this;
}

Peers::~Peers()
{
    // Cleared first, so that Frame falls back to the single world. The current game is left before
    // its world goes, and the newest worlds go first.
    current = nullptr;
    inside_.reset();
    while (!peers_.empty())
        peers_.pop_back();
}

Peers::Peer* Peers::Find(const std::string& name)
{
    const auto found = std::find_if(peers_.begin(), peers_.end(),
                                    [&name](const auto& known) { return known->name == name; });
    return found == peers_.end() ? nullptr : found->get();
}

void Peers::SwitchTo(const std::string& name)
{
    Peer* wanted = Find(name);
    const bool isNew = !wanted;
    if (isNew) {
        auto world = std::make_unique<World>();
        // Taken before the pointer is moved into the peer. Each Peer has its own allocation, so
        // its address holds while the list grows.
        World* const made = world.get();
        wanted = peers_.emplace_back(std::make_unique<Peer>(Peer{name, std::move(world), made})).get();
    }
    inside_.reset(); // before the next one, which would return to it
    inside_ = std::make_unique<World::Inside>(*wanted->world);
    if (isNew) {
        World::Get().System<LineConditions>().isSimulated = true;
        // Called last, since it starts the game in whatever world is current.
        open_(name);
    }
}

void Peers::Frame()
{
    if (!current)
        return World::Get().Frame();
    for (const auto& peer : current->peers_)
        if (!peer->world->IsQuitting())
            peer->world->Frame();
}

} // namespace Engine
