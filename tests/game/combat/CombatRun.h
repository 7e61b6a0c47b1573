#pragma once

#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "game/campaign/IInGameManager.h"
#include "game/combat/IAttackable.h"
#include "game/combat/rules/CombatCollisionsConfig.h"
#include "game/combat/rules/CombatService.h"
#include "game/combat/rules/EffectsDB.h"
#include "game/combat/rules/EnvironmentWeaponTypeDamagePairs.h"
#include "game/combat/rules/ProgressionConfig.h"
#include "game/core/EventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/Tracker.h"
#include "game/core/events/CombatEvents.h"
#include "game/items/IItemsService.h"
#include "game/items/bonuses/BonusManager.h"
#include "game/liveops/StatsService.h"
#include "tests/common/SourceFolder.h"
#include "tests/game/combat/QuietStage.h"
#include "tests/game/core/FakeMapsManagerService.h"
#include "tests/game/core/FakeSaveService.h"
#include "tests/game/core/FakeTutorialService.h"

#include <sstream>

namespace Tovak {

class DazuAttackable;
class DizAttackable;
class Turret;

namespace Test {

// What a level hears of its dead.
struct CountedKills : IInGameManager
{
    int kills = 0, selfRemovals = 0, props = 0;
    Engine::Event<int, int> updated;
    int GetPowerUpsCollected() const override { return 0; }
    int GetKillsCount() const override { return kills; }
    bool HasUsedRestore() const override { return false; }
    void SetHasUsedRestore(bool) override {}
    void OnEnemyKill(IItemDropDisplay&) override { ++kills; }
    void OnBossKill(IItemDropDisplay&) override {}
    void OnEnvironmentKill(IDollarDropDisplay&) override { ++props; }
    void SetEnvironmentDrop(IntRange, float, bool) override {}
    void OnEnemyKillItSelf() override { ++selfRemovals; }
    Engine::Event<int, int>& OnEnemyKillCountUpdated() override { return updated; }
};

struct FakeMaster : IMasterManagerService
{
    GameMode mode = GameMode::SINGLEPLAYER;
    Engine::Ref<Engine::SceneObject> hero, camera;
    GameMode CurrentGameMode() const override { return mode; }
    void SetCurrentGameMode(GameMode changed) override { mode = changed; }
    void SetSpawnParentTransformAsParent(Engine::SceneObject& object) override { object.Persist(); }
    Engine::SceneObject& GetVirtualCamera() const override { return *camera; }
    Engine::SceneObject* Dazu() const override { return hero.Get(); }
};

// A fight with the game's own content, as far as its targets need one.
struct CombatRun
{
    CombatRun()
    {
        using Services = ServiceProvider;
        Engine::Localization::Load(SourceFolder() + "/content/texts");
        Engine::Content::Load(SourceFolder() + "/content");
        world.AddScene("Level");
        master->camera = world.AddObject("Camera");
        Services::AddOrReplaceService<IMasterManagerService>(master);
        Services::AddOrReplaceService<IEventAggregator>(std::make_shared<EventAggregator>());
        Services::AddOrReplaceService<ITracker<IAttackable>>(std::make_shared<Tracker<IAttackable>>());
        Services::AddOrReplaceService<ITracker<DazuAttackable>>(std::make_shared<Tracker<DazuAttackable>>());
        Services::AddOrReplaceService<ITracker<DizAttackable>>(std::make_shared<Tracker<DizAttackable>>());
        Services::AddOrReplaceService<ITracker<Turret>>(std::make_shared<Tracker<Turret>>());
        Services::AddOrReplaceService<ISaveService>(std::make_shared<FakeSaveService>());
        Services::AddOrReplaceService<ITutorialService>(tutorial);
        Services::AddOrReplaceService<IMapsManagerService>(maps);
        Services::AddOrReplaceService<IStatsService>(std::make_shared<StatsService>());
        Services::AddOrReplaceService<IInGameManager>(level);
        AddQuietStage();
        Services::AddOrReplaceService(Engine::Instantiate("ItemServices").Find<IItemsService>());
        AddRules();
    }

    // Again after other content was loaded: the rules are part of it.
    static void AddRules()
    {
        using Engine::Content;
        ServiceProvider::AddOrReplaceService<ICombatService>(std::make_shared<CombatService>(
            Content::Get<EnemiesProgressionConfig>("EnemiesProgression"),
            Content::Get<BossesProgressionConfig>("BossesProgression"), Content::Get<EffectsDB>("EffectsDB"),
            Content::Get<CombatCollisionsConfig>("CombatCollisions"),
            Content::Get<EnvironmentWeaponTypeDamagePairs>("PropDamages")));
    }
    template <class Event> void Publish(Event event) { Service<IEventAggregator>().Invoke(nullptr, event); }
    int Count(StatKey key) const { return static_cast<int>(Service<IStatsService>().GetCount(key)); }
    void Pass(double seconds)
    {
        for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames)
            world.Frame();
    }

    Engine::World world;
    std::shared_ptr<FakeMaster> master = std::make_shared<FakeMaster>();
    std::shared_ptr<FakeTutorialService> tutorial = std::make_shared<FakeTutorialService>();
    std::shared_ptr<FakeMapsManagerService> maps = std::make_shared<FakeMapsManagerService>();
    std::shared_ptr<CountedKills> level = std::make_shared<CountedKills>();
};

// Everything that a target and the event aggregator say, in its order.
struct Diary : Engine::Trackable
{
    explicit Diary(IAttackable& target)
    {
        target.OnHpChanged().Add(this, [this](int hp) { text << "hp " << hp << ", "; });
        target.OnMaxHpChanged().Add(this, [this](int hp) { text << "max " << hp << ", "; });
        target.OnDeath().Add(this, [this](Engine::Vec3) { text << "death, "; });
        target.OnRevive().Add(this, [this] { text << "revived, "; });
        target.OnHit().Add(this, [this](const void*, const OnHitEventArgs& e) {
            text << (e.IsDeathblow ? "deathblow, " : "hit, ");
        });
    }
    std::string Read()
    {
        const std::string read = text.str();
        text.str("");
        return read;
    }
    std::ostringstream text;
};

// Writes an aggregator's publication into the diary.
template <class Args> struct Heard : ISubscriber<Args>
{
    Heard(Diary& diary, const char* name) : diary(diary), name(name)
    {
        Service<IEventAggregator>().Subscribe<Args>(this);
    }
    void Handler(const void*, const Args&) override { diary.text << name << ", "; }
    Diary& diary;
    const char* name;
};

} // namespace Test

} // namespace Tovak
