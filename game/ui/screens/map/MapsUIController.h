#pragma once

#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/map/IMapUIService.h"

namespace Tovak {

class ButtonWithFeedbacks;

// The screen on which a campaign level is chosen.
class MapsUIController : public UIScreenController
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void Init(std::function<void(std::shared_ptr<MapInfo>)> OnMapPointSelected);

private:
    Engine::Ref<ButtonWithFeedbacks> closeButton, startButton;
    std::function<void(std::shared_ptr<MapInfo>)> OnMapStart;
};

// The map screen behind its service.
class MapUIService : public IMapUIService
{
public:
    explicit MapUIService(MapsUIController& controller) : controller(controller) {}
    IUIScreenController& GetController() override { return *controller; }
    void Init(std::function<void(std::shared_ptr<MapInfo>)> OnMapPointSelected) override
    {
        controller->Init(std::move(OnMapPointSelected));
    }

private:
    Engine::Ref<MapsUIController> controller;
};

} // namespace Tovak
