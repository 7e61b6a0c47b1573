#pragma once

#include "engine/content/Asset.h"
#include "engine/net/PlayerRef.h"
#include "engine/scene/Event.h"

namespace Tovak {

class IMatchScreens;
struct PlayerResultData;

// Says when a match is over for a player, and which place he has. Each match works on copies; every peer
// has them, for its screen, but only the server acts on what they report.
class EndGameCondition : public Engine::Asset
{
public:
    using PlayerHandler = std::function<void(Engine::PlayerRef, EndGameCondition&)>;

    bool HasBeenReached = false;
    bool showUI = false; // its points, if it counts any
    Engine::Event<Engine::PlayerRef, EndGameCondition&> OnPlayerEndGameConditionReached;

    // May report players at once.
    virtual void Init(const Engine::Trackable* owner, PlayerHandler OnHasBeenReached);
    virtual bool IsReached() const = 0;
    virtual void Dispose() {}
    // Edits the result that the conditions before this one have made.
    virtual PlayerResultData GetPlayerResultData(PlayerResultData& data) = 0;
    virtual void OnPlayerCountUpdated(int /*playerCount*/, Engine::PlayerRef /*player*/, bool /*isNew*/) {}

    void InvokePlayerEndConditionReached(Engine::PlayerRef player);
    void Describe(Engine::Fields&) override {}

protected:
    void ReportEverybody();         // who is still in the session
    IMatchScreens* Screens() const; // to show points on; none where they aren't shown
};

} // namespace Tovak
