#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/popups/PanelTransition.h"

#include <string>

namespace Engine {
class Label;
} // namespace Engine

namespace Tovak {

// One toast. It leaves by itself.
class NotificationUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnUpdate() override;

    void ShowNotification(const std::string& label, const std::string& content);

private:
    Engine::Ref<Engine::Label> labelText, notificationText;
    float duration = 3;
    float timer = 0;
    PanelTransition transition{*this};
};

} // namespace Tovak
