#pragma once

#include "engine/content/Asset.h"
#include "engine/net/PlayerRef.h"
#include "engine/scene/Event.h"

namespace Tovak {

// Says when a round is over, and who won it. Each match works on a copy.
class RoundEndCondition : public Engine::Asset
{
public:
    static constexpr uint8_t NoTeam = 255;

    Engine::Event<uint8_t> OnReached; // with the winning team

    virtual void Init(const Engine::Trackable* owner, std::function<void(uint8_t)> OnReached);
    virtual void _Reset() = 0; // before each round
    virtual void Dispose() {}
    virtual void InvokeReachedEvent(uint8_t winTeam) { OnReached(winTeam); }
    virtual void OnPlayerCountUpdated(int /*playerCount*/, Engine::PlayerRef /*player*/, bool /*isNew*/) {}
    void Describe(Engine::Fields&) override {}
};

} // namespace Tovak
