#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "game/core/badges/Notifier.h"
#include "game/liveops/ITumbraPassService.h"
#include "game/online/SaveRegistration.h"
#include "game/online/SavedRecord.h"

#include <vector>

namespace Tovak {

class CoroutinesHandler;
class TumbraPassMissionData;
struct TumbraPassSave;

// Plays the season that the game's clock is in, one mission after the other.
class TumbraPassService : public Engine::Trackable,
                          public ITumbraPassService,
                          public SavedRecord,
                          public Notifier
{
public:
    using Seasons = std::vector<std::shared_ptr<TumbraPassSeasonData>>;

    explicit TumbraPassService(Seasons availableSeasons);
    ~TumbraPassService() override;

    bool IsInProgress() const override;
    bool HasUnlockedGoldenPass() const override { return hasUnlockedGoldenPass; }
    bool CanBuyGoldenPass() const override;
    bool GoldenPassIsAvailable() const override { return !hasUnlockedGoldenPass && IsInProgress(); }
    Engine::Event<>& OnTumbraPassGoldenActivated() override { return goldenActivated; }
    Engine::Event<std::shared_ptr<TumbraPassSeasonData>>& OnNewSeasonStarted() override { return newSeason; }
    Engine::Event<TimeSpan>& OnSeasonTimeUpdated() override { return seasonTimeUpdated; }
    Engine::Event<>& OnMissionCompletedEvent() override { return missionCompleted; }
    int GetCurrentGoldPassCost() const override;
    std::shared_ptr<TumbraPassSeasonData> CurrentSeason() const override { return currentSeason; }
    bool BuyCurrentSeasonGoldenPass() override;
    int CurrentMissionIndex() const override { return currentMissionIndex; }
    void ActivateGoldenPass() override;
    void FinishCurrentMission() override;
    DateTime StartDate() const override;
    DateTime EndDate() const override;
    TimeSpan RemainingTime() const override;

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::DAILY; }
    SaveKey Key() const override { return SaveKey::PASS; }
    void OnLoad(const std::string& saveData) override;

protected:
    std::string WriteSave() override;

private:
    Engine::Routine Run();
    void SetCurrentSeason();
    void TakeUp(const std::string& saveData);
    void Restore(const TumbraPassSave& save);
    void SetCurrentMission(int index);
    void ListenTo(TumbraPassMissionData& mission, bool listen);
    void OnMissionCompleted();
    void OnMissionChanged() { SetDirty(); }

    const Seasons availableSeasons;
    std::shared_ptr<TumbraPassSeasonData> currentSeason; // a copy, or none
    std::shared_ptr<TumbraPassMissionData> currentMission;
    int currentMissionIndex = 0;
    bool hasUnlockedGoldenPass = false;
    bool isInited = false; // a season was looked for
    // The record of the season that was played last, if it isn't this one: the clock may have been wrong
    // for a while, and what was paid for is still there when it is right again.
    std::string otherSeason;

    Engine::Event<> goldenActivated;
    Engine::Event<std::shared_ptr<TumbraPassSeasonData>> newSeason;
    Engine::Event<TimeSpan> seasonTimeUpdated;
    Engine::Event<> missionCompleted;
    Engine::Ref<CoroutinesHandler> routinesHandler;
    SaveRegistration record{"Tumbra pass save", *this};
};

} // namespace Tovak
