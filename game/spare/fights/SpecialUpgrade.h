/*
 * Declares the upgrades as assets: the base holds what they share for display, and each kind adds
 * its own numbers. A kind takes effect through GetBonus, which only answers with values, or
 * through Enable, which acts at once. The base has harmless defaults for both, so a kind overrides
 * just what it needs and callers can treat all kinds alike.
 */
#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/items/bonuses/BonusContainer.h"
#include "game/items/data/IntRange.h"

#include <memory>
#include <vector>

namespace Engine {
// A declaration is enough, since shared_ptr can be held without knowing the full type.
class Sprite;
}

namespace Tovak {

// An effect of one fixed level. Players cannot buy these: the upgrades of UpgradeData are theirs.
class SpecialUpgrade : public Engine::Asset
{
public:
    std::string _name; // for authors
    Engine::LocalizedText LocalizedLabel, LocalizedDescription;
    std::shared_ptr<Engine::Sprite> IconSprite, PanelSprite;
    // These pointers own what they point to, so upgrades that list each other in a circle would
    // never be freed.
    std::vector<std::shared_ptr<SpecialUpgrade>> OverrideUpdades;
    // Belongs to the asset itself, so everyone who holds the same upgrade sees the same flag.
    bool isActivated = false;

    // Only sets the flag. It neither calls Enable nor applies a bonus, and nothing in this class
    // clears the flag again.
    void Activate() { isActivated = true; }
    // Does nothing by default, which suits upgrades that work by their bonus alone.
    virtual void Enable(bool /*enable*/) {}
    virtual BonusContainer GetBonus() const { return {}; }
    virtual std::vector<Engine::TextArgument> Parameters() const { return {}; } // for its texts

    void Describe(Engine::Fields& fields) override;
};

// Raises both the chance and the strength of critical hits through one container. Its texts are
// given only the strength.
class CriticalBulletSpecialUpgrade : public SpecialUpgrade
{
public:
    float CriticalRate = 0, CriticalBonus = 0;
    BonusContainer GetBonus() const override;
    std::vector<Engine::TextArgument> Parameters() const override { return {CriticalBonus}; }
    void Describe(Engine::Fields& fields) override;
};

// Works through Enable and not through a bonus: it hands its range and rate to the running game,
// so the in-game manager has to be there when it is called.
class EnvironmentDropSpecialUpgrade : public SpecialUpgrade
{
public:
    IntRange DollarDropValueRange{0, 0};
    float DollarDropRate = 0; // in a hundred
    void Enable(bool enable) override;
    std::vector<Engine::TextArgument> Parameters() const override;
    void Describe(Engine::Fields& fields) override;
};

class ExpBonusSpecialUpgrade : public SpecialUpgrade
{
public:
    float ExpBonusRate = 0;
    std::vector<Engine::TextArgument> Parameters() const override { return {ExpBonusRate}; }
    void Describe(Engine::Fields& fields) override;
};

// Adds a share of health, entered in whole hundredths. Texts get the entered number, while the
// bonus gets the fraction.
class MaxHealthSpecialUpgrade : public SpecialUpgrade
{
public:
    int MaxHealthPercAddition = 0;
    BonusContainer GetBonus() const override;
    std::vector<Engine::TextArgument> Parameters() const override { return {MaxHealthPercAddition}; }
    void Describe(Engine::Fields& fields) override;
};

class MonsterDropSpecialUpgrade : public SpecialUpgrade
{
public:
    float MonsterDollarDropBonus = 0;
    std::vector<Engine::TextArgument> Parameters() const override { return {MonsterDollarDropBonus}; }
    void Describe(Engine::Fields& fields) override;
};

// Gives a starting amount as a bonus of type MAX_START_AMMO. It is a count, so no fraction is made
// of it.
class StartingAmmoSpecialUpgrade : public SpecialUpgrade
{
public:
    int StartingMagazine = 0;
    BonusContainer GetBonus() const override;
    void Describe(Engine::Fields& fields) override;
};

class WeaponReloadSpecialUpgrade : public SpecialUpgrade
{
public:
    float WeaponReloadRate = 0; // in a hundred
    BonusContainer GetBonus() const override;
    std::vector<Engine::TextArgument> Parameters() const override { return {WeaponReloadRate}; }
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
