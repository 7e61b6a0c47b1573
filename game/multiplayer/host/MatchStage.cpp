#include "game/multiplayer/host/MatchStage.h"

#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/scene/World.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/MapsManagerService.h"
#include "game/campaign/spawning/SpawnPoint.h"
#include "game/combat/IAttackable.h"
#include "game/combat/rules/CombatCollisionsConfig.h"
#include "game/combat/rules/CombatService.h"
#include "game/combat/rules/EffectsDB.h"
#include "game/combat/rules/EnvironmentWeaponTypeDamagePairs.h"
#include "game/combat/rules/ProgressionConfig.h"
#include "game/core/EventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceRoster.h"
#include "game/core/audio/IAudioService.h"
#include "game/items/IItemsService.h"
#include "game/multiplayer/MultiplayerRoom.h"
#include "game/multiplayer/arena/PlayerSpawnPoint.h"
#include "game/multiplayer/host/NoSaves.h"
#include "game/multiplayer/host/NoScreens.h"
#include "game/multiplayer/search/RankService.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<MatchStage> registration("MatchStage");

struct Master : IMasterManagerService
{
    Ref<SceneObject> camera;
    GameMode CurrentGameMode() const override { return GameMode::MULTIPLAYER; }
    void SetCurrentGameMode(GameMode) override {}
    void SetSpawnParentTransformAsParent(SceneObject& object) override { object.Persist(); }
    SceneObject& GetVirtualCamera() const override { return *camera; }
    SceneObject* Dazu() const override { return nullptr; }
};

struct Silence : IAudioService
{
    std::shared_ptr<MixerGroup> group;
    const std::shared_ptr<MixerGroup>& SfxMixerGroup() const override { return group; }
    void FadeClip(std::shared_ptr<Sound>, bool, float, float) override {}
    void FadeMusicOutIn(float, std::shared_ptr<Sound>, float) override {}
    void TransitionMusicVolume(float, float, float) override {}
};

} // namespace

void MatchStage::Set()
{
    if (ServiceProvider::FindService<IMasterManagerService>())
        return;
    using Services = ServiceProvider;
    const auto master = std::make_shared<Master>();
    master->camera = World::Get().AddObject("Camera");
    master->camera->SetRotation(FromEuler({38, 0, 0}));
    Services::AddOrReplaceService<IMasterManagerService>(master);
    Services::AddOrReplaceService<IAudioService>(std::make_shared<Silence>());
    Services::AddOrReplaceService<IEventAggregator>(std::make_shared<EventAggregator>());
    Services::AddOrReplaceService<ITracker<IAttackable>>(std::make_shared<Tracker<IAttackable>>());
    ServiceRoster::AddTrackers<PlayerSpawnPoint, SpawnPoint, MapRoot>();
    MultiplayerRoom::AddTrackers();
    Services::AddOrReplaceService<IMatchScreens>(std::make_shared<NoScreens>());
    Services::AddOrReplaceService<ISaveService>(std::make_shared<NoSaves>());
    Services::AddOrReplaceService<IMapsManagerService>(
        &World::Get().AddObject("Maps").AddComponent<MapsManagerService>());
    Services::AddOrReplaceService<IRankService>(&World::Get().AddObject("Ranks").AddComponent<RankService>());
    Services::AddOrReplaceService(Instantiate("MatchItems").Find<IItemsService>());
    Services::AddOrReplaceService<ICombatService>(std::make_shared<CombatService>(
        Content::Get<EnemiesProgressionConfig>("EnemiesProgression"),
        Content::Get<BossesProgressionConfig>("BossesProgression"), Content::Get<EffectsDB>("EffectsDB"),
        Content::Get<CombatCollisionsConfig>("CombatCollisions"),
        Content::Get<EnvironmentWeaponTypeDamagePairs>("PropDamages")));
}

} // namespace Tovak
