#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "engine/ui/ThemeColor.h"

namespace Engine {
class Sprite;
}

namespace Tovak {

class CurrencyData;

// What it takes to unlock a hero.
class UnlockRequirement : public Engine::Asset
{
public:
    struct Shown
    {
        std::string Text;
        Engine::ThemeColor TextColor;
        std::shared_ptr<Engine::Sprite> Sprite; // or none
    };
    virtual bool CanUnlock() const = 0;
    virtual bool Unlock() = 0; // pays; false, and nothing paid, when it can't
    virtual Shown GetLocalizedDescription() const = 0;
};

class CurrencyUnlockRequirment : public UnlockRequirement
{
public:
    std::shared_ptr<CurrencyData> currencyData;
    int amount = 0;

    bool CanUnlock() const override;
    bool Unlock() override;
    Shown GetLocalizedDescription() const override;
    void Describe(Engine::Fields& fields) override;
};

// A player level; costs nothing.
class LevelUnlockRequirment : public UnlockRequirement
{
public:
    int level = 0;
    Engine::ThemeColor textColor;
    Engine::LocalizedText descriptionLocalized; // {0} is the level

    bool CanUnlock() const override;
    bool Unlock() override { return CanUnlock(); }
    Shown GetLocalizedDescription() const override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
