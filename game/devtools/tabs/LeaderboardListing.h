#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <string>

namespace Engine {
class Image;
class Label;
class Sprite;
} // namespace Engine

namespace Tovak {

struct LeaderboardScore;

// A row of the leaderboard tab.
class LeaderboardListing : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    // Hidden without an entry, a background or a rank.
    void Init(const LeaderboardScore* scoreData, const std::string& displayName,
              std::shared_ptr<Engine::Sprite> sprite);

private:
    Engine::Ref<Engine::Label> rankText, scoreText, nameText;
    Engine::Ref<Engine::Image> backgroundImage;
};

} // namespace Tovak
