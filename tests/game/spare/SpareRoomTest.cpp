/*
 * Checks that each component and asset which the sources under game/spare register can really be
 * made from content, and that all of them together survive half a second of play. Two JSON texts
 * are written as an asset file and a scene into a copy of the game's content, and a partial game
 * loads them. The type names found in the world, among the assets and in one animator are then
 * compared with the names that a regular expression reads from the sources. A newly registered
 * type therefore needs an entry in one of the two texts, unless other content already makes it.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/content/SceneLoading.h"
#include "game/core/Tracker.h"
#include "game/spare/cameras/CameraController.h"
#include "game/spare/cameras/CameraFixedRatio.h"
#include "game/spare/cameras/FaceCamera.h"
#include "game/spare/cameras/LocalCameraController.h"
#include "game/spare/fights/DashController.h"
#include "game/spare/fights/DizStateBehaviours.h"
#include "game/spare/fights/ICharacterControllerWrapper.h"
#include "game/spare/fights/SpecialUpgrade.h"
#include "game/spare/fights/WhistlePoint.h"
#include "game/spare/interface/AddFeedbacksOnButtonClick.h"
#include "game/spare/interface/CeremonyEquipableInfoUI.h"
#include "game/spare/interface/CeremonySkillInfoUI.h"
#include "game/spare/interface/CeremonySkinInfoUI.h"
#include "game/spare/interface/CeremonyWeaponInfoUI.h"
#include "game/spare/interface/CombatTutorialUIService.h"
#include "game/spare/interface/HitCounterUIController.h"
#include "game/spare/interface/InversedMaskPassThroughRaycastFilter.h"
#include "game/spare/interface/LocalizedFontEvent.h"
#include "game/spare/interface/TutorialBlackBackgroundUI.h"
#include "game/spare/interface/WhistleButtonController.h"
#include "game/spare/matches/NetworkCharacterController.h"
#include "game/spare/matches/ObjectLayer.h"
#include "game/spare/tools/ByteUtil.h"
#include "game/spare/tools/CocurrentRoutineHandler.h"
#include "game/spare/tools/DailyMissionRewardData.h"
#include "game/spare/tools/LayerMaskExtentions.h"
#include "game/spare/tools/ListPool.h"
#include "game/spare/tools/NumberExtensions.h"
#include "game/spare/tools/PCInputService.h"
#include "game/spare/tools/ReservedNames.h"
#include "game/spare/tools/SharedPool.h"
#include "tests/game/PartialGame.h"
#include "tests/game/spare/SpareContent.h"

#include <gtest/gtest.h>

#include <regex>
#include <set>

using namespace Tovak;

namespace {

// The keys are the names by which other content refers to an asset: Learning overrides Drops, and
// the Avatar in the scene gets Mill as its controller. The two behaviours inside Mill are neither
// components nor assets of their own, so the test collects them from the Avatar's animator.
constexpr const char* SpareAssets = R"({
  "Critical": {"type": "CriticalBulletSpecialUpgrade", "CriticalRate": 0.1, "CriticalBonus": 2},
  "Drops": {"type": "EnvironmentDropSpecialUpgrade", "DollarDropValueRange": [1, 3], "DollarDropRate": 20},
  "Learning": {"type": "ExpBonusSpecialUpgrade", "ExpBonusRate": 5, "OverrideUpdades": ["Drops"]},
  "Health": {"type": "MaxHealthSpecialUpgrade", "MaxHealthPercAddition": 10, "IconSprite": "GreenButtonPanel"},
  "Bounty": {"type": "MonsterDropSpecialUpgrade", "MonsterDollarDropBonus": 2},
  "Ammo": {"type": "StartingAmmoSpecialUpgrade", "StartingMagazine": 3},
  "Reload": {"type": "WeaponReloadSpecialUpgrade", "WeaponReloadRate": 15},
  "Endless": {"type": "LastTeamStandingEndGameCondition"},
  "Numbers": {"type": "GUIDsManager", "lastGUID": 12},
  "Sundial": {"type": "WorldTimeAPIRemoteTimeFetcher"},
  "Mill": {"type": "AnimatorController", "layers": [{"name": "Body", "states": {"Turn": {"clip": "PickUp_Turn",
    "behaviours": [{"type": "AnimationEventPublisher", "_name": "Turn"},
                   {"type": "DizStateMachineaBehaviour", "_name": "Turn"}]}}}]}
})";

// Paths starting with "//" are looked up from the root of the scene, "." is the object itself and
// "../" leads to a sibling. Many slots share one target, such as Beat or Call, because they only
// need to be filled. The floor's box is 1 high around y = -0.5, so its top lies at y = 0, where
// the objects stand. The names Spare and Avatar are used by the test, and the Ceremony templates
// exist only in the folder that SpareContent prepares.
constexpr const char* SpareScene = R"({"objects": [
  {"name": "Floor", "components": [{"type": "BoxCollider", "center": [0, -0.5, 0], "size": [20, 1, 20], "walkable": true}]},
  {"name": "Eye", "components": [{"type": "Camera"}, {"type": "CameraFixedRatio"},
    {"type": "PostProcessingMaterialAssigner", "material": "Greyscale"},
    {"type": "SimpleCameraFollow", "targetTransform": "//Runner", "offset": [0, -9, 0]}]},
  {"name": "Rig", "components": [{"type": "CameraController", "targetTransform": "//Runner"}],
    "children": [{"name": "Lens"}]},
  {"name": "Local", "components": [{"type": "Camera"}, {"type": "LocalCameraController", "cameraName": "Local"}]},
  {"name": "Sign", "components": [{"type": "FaceCamera"}]},

  {"name": "Runner", "components": [{"type": "CharacterMover", "radius": 0.4, "height": 2.4}, {"type": "Animator"},
    {"type": "CharacterControllerWrapper"}, {"type": "DashController"},
    {"type": "KillStatsReporter", "mainStat": "ENEMY_KILL"}]},
  {"name": "Walker", "components": [{"type": "NavAgent"}, {"type": "AgentPathVisualizer"}]},
  {"name": "Doll", "components": [{"type": "Body"}], "children": [{"name": "Limb", "position": [0, 1, 0],
    "components": [{"type": "Body"}, {"type": "Joint", "connected": "//Doll"},
      {"type": "CharacterJointDislocator", "connectedRB": "//Doll", "characterJoint": "."}]}]},
  {"name": "Whistle", "components": [{"type": "Particles"}, {"type": "WhistlePoint"}]},

  {"name": "Avatar", "components": [{"type": "NetworkObject"}, {"type": "CharacterMover"},
    {"type": "NetworkCharacterController"}, {"type": "NetworkCharacterControllerWrapper"}, {"type": "AudioSource"},
    {"type": "PlayerMovementReactor", "audioSource": "."}, {"type": "TestNetbehaviour"}, {"type": "Animator"},
    {"type": "AnimatorAssigner", "controller": "Mill"}]},

  {"name": "Reserved", "components": [{"type": "EnemyDamageBonusEffect"}, {"type": "IPhoneLocalNotifier"},
    {"type": "SpawnablesSpawner"}, {"type": "AnimChangedPair"}, {"type": "LocalizedTextFontEvent"},
    {"type": "Spawner"}, {"type": "EditorConsentManager"}, {"type": "EnemySpawner"}, {"type": "StartUIController"}]},

  {"name": "Screen", "components": [{"type": "Canvas"}, {"type": "CanvasCameraAssigner"},
      {"type": "UIActiveStateInitiator"}, {"type": "AwakeInstantiator", "obj": "ScreenButton"}], "children": [
    {"name": "Hidden", "components": [{"type": "Rect"}, {"type": "InitialActiveState"}]},
    {"name": "Text", "components": [{"type": "Rect"}, {"type": "Label"}, {"type": "LocalizedFontEvent"},
      {"type": "LocalizedFontMaterialEvent", "LocalizedFontMaterial": {"en": "RimmedText"}},
      {"type": "TextLocalizer", "text": "."}, {"type": "ResourceUIController", "resourceText": "."}]},
    {"name": "Beat", "components": [{"type": "FeedbackSequence"}]},
    {"name": "Hits", "components": [{"type": "Rect"}, {"type": "HitCounterUIController", "hitCounterParent": "../Text",
      "counterText": "../Text", "onUpdateCounterFeedbacks": "../Beat", "onPopUpCounterFeedbacks": "../Beat",
      "onPopOutCounterFeedbacks": "../Beat"}]},
    {"template": "ScreenButton", "name": "Call", "components": [{"type": "UrlButton", "url": "https://example.org"},
        {"type": "WhistleButtonController", "cooldownText": "Text"}], "children": [
      {"name": "Press", "components": [{"type": "FeedbackSequence"}, {"type": "AddFeedbacksOnButtonClick"}]}]},
    {"name": "Shade", "components": [{"type": "Rect"}, {"type": "CanvasGroup"}, {"type": "Image"},
      {"type": "InversedMaskPassThroughRaycastFilter", "masks": ["../Call"]}, {"type": "TutotialBlackBgPopUp"},
      {"type": "TutorialBlackBackgroundUI", "parentUI": ".", "okButton": "../Call", "dialogueText": "../Text",
        "activeFeedbacks": "../Beat", "inactiveFeedbacks": "../Beat", "dialogueActiveFeedbacks": "../Beat",
        "dialogueInactiveFeedbacks": "../Beat", "okButtonActiveFeedbacks": "../Beat",
        "okButtonInactiveFeedbacks": "../Beat"}]},
    {"name": "Farewell", "components": [{"type": "Rect"},
      {"type": "SettingsConfirmDeleteAccountUIController", "yesButton": "../Call", "noButton": "../Call"}]},
    {"template": "CeremonyWeaponInfo"}, {"template": "CeremonyEquipableInfo"}, {"template": "CeremonySkillInfo"},
    {"template": "CeremonySkinInfo"}]}
]})";

// What the room's sources register for content.
std::set<std::string> RegisteredNames()
{
    // Captures the quoted name, not the C++ type: RegisterComponent<Foo> foo("Bar") yields Bar.
    // The type must be a single word, so one with a namespace or template arguments in the angle
    // brackets would not match. The raw string needs its own delimiter because the pattern
    // contains a closing bracket followed by a quote, which would end a plain one.
    const std::regex registered(R"re(Register(?:Component|Asset)<\w+>\s+\w+\("(\w+)"\))re");
    std::set<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(SourceFolder() + "/game/spare")) {
        // The recursive walk also reports the folders themselves, which cannot be read as text.
        // Files are read whatever their extension.
        if (entry.is_directory())
            continue;
        std::ifstream file(entry.path());
        const std::string text{std::istreambuf_iterator<char>(file), {}};
        // The iterators point into text and keep the address of the pattern, so both have to be
        // named objects that outlive the loop. A default-constructed iterator marks the end.
        for (std::sregex_iterator match(text.begin(), text.end(), registered), end; match != end; ++match)
            names.insert((*match)[1]);
    }
    return names;
}

} // namespace

// With every header of the room above, this also compiles those that no source includes.
TEST(SpareRoomTest, ContentCanMakeAllThatItHoldsAndItRuns)
{
    // Both texts have to be in the folder before the game is built on its path. Being declared
    // first, the folder is also destroyed after the game.
    const Tovak::Test::SpareContent folder;
    folder.Write("assets/Spare.json", SpareAssets);
    folder.Write("scenes/Spare.json", SpareScene);
    Tovak::Test::PartialGame game(folder.Path());
    // Provided ahead of the scene, whose Whistle object carries a WhistlePoint.
    Tovak::Test::PartialGame::Provide<ITracker<WhistlePoint>>(std::make_shared<Tracker<WhistlePoint>>());
    Engine::LoadSceneAdditive("Spare");
    // Being created is not enough: in this half second the components also live through frames
    // together, and the AnimatorAssigner gets time to hand Mill to the Avatar's animator, which is
    // read below.
    game.Advance(0.5);

    std::set<std::string> made;
    // A component counts under its type's name, which has to equal the quoted name in its
    // registration. The set takes care of types that occur several times.
    for (const auto* component : game.world.FindAll<Engine::Component>(true))
        made.insert(component->Type().name);
    // Assets do not hang on objects in the world, so they are taken from the content, the game's
    // own included.
    for (const auto& asset : Engine::Content::AllAssets())
        made.insert(Engine::AssetType::NameOf(*asset));
    // State behaviours are reached only through an animator that plays their controller, here the
    // Avatar's with Mill.
    for (const auto& behaviour : game.world.FindScene("Spare")
                                     ->FindObject("Avatar")
                                     ->Find<Engine::Animator>()
                                     ->Behaviours<Engine::StateBehaviour>())
        made.insert(Engine::AssetType::NameOf(*behaviour));
    const std::set<std::string> names = RegisteredNames();
    // With no names the loop below would pass without checking anything. This fails if the folder
    // is not found or if registrations are written in a form that the pattern does not match.
    EXPECT_GT(names.size(), 50u);
    // EXPECT goes on after a failure, so one run lists all the names that were not made.
    for (const std::string& name : names)
        EXPECT_TRUE(made.contains(name)) << name;
}
