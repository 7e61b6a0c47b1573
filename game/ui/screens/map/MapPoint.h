#pragma once

#include "engine/scene/Component.h"
#include "game/campaign/Difficulty.h"

#include <functional>

namespace Engine {
class Image;
class Rect;
class Sprite;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;

// One level's place on the map. It stands for that level in whatever difficulty the map shows.
class MapPoint : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;

    // OnSelected gets the level's index over all difficulties.
    void Init(std::function<void(int)> OnSelected, std::function<void()> OnCheatUnlock, int index);
    void UpdateStatus(Difficulty difficulty);
    const Engine::Rect& GetRect() const;

private:
    int LevelIndex() const;
    void CheatUnlock();

    std::shared_ptr<Engine::Sprite> completed, nextAvailable, locked;
    Engine::Ref<Engine::SceneObject> cheatsParent;
    Engine::Ref<ButtonWithFeedbacks> unlockButton;
    Engine::Ref<Engine::Image> image;

    std::function<void(int)> OnSelected;
    std::function<void()> OnCheatUnlock;
    int index = 0;
    Difficulty currentDifficulty = Difficulty::NORMAL;
};

} // namespace Tovak
