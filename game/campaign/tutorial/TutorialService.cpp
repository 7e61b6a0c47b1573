/*
 * Decides which lesson the player is due and keeps the record of those he has passed. The three
 * flags in `passed` are worked off in order: fighting, first level, hub. Listen subscribes to the
 * events of the first one still open; a handler that completes a lesson sets its flag and goes on
 * to Keep, at once or a frame later, which saves and listens anew. ShowSteps links a list of steps
 * through OnStepFinished and starts it. OnSkip closes what is open and marks all three as passed.
 */
#include "game/campaign/tutorial/TutorialService.h"

#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "engine/scene/World.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/tutorial/CombatTutorialDatabase.h"
#include "game/campaign/tutorial/FirstLevelTutorial.h"
#include "game/campaign/tutorial/HubTutorial.h"
#include "game/campaign/tutorial/MessageTutorialStep.h"
#include "game/campaign/tutorial/TutorialStep.h"
#include "game/campaign/tutorial/TutorialStepInfoTracker.h"
#include "game/combat/IAttackable.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/PlayerEvents.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/IContainerService.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedSkillSlot.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/inventory/WeaponSlot.h"
#include "game/items/progress/IPlayerLevelService.h"
#include "game/items/skills/SkillData.h"
#include "game/online/ISaveService.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/hub/IHubUIService.h"
#include "game/ui/screens/inventory/IInventoryUIService.h"
#include "game/ui/screens/tutorial/ITutorialUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<TutorialService> registration("TutorialService");

void ShowOverlay(bool shown)
{
    Service<ITutorialUIService>().EnableTutorialScreen(shown);
}

} // namespace

void TutorialService::TutorialSave::Describe(Fields& f)
{
    f("combatPassed", combatPassed)("firstPassed", firstPassed)("hubPassed", hubPassed);
}

void TutorialService::Describe(Fields& f)
{
    f("combatTutorialDB", combatTutorialDB)("firstLevelTutorial", firstLevelTutorial);
    f("hubTutorial", hubTutorial)("TutorialMapInfo", tutorialMapInfo);
    f.Check(combatTutorialDB != nullptr, "combatTutorialDB", "the name of the fighting lesson's figures");
    f.Check(tutorialMapInfo != nullptr, "TutorialMapInfo", "the name of the first level's map");
}

void TutorialService::OnCreated()
{
    // An empty save leaves these flags alone; any other is read over them.
    if (StartsTaught)
        passed = {true, true, true};
}

// The revival below hangs on OnCloseAction because ShowSteps and EndSteps clear OnStepFinished and
// would drop it. So a skip revives the hero as well, if the revival message is open. Where
// ReviveStep is missing or of another kind, the cast gives null and nothing is hooked.
void TutorialService::OnStart()
{
    Service<ITutorialUIService>().SetupSkipButton([this] { OnSkip(); });
    Service<ISaveService>().Register(*this);
    // On the first level nobody dies for good.
    if (auto* revival = dynamic_cast<MessageTutorialStep*>(firstLevelTutorial->ReviveStep.Get()))
        revival->OnCloseAction.Add(
            this, [] { Service<IMasterManagerService>().Dazu()->Find<IAttackable>()->Revive(); });
}

std::string TutorialService::WriteSave()
{
    return JsonRecord::Write(passed);
}

void TutorialService::OnLoad(const std::string& saveData)
{
    // An empty record is not an error: it leaves the flags as they were.
    const bool isReadable = saveData.empty() || JsonRecord::Read(saveData, passed);
    Listen(); // in any case, or no lesson could ever be passed
    if (!isReadable)
        throw std::invalid_argument("the record of the tutorials can't be read");
}

void TutorialService::Listen()
{
    auto& events = Service<IEventAggregator>();
    // All five are dropped first, so this can be called at any time without subscribing twice, and
    // events of a lesson already passed no longer arrive.
    events.Unsubscribe<OnCombatTutorialFinishedEventArgs>(this);
    events.Unsubscribe<OnMapStarPlayEventArgs>(this);
    events.Unsubscribe<OnBossDeathEventArgs>(this);
    events.Unsubscribe<OnWaitingForRevivalEventArgs>(this);
    events.Unsubscribe<OnHubEnterEventArgs>(this);
    // Only one branch is taken. Flags of true, false, false give the three events of the first
    // level; with all three true, nothing is subscribed.
    if (!passed.combatPassed)
        events.Subscribe<OnCombatTutorialFinishedEventArgs>(this);
    else if (!passed.firstPassed) {
        events.Subscribe<OnMapStarPlayEventArgs>(this);
        events.Subscribe<OnBossDeathEventArgs>(this);
        events.Subscribe<OnWaitingForRevivalEventArgs>(this);
    } else if (!passed.hubPassed)
        events.Subscribe<OnHubEnterEventArgs>(this);
}

// The flags must be set before this is called: they are what is written and what Listen chooses
// by.
void TutorialService::Keep()
{
    SetDirty();
    Service<ISaveService>().Save();
    Listen();
}

void TutorialService::Handler(const void*, const OnCombatTutorialFinishedEventArgs&)
{
    passed.combatPassed = true;
    // Comes before Keep, so the starting kit is in place when the save is made.
    ResetAndAddStartingWeaponsAndSkills();
    Keep();
}

void TutorialService::Handler(const void*, const OnMapStarPlayEventArgs& e)
{
    ShowSteps(e.IsBossSubMap ? firstLevelTutorial->BossSteps : firstLevelTutorial->NormalSteps,
              firstLevelTutorial->DelayBeforeShowFirstStep);
}

void TutorialService::Handler(const void*, const OnWaitingForRevivalEventArgs&)
{
    if (firstLevelTutorial->ReviveStep)
        ShowSteps({firstLevelTutorial->ReviveStep}, 0);
}

// The boss's state has heard of it before, and still took this for the first level; the player's level
// and the maps hear of it later, and count from here.
void TutorialService::Handler(const void*, const OnBossDeathEventArgs&)
{
    ShowOverlay(false);
    // The subscription lasts until KeepWin calls Keep a frame later. A second death in between
    // must not pay the gems again.
    if (passed.firstPassed)
        return;
    passed.firstPassed = true;
    Service<IPlayerLevelService>().SetLevel(1, 0);
    Service<IResourcesService>().AddGems(firstLevelTutorial->RewardGems);
    auto& maps = Service<IMapsManagerService>();
    maps.SetSelectedLevelIndex(0);
    maps.SetLastUnlockedMapIndex(1);
    StartRoutine(KeepWin());
}

// The flag is set already, but the save waits a frame, so that it also holds what others add on
// hearing of the same death.
Routine TutorialService::KeepWin()
{
    co_await NextFrame(); // the boss's experience comes after this
    Keep();
}

void TutorialService::Handler(const void*, const OnHubEnterEventArgs&)
{
    // Coming home again restarts the wait; two of them would show the steps twice.
    hubRoutine.Stop();
    hubRoutine = StartRoutine(ShowHubSteps());
}

// A level that he has just reached is celebrated first.
Routine TutorialService::ShowHubSteps()
{
    constexpr float Quiet = 0.7f; // seconds
    // Time counts only while the hub is the current screen and no transition runs. After 0.5
    // seconds of calm, one frame of transition sets it back to 0 and the full 0.7 are needed
    // again.
    for (float calm = 0; calm < Quiet;) {
        co_await NextFrame();
        const auto& screens = *ScreensActivityTracker::Instance();
        const bool isHome = screens.Current() == &Service<IHubUIService>().GetController();
        calm = isHome && !screens.IsTransitioning() ? calm + GetWorld().GetTime().Delta() : 0;
    }
    ShowSteps(hubTutorial->Steps, 0, [this] { OnHubStepsFinished(); });
}

void TutorialService::OnHubStepsFinished()
{
    if (passed.hubPassed)
        return;
    passed.hubPassed = true;
    ShowOverlay(false);
    Keep();
}

// A list may run again before it has ended: what an earlier run had in mind is then forgotten.
void TutorialService::ShowSteps(Steps steps, float delayBeforeFirst, std::function<void()> OnAllFinished)
{
    for (size_t i = 0; i < steps.size(); ++i) {
        steps[i]->OnStepFinished.Clear();
        // With three steps, the end of the first starts the second with isLast false (0 + 2 is not
        // 3), the end of the second starts the third with isLast true, and the end of the third
        // calls OnAllFinished, if there is one.
        if (i + 1 < steps.size())
            steps[i]->OnStepFinished.Add(this, [next = steps[i + 1], isLast = i + 2 == steps.size()] {
                next->StartStep(false, isLast);
            });
        else if (OnAllFinished)
            steps[i]->OnStepFinished.Add(this, OnAllFinished);
    }
    // A list still waiting for its delay is dropped in favour of this one.
    stepsRoutine.Stop();
    stepsRoutine = StartRoutine(StartFirstStep(std::move(steps), delayBeforeFirst));
}

// The list is taken by value because the routine goes on after its caller has returned.
Routine TutorialService::StartFirstStep(Steps steps, float delay)
{
    co_await Seconds(delay);
    ShowOverlay(true); // with the way to skip it all
    // Goes down the list until a step accepts: one that has played already or finds no target
    // returns false. The one that starts counts as the first, whatever its place, and the links
    // made in ShowSteps take over from there.
    for (size_t i = 0; i < steps.size(); ++i)
        if (steps[i]->StartStep(true, i + 1 == steps.size()))
            co_return;
}

void TutorialService::EndSteps(const Steps& steps)
{
    for (const auto& step : steps)
        if (step) {
            // Cleared before the step is closed, since its end would otherwise start the next one.
            // Empty entries are passed over, as a level may have no ReviveStep.
            step->OnStepFinished.Clear();
            step->DisableStep();
        }
}

void TutorialService::OnSkip()
{
    // Sent before any flag changes, so that those who hear it, such as CombatTutorialState, are
    // told while the lesson still counts as open.
    Service<IEventAggregator>().Invoke(this, OnTutorialSkippedEventArgs());
    // A first step still waiting for its delay, or for a quiet hub, must not turn up after the
    // skip.
    stepsRoutine.Stop();
    hubRoutine.Stop();
    // The same order as in Listen: only the lesson that is open has anything to clear up. Skipping
    // the fight gives the kit that finishing it would have given.
    if (!passed.combatPassed)
        ResetAndAddStartingWeaponsAndSkills();
    else if (!passed.firstPassed) {
        EndSteps(firstLevelTutorial->NormalSteps);
        EndSteps(firstLevelTutorial->BossSteps);
        EndSteps({firstLevelTutorial->ReviveStep});
    } else if (!passed.hubPassed) {
        EndSteps(hubTutorial->Steps);
        ScreensActivityTracker::Instance()->MoveBackTillScreen(
            {.transitionType = TransitionType::MOVE_BACKWARD_TILL_LATEST,
             .targetScreen = Service<IHubUIService>().GetController(),
             .playCircleIn = true,
             .playCircleOut = true});
    }
    // Apart from the branches above: whoever skips before the first level is won gets the
    // container, be it in the fight or on that level. Someone who skips in the hub, with flags
    // true, true, false, does not.
    if (!passed.firstPassed) {
        const auto box = GetTutorialContainer();
        box->Unlock();
        Service<IContainerService>().TryEquipContainer(box);
    }
    Service<IPlayerLevelService>().SetLevel(1, 0);
    ShowOverlay(false);
    // Set only now, because the tests above need the old flags.
    passed = {true, true, true};
    Keep();
}

std::shared_ptr<Container> TutorialService::GetTutorialContainer()
{
    return Service<IContainerService>().CreateContainer(firstLevelTutorial->ContainerType,
                                                        firstLevelTutorial->ContainerQuality, false);
}

// Used when the fighting lesson is finished and when it is skipped, so the hero starts with the
// same kit either way. The slots are emptied first, so that nothing he used in the lesson stays
// equipped.
void TutorialService::ResetAndAddStartingWeaponsAndSkills()
{
    auto& inventory = *Service<IMasterManagerService>().Dazu()->Find<Inventory>();
    for (const auto& slot : inventory.EquipedSkillSlots())
        slot->UnequipItem();
    for (const auto& slot : inventory.EquipedWeaponSlots())
        slot->UnequipWeapon();
    inventory.Init(true);
    // The inventory screen may not exist at this moment; unlike the other services used here, it
    // is looked up and tested.
    if (auto* screen = ServiceProvider::FindService<IInventoryUIService>())
        screen->Init(inventory);

    const auto tellAdded = [this](const ItemData& item) {
        Service<IEventAggregator>().Invoke(this, OnInventoryItemAddedEventArgs{item.guid});
    };
    int slot = 0;
    for (const auto& [weapon, quantity] : combatTutorialDB->startingWeapons) {
        // What gets equipped is the weapon held by the slot that AddItem returns, not the data it
        // was made from.
        const auto owned = std::dynamic_pointer_cast<WeaponSlot>(inventory.AddItem(weapon, quantity));
        // Counted up before use: the first weapon in the list goes to slot 1, the second to slot
        // 2.
        inventory.EquipWeaponToSlot(owned->weapon, ++slot);
        tellAdded(*weapon);
    }
    for (const auto& [lesson, skill, quantity] : combatTutorialDB->startingSkills) {
        const auto owned = std::dynamic_pointer_cast<SkillSlot>(inventory.AddItem(skill, quantity));
        inventory.EquipSkill(owned->skill, -1);
        tellAdded(*skill);
    }
}

void TutorialService::RegisterStepInfoTracker(TutorialStepInfoTracker& tracker)
{
    // Once everything is passed, no step will ask for an info, so trackers are no longer
    // collected.
    if (!AllTutorialPassed())
        stepInfos.push_back(&tracker);
}

void TutorialService::UnregisterStepInfoTracker(TutorialStepInfoTracker& tracker)
{
    const auto found = std::find(stepInfos.begin(), stepInfos.end(), &tracker);
    // A tracker that came after the last lesson was never added, so not finding it is normal.
    if (found != stepInfos.end())
        stepInfos.erase(found);
}

TutorialStepInfo* TutorialService::TryGetStepInfo(int index) const
{
    // The trackers are asked in the order they registered, and the first that knows the index
    // wins. Null tells a step to keep the fields it has.
    for (const TutorialStepInfoTracker* tracker : stepInfos)
        if (TutorialStepInfo* const info = tracker->GetTutorialStepInfo(index))
            return info;
    return nullptr;
}

} // namespace Tovak
