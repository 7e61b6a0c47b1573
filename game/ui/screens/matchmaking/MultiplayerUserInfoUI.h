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

// The card of one player in the room of a match.
class MultiplayerUserInfoUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(const std::string& username, int rank, bool self, bool ally);
    void InitModeSprite(std::shared_ptr<Engine::Sprite> teamSprite);
    void Enable(bool state) { Object().SetActive(state); }
    void Dispose() { Object().Destroy(); }

private:
    Engine::Ref<Engine::Image> teamImage;
    Engine::Ref<Engine::Label> usernameText, rankText;
    std::shared_ptr<Engine::Sprite> selfSprite, allySprite, enemySprite;
};

} // namespace Tovak
