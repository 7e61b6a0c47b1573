/*
 * Runs the fighting lesson from its entry to its end. OnEnter prepares the hero, the items and the
 * spawner, then moves to the game's screen; the inner state machine starts with movement only when
 * that transition calls back. The lesson ends by Finish, called from the attack state, or by the
 * skip event, and isEnding lets only the first of them through. Both routes announce the end, wait
 * and call the callback given at construction. OnExit saves and stops the routines.
 */
#include "game/campaign/tutorial/CombatTutorialState.h"

#include "engine/scene/SceneObject.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/spawning/SpawnerConfig.h"
#include "game/campaign/tutorial/CombatTutorialDatabase.h"
#include "game/campaign/tutorial/CombatTutorialSpawner.h"
#include "game/campaign/tutorial/InCombatTutorialAttackState.h"
#include "game/campaign/tutorial/InCombatTutorialMovementState.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/camera/ICameraService.h"
#include "game/core/events/PlayerEvents.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/skills/Skill.h"
#include "game/items/skills/SkillData.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/online/ISaveService.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/hud/IInGameUIService.h"
#include "game/ui/screens/tutorial/ICombatTutorialUIService.h"
#include "game/ui/screens/tutorial/ITutorialUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

Inventory& HerosInventory()
{
    // Needs a hero who has an inventory; neither is tested here.
    return *Service<IMasterManagerService>().Dazu()->Find<Inventory>();
}

} // namespace

CombatTutorialState::CombatTutorialState(std::function<void()> onCombatTutorialFinished)
    : tutorialData(Service<ITutorialService>().CombatTutorialDatabse()),
      onCombatTutorialFinished(std::move(onCombatTutorialFinished)), hints(tutorialData)
{
    using State = InCombatTutorialState;
    // The movement state gets the machine itself, while the attack state gets a way to end the
    // lesson.
    inTutorialStateMachine.Init(
        {{State::COMBAT_TURORIAL_MOVEMENT,
          std::make_shared<InCombatTutorialMovementState>(inTutorialStateMachine, hints, tutorialData)},
         {State::COMBAT_TURORIAL_ATTACK,
          std::make_shared<InCombatTutorialAttackState>(hints, tutorialData, [this] { Finish(); })}});
}

void CombatTutorialState::OnEnter()
{
    // The state can be entered again. Left true, the flag would make both Finish and the skip
    // handler return at once.
    isEnding = false;
    hints.Restart();
    routinesHandler = CoroutinesHandler::Create("Combat Tutorial");
    Service<IEventAggregator>().Subscribe<OnTutorialSkippedEventArgs>(this);
    SceneObject& hero = *Service<IMasterManagerService>().Dazu();
    hero.SetActive(true);
    Service<ICameraService>().InitCameraTarget(hero);
    hero.Find<DazuAttackable>()->SetHealth(0.85f); // so that there is something to heal
    EquipStartingItems();
    SetUpSpawner();
    auto& screen = Service<IInGameUIService>();
    screen.InitInGameUI(GameMode::COMBAT_TUTORIAL, false, false);
    ScreensActivityTracker::Instance()->MoveForward(
        {.targetScreen = screen.GetController(),
         .playPrevFeedbacksOut = true,
         .playCircleOut = true,
         .playNewFeedbacksIn = true,
         .OnBeforeCircleOut = [this] { OnLoadingTransitionOut(); }});
}

// The weapons wait in their places until the second half.
void CombatTutorialState::EquipStartingItems()
{
    Inventory& inventory = HerosInventory();
    const auto tellAdded = [this](const ItemData& item) {
        Service<IEventAggregator>().Invoke(this, OnInventoryItemAddedEventArgs{item.guid});
    };
    int index = 0;
    for (const auto& [weapon, quantity] : tutorialData->startingWeapons) {
        // Counts up before use, so the first weapon goes to slot 1 and the second to slot 2.
        inventory.EquipWeaponToSlot(weapon, 0, ++index);
        tellAdded(*weapon);
    }
    // Slot 0 is left alone, since the loop above never fills it, and so are slots without a
    // weapon.
    for (const auto& slot : inventory.EquipedWeaponSlots())
        if (slot->Index > 0 && slot->Record()) {
            slot->SpawnWeaponObject();
            slot->Record()->Disable();
            slot->Record()->DisableRender();
        }
    for (const auto& starting : tutorialData->startingSkills) {
        // Equips the lesson's version of the skill; saveSkill stays untouched here.
        inventory.EquipSkill(std::make_shared<Skill>(starting.tutorialSkill, 0), -1);
        tellAdded(*starting.tutorialSkill);
    }
    for (const auto& slot : inventory.EquipedSkillWeapons())
        slot->SpawnWeaponObject();
}

void CombatTutorialState::SetUpSpawner()
{
    std::vector<WeaponSubType> allowed;
    // Slots for no real weapon are left out. Should none remain, the empty list allows all
    // ammunition.
    for (const auto& slot : HerosInventory().EquipedWeaponSlots())
        if (slot->AllowedType != WeaponSubType::UNARMED && slot->AllowedType != WeaponSubType::NONE)
            allowed.push_back(slot->AllowedType);
    // The map must have an enabled spawner by now, as the tracker's answer is used untested.
    auto& spawner = *Service<ITracker<CombatTutorialSpawner>>().GetFirst();
    for (const auto& config : Service<IMapsManagerService>().ActiveMapInfo()->spawnConfigs)
        if (config->targetSpawerID == SpawnerConfig::Bullets)
            spawner.Init(*config, allowed);
    spawner.SpawnFirstRound();
}

void CombatTutorialState::OnLoadingTransitionOut()
{
    Service<IEventAggregator>().Invoke(this, OnCombatTutorialMapStartEventArgs());
    auto& screen = Service<ICombatTutorialUIService>();
    screen.EnableUI(true);
    screen.ShowHowToHoldIcon(false);
    screen.ShowMiddleText(false, false);
    hints.Hide();
    // Comes last, so that the clearing above can't wipe what the first state shows.
    inTutorialStateMachine.ChangeState(InCombatTutorialState::COMBAT_TURORIAL_MOVEMENT);
}

void CombatTutorialState::Finish()
{
    // The exchange returns the old value: the first call sees false and goes on, a later one sees
    // true and returns. The skip handler uses the same flag, so only one of the two routines
    // starts.
    if (std::exchange(isEnding, true))
        return;
    Service<ITutorialUIService>().EnableTutorialScreen(false);
    routinesHandler->StartRoutine(FinishRoutine());
}

Routine CombatTutorialState::FinishRoutine()
{
    // The rest runs a frame later and not inside the attack state's call.
    co_await NextFrame();
    auto& events = Service<IEventAggregator>();
    // Pick-ups that still lie about subscribe to this event and remove themselves.
    events.Invoke(this, OnCombatTutorialAboutToFinishedEventArgs());
    hints.Show(6);
    // Goes out before the wait here but after it in SkipRoutine, so listeners can't rely on one
    // timing.
    events.Invoke(this, OnCombatTutorialFinishedEventArgs());
    co_await Seconds(tutorialData->endTransitionDuration);
    hints.Hide();
    // Kept as the last step, because leaving the state in response disposes the handler that runs
    // this routine.
    onCombatTutorialFinished();
}

void CombatTutorialState::Handler(const void*, const OnTutorialSkippedEventArgs&)
{
    if (std::exchange(isEnding, true))
        return;
    inTutorialStateMachine.OnExit(); // a last kill now must not end it a second time
    routinesHandler->StartRoutine(SkipRoutine());
}

Routine CombatTutorialState::SkipRoutine()
{
    auto& events = Service<IEventAggregator>();
    events.Invoke(this, OnCombatTutorialAboutToFinishedEventArgs());
    hints.Hide();
    // A skipped lesson clears its screen at once and shows no closing hint.
    Service<ICombatTutorialUIService>().EnableUI(false);
    co_await Seconds(tutorialData->endTransitionDuration);
    events.Invoke(this, OnCombatTutorialFinishedEventArgs());
    onCombatTutorialFinished();
}

void CombatTutorialState::OnExit()
{
    Service<ICombatTutorialUIService>().EnableUI(false);
    Service<ITutorialUIService>().EnableTutorialScreen(false);
    Service<IEventAggregator>().Unsubscribe<OnTutorialSkippedEventArgs>(this);
    Service<ISaveService>().Save();
    // After a skip this is the machine's second OnExit, so it has to bear being called twice.
    inTutorialStateMachine.OnExit();
    // Stops an ending that is still waiting, so its callback can't come after the state was left.
    routinesHandler->Dispose();
}

void CombatTutorialState::Dispose()
{
    // There is no handler before the first OnEnter. After OnExit this disposes the same one again.
    if (routinesHandler)
        routinesHandler->Dispose();
}

} // namespace Tovak
