#include "game/ui/screens/map/MapsUIController.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/LevelData.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/carousel/Carousel.h"
#include "game/ui/screens/map/LevelInfoUI.h"
#include "game/ui/screens/map/MapPoint.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<MapsUIController> registration("MapsUIController");

constexpr float StartDelay = 0.5f, Walk = 0.5f; // seconds before the marker goes, and on its way

IMapsManagerService& Maps()
{
    return Service<IMapsManagerService>();
}

// The last level of a difficulty has just been won: the next difficulty opens.
int DifficultyToShow()
{
    const int difficulty = static_cast<int>(Maps().SelectedLevelDifficulty());
    const int selected = Maps().SelectedLevelIndex();
    const int count = Maps().LevelsCountPerDifficulty();
    const bool isFinished = difficulty <= static_cast<int>(Difficulty::HEROIC) && selected != 0 &&
                            selected % count == count - 1 && Maps().LastUnlockedLevelIndex() == selected + 1;
    return difficulty + (isFinished ? 1 : 0);
}

} // namespace

void MapsUIController::Describe(Fields& f)
{
    ClosableScreen::Describe(f);
    f("mapPoints", mapPoints)("dizRect", dizRect)("levelZeroRect", levelZeroRect);
    f("mapInfoUI", mapInfoUI)("difficultyCarousel", difficultyCarousel)("scrollRect", scrollRect);
    f("localizedDifficultyStrings", localizedDifficultyStrings)("daylights", daylights);
    f("needToFinishNormalLocalizedString", needToFinishNormalLocalizedString);
    f("needToFinishHeroicLocalizedString", needToFinishHeroicLocalizedString);
    f("difficultyAvailableColor", difficultyAvailableColor);
    f("difficultyUnavailableColor", difficultyUnavailableColor);
    f.Check(localizedDifficultyStrings.size() == 3, "localizedDifficultyStrings", "one for each difficulty");
}

void MapsUIController::OnStart()
{
    ClosableScreen::OnStart();
    difficultyCarousel->OnAfterSelect.Add(this, &MapsUIController::OnDifficultySelected);
}

void MapsUIController::Init(std::function<void(std::shared_ptr<MapInfo>)> OnMapPointSelected)
{
    OnMapStart = std::move(OnMapPointSelected);
    for (size_t i = 0; i < mapPoints.size(); ++i)
        mapPoints[i]->Init([this](int levelIndex) { this->OnMapPointSelected(levelIndex); },
                           [this] { UpdatePoints(); }, static_cast<int>(i));
}

void MapsUIController::BeforeFeedbacks(bool isIn)
{
    mapInfoUI->Hide();
    if (isIn)
        difficultyCarousel->Init(DifficultyToShow());
}

void MapsUIController::OnDifficultySelected(int index, Label* title, Label* warning)
{
    selectedDifficulty = static_cast<Difficulty>(index);
    const bool isAvailable = Maps().GetMaxAvailableDifficulty() >= selectedDifficulty;
    title->SetText(NameOf(selectedDifficulty));
    title->SetColor((isAvailable ? difficultyAvailableColor : difficultyUnavailableColor).Get());
    warning->SetText(selectedDifficulty == Difficulty::BRUTAL   ? needToFinishHeroicLocalizedString
                     : selectedDifficulty == Difficulty::HEROIC ? needToFinishNormalLocalizedString
                                                                : LocalizedText());
    warning->Object().SetActive(!isAvailable);
    for (size_t i = 0; i < daylights.size(); ++i)
        daylights[i]->SetActive(static_cast<int>(i) == index);
    UpdatePoints();
    PlaceMarker();
    FocusDizHead();
}

void MapsUIController::UpdatePoints()
{
    for (const auto& point : mapPoints)
        point->UpdateStatus(selectedDifficulty);
}

void MapsUIController::PlaceMarker()
{
    const int unlocked = Maps().LastUnlockedLevelIndex(), selected = Maps().SelectedLevelIndex();
    const Difficulty available = Maps().GetMaxAvailableDifficulty();
    if (unlocked == 0)
        MoveMarkerTo(*levelZeroRect, selectedDifficulty == Difficulty::NORMAL);
    else if (available >= selectedDifficulty && Maps().SelectedLevelDifficulty() == selectedDifficulty)
        MoveMarkerTo(PointOf(selected).GetRect(), true);
    else // he stands in front of a difficulty that he has just opened
        MoveMarkerTo(*levelZeroRect, selected + 1 == unlocked && available == selectedDifficulty);
}

void MapsUIController::MoveMarkerTo(const Rect& place, bool isShown)
{
    dizRect->GetRect().SetAnchoredPosition(place.AnchoredPosition());
    dizRect->Object().SetActive(isShown);
}

void MapsUIController::FocusDizHead()
{
    scrollRect->Focus(dizRect->GetRect());
}

void MapsUIController::OnMapPointSelected(int levelIndex)
{
    mapInfoUI->Init(Maps().GetLevelData(levelIndex), selectedDifficulty, NameOf(selectedDifficulty),
                    levelIndex, [this, levelIndex] { StartRoutine(StartLevel(levelIndex)); });
    mapInfoUI->TransitionIn();
}

// The screen stays locked: the loading screen takes its place.
Routine MapsUIController::StartLevel(int levelIndex)
{
    Maps().SetSelectedLevelIndex(levelIndex);
    canvasGroup->SetInteractable(false);
    co_await RealSeconds(StartDelay);
    Rect& marker = dizRect->GetRect();
    const Vec2 from = marker.AnchoredPosition(), to = PointOf(levelIndex).GetRect().AnchoredPosition();
    dizRect->Object().SetActive(true);
    for (float time = 0; time < Walk; time += GetWorld().GetTime().UnscaledDelta()) {
        marker.SetAnchoredPosition(from + (to - from) * (time / Walk));
        co_await NextFrame();
    }
    marker.SetAnchoredPosition(to);
    if (OnMapStart)
        OnMapStart(Maps().GetLevelData(levelIndex)->mapInfo);
}

std::string MapsUIController::GetLocalizedDifficultyString(Difficulty difficulty) const
{
    return NameOf(difficulty).Get();
}

const LocalizedText& MapsUIController::NameOf(Difficulty difficulty) const
{
    return localizedDifficultyStrings.at(static_cast<size_t>(difficulty));
}

const MapPoint& MapsUIController::PointOf(int levelIndex) const
{
    return *mapPoints.at(static_cast<size_t>(levelIndex % Maps().LevelsCountPerDifficulty()));
}

} // namespace Tovak
