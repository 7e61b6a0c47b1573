#pragma once

#include "engine/scene/Component.h"
#include "game/multiplayer/search/RankEntryData.h"

#include <memory>
#include <vector>

namespace Engine {
class Image;
class Label;
class Sprite;
} // namespace Engine

namespace Tovak {

// A row of a leaderboard.
class RankingItemUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(const RankEntryData& rankEntryData);
    void Enable(bool state) { Object().SetActive(state); }

private:
    struct BackgroundPair
    {
        RankName rankName = {};
        std::shared_ptr<Engine::Sprite> sprite;
        void Describe(Engine::Fields& fields);
    };

    Engine::Ref<Engine::Image> bgImage;
    Engine::Ref<Engine::Label> positionText, usernameText, rankText;
    std::shared_ptr<Engine::Sprite> currentPlayerBgSprite;
    std::vector<BackgroundPair> backgroundPairs;
};

} // namespace Tovak
