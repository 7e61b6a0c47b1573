#include "tests/game/liveops/PlayerLife.h"

#include "engine/content/EnumNames.h"
#include "engine/content/Template.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/enemies/EnemyBaseController.h"
#include "game/campaign/maps/LevelData.h"
#include "game/campaign/maps/RewardsConfig.h"
#include "game/campaign/spawning/BaseSpawnable.h"
#include "game/campaign/spawning/SpawnerConfig.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/items/containers/ContainerSlot.h"
#include "game/items/data/ConversionDatabase.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/ItemProgressionConfig.h"
#include "game/items/data/SkinDataDatabase.h"
#include "game/items/data/UnlockRequirement.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/InventorySlot.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/items/progress/PlayerLevelDatabase.h"
#include "game/items/progress/UpgradeData.h"
#include "game/items/progress/UpgradeDatabase.h"
#include "game/items/rewards/Reward.h"
#include "game/items/skills/Skill.h"
#include "game/liveops/collectables/CollectableRecord.h"
#include "game/liveops/collectables/CollectablesService.h"
#include "game/liveops/login/DailyLoginRewardManager.h"
#include "game/liveops/missions/DailyMissionsService.h"
#include "game/liveops/missions/DropRatePair.h"
#include "game/liveops/missions/MissionAllData.h"
#include "game/liveops/missions/MissionData.h"
#include "game/liveops/pass/TumbraPassMissionData.h"
#include "game/liveops/pass/TumbraPassSeasonData.h"
#include "game/liveops/patrol/PatrolManager.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/liveops/shop/CashShopService.h"
#include "game/liveops/shop/listings/CashShopListing.h"
#include "game/liveops/shop/listings/CashShopSkinListing.h"
#include "game/liveops/wheel/FortuneWheelManager.h"

namespace Tovak::Test {

namespace {

template <class T> std::shared_ptr<T> Authored(const char* name)
{
    return Engine::Content::Get<T>(name);
}

// The counter of its own that an enemy's template names by its type.
StatKey KindOf(const BaseSpawnable& enemies)
{
    static std::map<std::string, StatKey> known;
    const auto [kind, isNew] = known.try_emplace(enemies.Name(), StatKey::NONE);
    if (!isNew)
        return kind->second;
    const auto asleep = [](Engine::SceneObject& made) { made.SetActive(false); };
    Engine::SceneObject& enemy = enemies.Prefab()->Instantiate(nullptr, asleep);
    const std::string name =
        std::string(Engine::NameOf(enemy.Find<EnemyBaseController>()->EnemyType())) + "_KILL";
    enemy.Destroy();
    for (const Engine::EnumName& key : Engine::NamesOf<StatKey>())
        if (key.name == name)
            kind->second = static_cast<StatKey>(key.value);
    return kind->second;
}

constexpr size_t All = 1000;
constexpr Difficulty Difficulties[] = {Difficulty::NORMAL, Difficulty::HEROIC, Difficulty::BRUTAL};

// Of weapons by quality, and of their levels.
double StrengthOf(const Weapon& weapon)
{
    const double first = weapon.WeaponData->Quality == WeaponQuality::EPIC   ? 1.55
                         : weapon.WeaponData->Quality == WeaponQuality::RARE ? 1.25
                                                                             : 1;
    return first * (1 + weapon.Level / 20.0);
}

// The best few of what is owned, as one would put them on.
template <class Kind, class Order>
std::vector<std::shared_ptr<Kind>> Best(const Inventory& inventory, size_t count, Order order)
{
    std::vector<std::shared_ptr<Kind>> best;
    for (const auto& slot : inventory.InventorySlots())
        if (auto item = std::dynamic_pointer_cast<Kind>(slot->Item))
            best.push_back(std::move(item));
    std::stable_sort(best.begin(), best.end(),
                     [&order](const auto& a, const auto& b) { return order(*a) > order(*b); });
    best.resize(std::min(best.size(), count));
    return best;
}

int LevelOf(const Item& item)
{
    return item.Level;
}

bool CanRise(const Item& item)
{
    const auto* levelled = dynamic_cast<const LevelledItem*>(&item);
    return levelled && item.Level < levelled->HighestLevel();
}

} // namespace

PlayerLife::PlayerLife(Habits habits)
    : LiveOpsGame({}, {2026, 2, 10, 7}), habits(std::move(habits)),
      campaign(Engine::Content::All<LevelData>())
{
    std::sort(campaign.begin(), campaign.end(), [](const auto& a, const auto& b) {
        return std::stoi(a->levelNumber) < std::stoi(b->levelNumber);
    });
    Provide<IMapsManagerService>(places);
    Engine::SceneObject& player = world.AddObject("Player");
    belongings = player.AddComponent<Belongings>();
    master->hero = player;
    level = std::make_shared<PlayerLevelService>(Authored<PlayerLevelDatabase>("PlayerLevels"));
    Provide<IPlayerLevelService>(level);
    upgrades = std::make_shared<UpgradesService>(Authored<UpgradeDatabase>("Upgrades")->allUpgrades);
    Provide<IUpgradesService>(upgrades);
    pass = std::make_shared<TumbraPassService>(Engine::Content::All<TumbraPassSeasonData>());
    Provide<ITumbraPassService>(pass);
    ServiceProvider::AddOrReplaceService(&Find<ICashShopService>());
    Advance(0.1);
    Get<IResourcesService>().OnResourceChanged().Add(
        pass.get(), [this](PaymentType currency, int balance) { Follow(currency, balance); });
    belongings->AddItem(Authored<ItemData>("DazuHero"), 1);
    belongings->AddItem(Authored<ItemData>("StaplePistol"), 2); // out of the first box
}

void PlayerLife::Follow(PaymentType currency, int balance)
{
    const int change = balance - std::exchange(wallet[currency], balance);
    (change > 0 ? today.earned : today.spent)[currency] += std::abs(change);
    if (change > 0)
        sources[source][currency] += change;
}

void PlayerLife::PlayADay()
{
    today = {};
    const DateTime morning = clock->now.Date() + std::chrono::days(1);
    for (const int hour : habits.hours) {
        clock->now = morning + std::chrono::hours(hour);
        ComeHome();
        TakeWhatWaits();
        for (double left = habits.minutes * 0.9; left > 0;)
            left -= Fight();
        TakeWhatWaits();
        Spend();
    }
}

// The hub's timers look at the clock as soon as they are started.
void PlayerLife::ComeHome()
{
    if (!pass->IsInProgress())
        Advance(901);
    for (const auto& set : Find<IMissionsService>().GetAllMissionAllData())
        set->UpdateTimer();
    Find<IDailyLoginRewardsService>().StartUpdatingTime(true);
    Find<IFortuneWheelService>().StartUpdatingTimer(true);
    Find<IPatrolService>().StartTimer(true);
    Find<ICashShopService>().StartTimer(true);
}

void PlayerLife::OpenBoxes()
{
    source = "boxes";
    for (const auto& slot : boxes->GetSlots())
        if (const auto box = slot->EquipedContainer) {
            box->UpdateTimer();
            if (box->IsUnlocked())
                box->Open(true, true);
            else if (!box->HasStarted())
                box->StartTimer();
        }
}

void PlayerLife::TakeWhatWaits()
{
    source = "logins";
    Find<IDailyLoginRewardsService>().ClaimCurrentRewards();
    source = "patrol";
    Find<IPatrolService>().ClaimRewards();
    source = "wheel";
    if (auto& wheel = Find<IFortuneWheelService>(); wheel.GetRemainingTime() <= 0) {
        wheel.Win(world.GetRandom().Int(0, 8));
        wheel.SpinFinished();
        wheel.ClaimPrize();
    }
    source = "missions";
    for (const auto& set : Find<IMissionsService>().GetAllMissionAllData()) {
        for (const auto& mission : set->CurrentMissions())
            mission->ClaimReward();
        set->ClaimRewards();
    }
    source = "trophies";
    for (const auto& trophy : Find<ICollectablesService>().Records())
        trophy->ClaimReward();
    source = "season";
    for (const auto& mission : pass->CurrentSeason()->GetAllMissions()) {
        mission->ClaimFreeReward();
        mission->ClaimGoldenReward();
    }
    OpenBoxes();
    source = "levels of the player";
    while (const int next = level->NextLevelToReward()) {
        level->OnLevelRewardsTaken(next);
        const auto& steps = Authored<PlayerLevelDatabase>("PlayerLevels")->levelUpData;
        for (const auto& reward : steps.at(static_cast<size_t>(next)).rewards)
            reward->GrantReward();
    }
}

// Fighting

int PlayerLife::LevelCount() const
{
    return static_cast<int>(campaign.size() * std::size(Difficulties));
}

// Weapon, accessories and upgrades together; 1 is what everybody begins with.
double PlayerLife::Strength() const
{
    double strength = 1, gear = 0, training = 0;
    for (const auto& weapon : Best<Weapon>(*belongings, 1, StrengthOf))
        strength = StrengthOf(*weapon);
    for (const auto& accessory : Best<Equipable>(*belongings, 4, LevelOf))
        gear += 0.03 * (1 + accessory->Level / 9.0);
    for (const auto& upgrade : upgrades->GetAllUpgrades())
        training += 0.006 * upgrade->Level();
    return strength * (1 + gear) * (1 + training);
}

// What wins a level every second time.
double PlayerLife::StrengthFor(int index) const
{
    return 1 + 3.2 * std::pow(static_cast<double>(index) / (LevelCount() - 1), 1.3);
}

// As often as they come there.
std::vector<StatKey> PlayerLife::KindsOf(const MapInfo& place)
{
    std::vector<StatKey> found;
    for (const auto& spawner : place.spawnConfigs)
        if (spawner->targetSpawerID == SpawnerConfig::Enemies)
            for (const auto& enemy : spawner->GetSpawnables())
                found.push_back(KindOf(dynamic_cast<const BaseSpawnable&>(*enemy)));
    return found;
}

const DropRatePair& PlayerLife::PeriodOfDrop(const std::vector<DropRatePair>& drops)
{
    float all = 0;
    for (const DropRatePair& drop : drops)
        all += drop.dropChance;
    float left = Chance() * all;
    for (const DropRatePair& drop : drops)
        if ((left -= drop.dropChance) <= 0)
            return drop;
    return drops.back();
}

double PlayerLife::Fight()
{
    int chosen = std::min(highestLevel, LevelCount() - 1);
    while (chosen > 0 && StrengthFor(chosen) > Strength())
        --chosen;
    const LevelData& played = *campaign[static_cast<size_t>(chosen) % campaign.size()];
    const Difficulty difficulty = Difficulties[static_cast<size_t>(chosen) / campaign.size()];
    for (const auto& rewards : Engine::Content::All<RewardsConfig>())
        if (rewards->Difficulty == difficulty)
            places->rewards = rewards;
    Publish(OnMapStartEventArgs{chosen + 1});

    source = "campaign";
    const bool isWon = Chance() < std::min(0.9, 0.6 * Strength() / StrengthFor(chosen));
    const int enemies = played.GetMobCountPerSubmap(difficulty) * (isWon ? 3 : 2);
    auto& counters = Get<IStatsService>();
    const auto drops = Find<IMissionsService>().GetActiveMissionsDropStatKeys();
    const std::vector<StatKey> kindsThere = KindsOf(*played.mapInfo);
    for (int i = 0; i < enemies; ++i) {
        counters.Report(StatKey::ENEMY_KILL, 1);
        counters.Report(AnyOf(kindsThere), 1);
        constexpr WeaponSubType kinds[] = {WeaponSubType::MELEE, WeaponSubType::PISTOL, WeaponSubType::RIFLE,
                                           WeaponSubType::SHOTGUN, WeaponSubType::ROCKET};
        counters.ReportWeaponTypeEnemyKill(kinds[world.GetRandom().Int(0, 5)], 1);
        Publish(OnEnemyDeathEventArgs{});
        places->rewards->GrantAndGetEnemyDropItemRewards(false, 1);
        if (!drops.empty() && Chance() < places->rewards->enemyItemDropChance)
            counters.Report(AnyOf(PeriodOfDrop(drops).statKeys), 1);
    }
    counters.Report(StatKey::ROLL_MOVEMENT, 12);
    counters.Report(StatKey::SKILL_USES, 6);
    counters.Report(StatKey::POWER_UP_PICK, 3);
    counters.Report(isWon ? StatKey::LEVEL_FINISHED : StatKey::LEVEL_FAILED, 1);
    if (isWon) {
        counters.Report(StatKey::BOSS_KILL, 1);
        counters.Report(static_cast<StatKey>(static_cast<int>(StatKey::BARBARIAN_BOSS_KILL) + chosen % 4), 1);
        Publish(OnBossDeathEventArgs{});
        places->rewards->GrantAndGetEnemyDropItemRewards(true, 1);
        const bool isFirst = won.insert(chosen).second;
        for (const auto& reward : played.GetAllRewards(difficulty))
            if (isFirst || !LevelData::PaysOnce(*reward))
                reward->GrantReward();
        highestLevel = std::max(highestLevel, chosen + 1);
    }
    OpenBoxes();
    return (isWon ? 3.0 : 2.0) + chosen * 0.1 + 0.5; // with the way there and the result
}

// Spending

std::vector<Want> PlayerLife::Wants() const
{
    std::vector<Want> wants;
    for (const auto& upgrade : upgrades->GetAllUpgrades())
        if (upgrade->CanLevel(upgrade->Level() + 1, upgrades->GetAllUpgrades(), false))
            wants.push_back({upgrade->Name(), PaymentType::DOLLARS,
                             upgrade->UnlockRequirments[static_cast<size_t>(upgrade->Level())].Dollars,
                             [this, upgrade] { upgrades->TryLevelUpgrade(*upgrade); }});
    WantItems(wants);
    WantOffers(wants);
    std::stable_sort(wants.begin(), wants.end(),
                     [](const Want& a, const Want& b) { return a.price < b.price; });
    return wants;
}

// The next levels of the best that can still rise. Copies that are missing are made of those that lie about.
void PlayerLife::WantItems(std::vector<Want>& wants) const
{
    std::vector<std::shared_ptr<Item>> worn;
    const auto wear = [&worn](auto items, size_t count) {
        std::erase_if(items, [](const auto& item) { return !CanRise(*item); });
        worn.insert(worn.end(), items.begin(), items.begin() + std::min(count, items.size()));
    };
    wear(Best<Weapon>(*belongings, All, StrengthOf), 3);
    wear(Best<Equipable>(*belongings, All, LevelOf), 4);
    wear(Best<Skill>(*belongings, All, LevelOf), 2);
    for (const auto& item : worn) {
        const auto& levelled = dynamic_cast<const LevelledItem&>(*item);
        const auto price = levelled.PriceOf(item->Level + 1);
        const int missing = std::max(0, price.copies - item->Quantity());
        const auto rate = items->GetConversionDataFromType(item->GetSpecificType());
        std::shared_ptr<Item> spare;
        for (const auto& slot : belongings->InventorySlots())
            if (dynamic_cast<const LevelledItem*>(slot->Item.get()) &&
                slot->Item->GetSpecificType() == item->GetSpecificType() &&
                std::find(worn.begin(), worn.end(), slot->Item) == worn.end() &&
                (!spare || slot->Item->Quantity() > spare->Quantity()))
                spare = slot->Item;
        if (missing > 0 && (!spare || spare->Quantity() < rate.Amount))
            continue;
        if (missing == 0)
            wants.push_back({item->ItemData->Name(), PaymentType::DOLLARS, price.dollars,
                             [item] { item->LevelUp(true); }});
        else
            wants.push_back({"copy of " + item->ItemData->Name(), PaymentType::DOLLARS, rate.Dollars,
                             [item, spare, rate] {
                                 Get<IResourcesService>().TryPayWithDollars(rate.Dollars);
                                 spare->UpdateQuantity(-rate.Amount, false);
                                 item->UpdateQuantity(1, false);
                             }});
    }
    for (const auto& hero : Best<Hero>(*belongings, All, LevelOf))
        if (const auto& steps = items->HeroProgressionConfig(); hero->Level < steps.MaxLevel - 1) {
            const auto next = static_cast<size_t>(hero->Level + 1);
            const auto cards = belongings->GetItem(hero->HeroData->ExpCardItemData.get());
            if (cards && cards->Quantity() >= steps.CardsCostPerLevel[next])
                wants.push_back({hero->ItemData->Name(), PaymentType::DOLLARS, steps.DollarCostPerLevel[next],
                                 [hero] { hero->LevelUp(true); }});
        }
}

void PlayerLife::WantOffers(std::vector<Want>& wants) const
{
    const auto nuri = Authored<HeroData>("NuriHero");
    const auto price = std::dynamic_pointer_cast<CurrencyUnlockRequirment>(nuri->UnlockRequirement);
    if (!belongings->GetItem(nuri.get()))
        wants.push_back({"Nuri", PaymentType::GEMS, price->amount, [this, nuri, price] {
                             if (price->Unlock())
                                 belongings->AddItem(nuri, 1);
                         }});
    if (pass->GoldenPassIsAvailable() && pass->RemainingTime() > std::chrono::days(30))
        wants.push_back({"Golden pass", PaymentType::GEMS, pass->GetCurrentGoldPassCost(),
                         [this] { pass->BuyCurrentSeasonGoldenPass(); }});
    for (const auto& outfit : Find<ICashShopService>().GetSkinListings())
        if (outfit->CanBeDailyListing())
            wants.push_back({outfit->ItemName, PaymentType::GEMS, static_cast<int>(outfit->ItemCost),
                             [outfit] { outfit->Buy(); }});
    const int bonusPrice = items->SkinsDB().gemsToUnlockOrReroll;
    for (const auto& skin : Best<Skin>(*belongings, All, LevelOf))
        if (!skin->IsBonusUnlocked)
            wants.push_back(
                {"bonus of " + skin->ItemData->Name(), PaymentType::GEMS, bonusPrice, [skin, bonusPrice] {
                     Get<IResourcesService>().TryPayWithGems(bonusPrice);
                     skin->OnRerollBonus();
                 }});
    for (const char* name : {"MarketRareWeapon", "MarketGear", "MarketEpicWeapon", "MarketOutfit"}) {
        const auto listing = Authored<CashShopListing>(name);
        if (listing->CanBeDailyListing())
            wants.push_back({name, listing->PaymentType, static_cast<int>(listing->ItemCost),
                             [listing] { listing->Buy(); }});
    }
}

// Dollars go for whatever is nearest. Gems and tokens are saved up: the hero first, then the pass and
// outfits as they come.
void PlayerLife::Spend()
{
    auto& money = Get<IResourcesService>();
    const auto isWithinReach = [this, &money](const Want& want) {
        const bool isSaving = want.currency == PaymentType::GEMS && want.name != "Nuri" &&
                              want.name != "Golden pass" &&
                              !belongings->GetItem(Authored<ItemData>("NuriHero").get());
        return !isSaving && money.HasEnoughCurrency(want.currency, want.price);
    };
    source = "purchases";
    for (int tries = 0; tries < 1000; ++tries) {
        const auto wants = Wants();
        const auto next = std::find_if(wants.begin(), wants.end(), isWithinReach);
        if (next == wants.end())
            return;
        next->buy();
        ++today.bought;
    }
}

} // namespace Tovak::Test
