/*
 * Shows the player's hero, weapons, bonuses, health, level and name, and fills them in afresh each
 * time the screen is about to come in. Refresh sets the order: FindHero supplies the references
 * that the other steps use without a test, and GatherBonuses must load the hero's bonus manager
 * before ShowWeapons and ShowBonuses read their sums from it. Nothing listens for changes while
 * the screen is up, so a new value appears at the next entry.
 */
#include "engine/content/Fields.h"
#include "engine/text/LocalizedNumber.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/combat/EffectTarget.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/items/bonuses/BonusSource.h"
#include "game/items/bonuses/IBonusManager.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/inventory/PlayerInventory.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Weapon.h"
#include "game/items/progress/IPlayerLevelService.h"
#include "game/items/progress/IUpgradesService.h"
#include "game/online/account/IAuthService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/framework/navigator/ServiceScreen.h"
#include "game/ui/screens/inventory/IInventoryUIService.h"
#include "game/ui/screens/player/IPlayerInfoUIService.h"
#include "game/ui/screens/shop/ICashShopUIService.h"

namespace Tovak {

using namespace Engine;

namespace {

// Who the player is, and what all that he wears and has learned adds up to.
class PlayerInfoUIController : public ServiceScreen<IPlayerInfoUIService>
{
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    void BeforeFeedbacks(bool isIn) override;

private:
    void Refresh();
    void FindHero();
    void GatherBonuses();
    void ShowWeapons();
    void ShowBonuses();
    void SetBonusText(Label& text, float bonus);
    void UpdateExpBar(int currentExp, int nextLevelExp, int level);
    std::shared_ptr<Sprite> HeroPicture() const;

    Ref<Label> usernameText, levelText, expText, healthText;
    Ref<Slider> expBar;
    LocalizedText localizedExpText;
    Ref<Image> heroImage;
    std::shared_ptr<Sprite> defaultHeroSprite;
    std::vector<Ref<Label>> weaponDamageTexts; // of the slots after the unarmed one
    std::vector<Ref<Image>> weaponImages;      // beside them
    std::shared_ptr<Sprite> emptyWeaponSprite;
    Ref<Label> meleeBonusText, pistolBonusText, rifleBonusText, shotgunBonusText, rocketBonusText;
    Ref<Label> runBonusText, healthBonusText, damageReduceBonusText;
    ThemeColor positiveColor, negativeColor;
    Ref<ButtonWithFeedbacks> storeButton, inventoryButton;

    // Empty until the first Refresh, when FindHero fills them. Code that uses them has to run
    // after it.
    Ref<IBonusManager> bonusManager;
    Ref<DazuAttackable> dazuAttackable;
    Ref<PlayerInventory> dazuInventory;
};

const RegisterComponent<PlayerInfoUIController> registration("PlayerInfoUIController");

// The service is looked up at the press, not when the listener is added, so the target screen need
// not be registered yet when OnStart runs.
template <class Screen> void Open()
{
    ScreensActivityTracker::Instance()->MoveForward({.targetScreen = Service<Screen>().GetController()});
}

// One end of a damage range after bonuses. It rounds up, so a factor of 1.25 on 10 damage gives
// 12.5 and the text "13".
std::string Damage(float factor, int damage)
{
    const float grown = factor * static_cast<float>(damage);
    return std::to_string(static_cast<int>(std::ceil(grown)));
}

} // namespace

void PlayerInfoUIController::Describe(Fields& f)
{
    ServiceScreen::Describe(f);
    f("usernameText", usernameText)("levelText", levelText)("expText", expText)("expBar", expBar);
    f("localizedExpText", localizedExpText)("healthText", healthText);
    f("heroImage", heroImage)("defaultHeroSprite", defaultHeroSprite);
    f("weaponDamageTexts", weaponDamageTexts)("weaponImages", weaponImages);
    f("emptyWeaponSprite", emptyWeaponSprite);
    f("meleeBonusText", meleeBonusText)("pistolBonusText", pistolBonusText)("rifleBonusText", rifleBonusText);
    f("shotgunBonusText", shotgunBonusText)("rocketBonusText", rocketBonusText)("runBonusText", runBonusText);
    f("healthBonusText", healthBonusText)("damageReduceBonusText", damageReduceBonusText);
    f("positiveColor", positiveColor)("negativeColor", negativeColor);
    f("storeButton", storeButton)("inventoryButton", inventoryButton);
    // ShowWeapons walks both lists with one index, so a shorter list of images would be read past
    // its end.
    f.Check(weaponImages.size() == weaponDamageTexts.size(), "weaponImages", "one for each damage text");
}

void PlayerInfoUIController::OnStart()
{
    ServiceScreen::OnStart();
    inventoryButton->AddListenerBeforeFeedbacks(this, [] { Open<IInventoryUIService>(); });
    storeButton->AddListenerBeforeFeedbacks(this, [] { Open<ICashShopUIService>(); });
}

void PlayerInfoUIController::BeforeFeedbacks(bool isIn)
{
    // The call for leaving is ignored: only a screen that is coming in needs fresh values.
    if (isIn)
        Refresh();
}

void PlayerInfoUIController::Refresh()
{
    FindHero();
    heroImage->SetSprite(HeroPicture());
    GatherBonuses();
    ShowWeapons();
    ShowBonuses();
    // GetHubValues hands its results back through these three variables.
    int currentExp = 0, nextLevelExp = 0, level = 0;
    Service<IPlayerLevelService>().GetHubValues(currentExp, nextLevelExp, level);
    UpdateExpBar(currentExp, nextLevelExp, level);
    usernameText->SetText(PlainText(Service<IAuthService>().GetUserName()));
}

void PlayerInfoUIController::FindHero()
{
    // Each reference is looked up only while it is empty, so later refreshes reuse the same hero.
    // This one comes first because the other two are found through it.
    if (!dazuAttackable)
        dazuAttackable = Service<ITracker<DazuAttackable>>().GetRandom();
    if (!bonusManager)
        bonusManager = dazuAttackable->Find<IBonusManager>();
    if (!dazuInventory)
        dazuInventory = dazuAttackable->Find<PlayerInventory>();
}

std::shared_ptr<Sprite> PlayerInfoUIController::HeroPicture() const
{
    const auto& hero = dazuInventory->HeroEquippedSlot()->hero;
    // The default picture serves two cases: no hero is equipped, or the equipped one has no sprite
    // of its own.
    return hero && hero->HeroData->HealthBarSpriteRight ? hero->HeroData->HealthBarSpriteRight
                                                        : defaultHeroSprite;
}

// What a fight left behind doesn't count.
void PlayerInfoUIController::GatherBonuses()
{
    const auto& upgrades = Service<IUpgradesService>();
    // The reset comes first, since it would otherwise wipe the two entries set below. The manager
    // is the hero's own, not a copy for this screen, so other code that reads it sees the change
    // too.
    bonusManager->_Reset();
    bonusManager->SetBonus(BonusSource::INVENTORY, dazuInventory->GetBonus());
    bonusManager->SetBonus(BonusSource::UPGRADES, upgrades.GetBonus(EffectTarget::DAZU));
}

void PlayerInfoUIController::ShowWeapons()
{
    for (size_t i = 0; i < weaponDamageTexts.size(); ++i) {
        // Slot 0 is the unarmed one and has no text, hence the shift by one: three texts show
        // slots 1 to 3. The inventory therefore needs at least one slot more than there are texts.
        const std::shared_ptr<Weapon> weapon = dazuInventory->EquipedWeaponSlots().at(i + 1)->weapon;
        weaponImages[i]->SetSprite(weapon ? weapon->ItemData->InventoryIcon : emptyWeaponSprite);
        // An empty slot keeps its placeholder picture, faded to a quarter of full opacity.
        weaponImages[i]->SetAlpha(weapon ? 1 : 0.25f);
        if (!weapon) {
            weaponDamageTexts[i]->SetText("0 - 0");
            continue;
        }
        // The weapon type's bonus and the general damage bonus are fractions that are added, not
        // multiplied, and the 1 stands for the weapon's own damage. With 0.25 and 0.25 the factor
        // is 1.5, so a range of 10 to 21 reads "15 - 32".
        const float factor = bonusManager->GetWeaponBonus(weapon->WeaponData->SubType) +
                             bonusManager->GetBonus(BonusType::DAMAGE) + 1;
        const IntRange damage = weapon->GetDamageRange();
        weaponDamageTexts[i]->SetText(Damage(factor, damage[0]) + " - " + Damage(factor, damage[1]));
    }
}

void PlayerInfoUIController::ShowBonuses()
{
    const float damage = bonusManager->GetBonus(BonusType::DAMAGE);
    const auto show = [&](const Ref<Label>& text, WeaponSubType type) {
        // General damage has no text of its own, so it is counted into every weapon type, just as
        // in ShowWeapons. A type bonus of 0.25 with general damage of 0.5 is passed on as 75, in
        // percent.
        SetBonusText(*text, (bonusManager->GetWeaponBonus(type) + damage) * 100);
    };
    show(meleeBonusText, WeaponSubType::MELEE);
    show(pistolBonusText, WeaponSubType::PISTOL);
    show(rifleBonusText, WeaponSubType::RIFLE);
    show(shotgunBonusText, WeaponSubType::SHOTGUN);
    show(rocketBonusText, WeaponSubType::ROCKET);
    const float health = bonusManager->GetBonus(BonusType::HP);
    SetBonusText(*healthBonusText, health * 100);
    SetBonusText(*damageReduceBonusText, bonusManager->GetBonus(BonusType::DAMAGE_REDUCTION) * 100);
    SetBonusText(*runBonusText, bonusManager->GetBonus(BonusType::SPEED) * 100);

    // The flat bonus is rounded up and joins the base before the percentage applies, so it is
    // raised as well. A default of 100 with 9.5 added makes 110, and a health bonus of 0.25 turns
    // that into 137.5, shown as 138.
    const float base = static_cast<float>(dazuAttackable->MaxHitPointsDefault()) +
                       std::ceil(bonusManager->GetBonus(BonusType::HP_ADD));
    const float hitPoints = (health + 1) * base;
    healthText->SetText(std::to_string(static_cast<int>(std::ceil(hitPoints))));
}

void PlayerInfoUIController::SetBonusText(Label& text, float bonus)
{
    // The format has one part each for positive, negative and zero values: 12.5 gets a plus sign,
    // while 0 shows as a bare "0%". The bonus must already be in percent.
    text.SetText(LocalizedNumber(bonus, "+#.##;-#.##;0") + "%");
    text.SetColor(bonus > 0 ? positiveColor.Get() : bonus < 0 ? negativeColor.Get() : Color(1, 1, 1, 1));
}

void PlayerInfoUIController::UpdateExpBar(int currentExp, int nextLevelExp, int level)
{
    levelText->SetText(std::to_string(level));
    expText->SetText(localizedExpText, {currentExp, nextLevelExp});
    // Without a positive goal the bar is simply full, which also avoids a division by zero. The
    // casts keep the fraction: 50 of 200 gives 0.25, where whole numbers would give 0.
    expBar->SetValue(nextLevelExp > 0 ? static_cast<float>(currentExp) / static_cast<float>(nextLevelExp)
                                      : 1);
}

} // namespace Tovak
