#pragma once

#include "engine/text/Localization.h"
#include "engine/ui/ThemeColor.h"
#include "game/campaign/Difficulty.h"
#include "game/ui/framework/navigator/ClosableScreen.h"
#include "game/ui/screens/map/IMapUIService.h"

namespace Engine {
class Image;
class Label;
class Rect;
class ScrollView;
} // namespace Engine

namespace Tovak {

class Carousel;
class LevelInfoUI;
class MapPoint;

// The screen on which a campaign level is chosen.
class MapsUIController : public ClosableScreen
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void Init(std::function<void(std::shared_ptr<MapInfo>)> OnMapPointSelected);

    void BeforeFeedbacks(bool isIn) override;

    std::string GetLocalizedDifficultyString(Difficulty difficulty) const;
    void FocusDizHead();

private:
    void OnDifficultySelected(int index, Engine::Label* title, Engine::Label* warning);
    void UpdatePoints();
    void PlaceMarker();
    void MoveMarkerTo(const Engine::Rect& place, bool isShown);
    void OnMapPointSelected(int levelIndex);
    Engine::Routine StartLevel(int levelIndex);
    const Engine::LocalizedText& NameOf(Difficulty difficulty) const;
    const MapPoint& PointOf(int levelIndex) const;

    std::vector<Engine::Ref<MapPoint>> mapPoints; // one for each level of a difficulty
    Engine::Ref<Engine::Image> dizRect;           // shows where the hero stands
    Engine::Ref<Engine::Rect> levelZeroRect;
    Engine::Ref<LevelInfoUI> mapInfoUI;
    Engine::Ref<Carousel> difficultyCarousel;
    std::vector<Engine::LocalizedText> localizedDifficultyStrings;
    // The sea at each difficulty's time of day.
    std::vector<Engine::Ref<Engine::SceneObject>> daylights;
    Engine::LocalizedText needToFinishNormalLocalizedString, needToFinishHeroicLocalizedString;
    Engine::ThemeColor difficultyAvailableColor, difficultyUnavailableColor;
    Engine::Ref<Engine::ScrollView> scrollRect;

    std::function<void(std::shared_ptr<MapInfo>)> OnMapStart;
    Difficulty selectedDifficulty = Difficulty::NORMAL;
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
