/*
 * Keeps the player's dollars, gems and tokens as three ints and lets other code read, add to,
 * check and spend them. Callers can name a currency through its own method or choose it with a
 * PaymentType. Changes are announced through one event per currency and a shared one that also
 * carries the type. The same object is a save record: its text comes in through OnLoad and goes
 * out through WriteSave, under SaveKey::RESOURCES.
 */
#pragma once

#include "game/core/wallet/IResourcesService.h"
#include "game/online/SaveRegistration.h"
#include "game/online/SavedRecord.h"

namespace Engine {
class Fields;
}

namespace Tovak {

// The wallet as the save keeps it. Tells the statistics what was collected.
class ResourcesService : public IResourcesService, public SavedRecord
{
public:
    struct ResourcesSave
    {
        // The save says diamonds where the live field is called gems.
        int dollars = 0, diamonds = 0, tokens = 0;
        void Describe(Engine::Fields& fields);
    };

    int Dollars() const override { return dollars; }
    int Gems() const override { return gems; }
    int Tokens() const override { return tokens; }
    int GetResource(PaymentType type) const override;
    void AddDollars(int dollars) override;
    void AddGems(int diamonds) override;
    void AddTokens(int tokens) override;
    void AddResource(PaymentType type, int amount) override;
    // Having exactly the price is enough: 50 gems cover 50 but not 51. Nothing is set aside by
    // asking.
    bool HasEnoughGems(int amount) const override { return gems >= amount; }
    bool HasEnoughDollars(int amount) const override { return dollars >= amount; }
    bool HasEnoughTokens(int amount) const override { return tokens >= amount; }
    bool HasEnoughCurrency(PaymentType paymentType, int amount) const override;
    bool TryPayWithDollars(int amount) override;
    bool TryPayWithGems(int amount) override;
    bool TryPayWithTokens(int amount) override;
    bool TryPayWithCurrency(PaymentType paymentType, int amount) override;

    Engine::Event<int> OnScoreChanged; // reserved: there is no score to tell yet
    Engine::Event<int>& OnDollarsChanged() override { return onDollarsChanged; }
    Engine::Event<int>& OnGemsChanged() override { return onGemsChanged; }
    Engine::Event<int>& OnTokensChanged() override { return onTokensChanged; }
    Engine::Event<PaymentType, int>& OnResourceChanged() override { return onResourceChanged; }

    // The return type is qualified because the method's own name hides the enum inside the class.
    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::GENERAL; }
    SaveKey Key() const override { return SaveKey::RESOURCES; }
    void OnLoad(const std::string& saveData) override;

protected:
    std::string WriteSave() override;

private:
    int* Balance(PaymentType type);
    // The 64-bit parameter can carry the sum or difference of any two ints without overflow.
    void Set(PaymentType type, int64_t value);
    void Add(PaymentType type, int amount);
    bool TryPay(PaymentType type, int amount);

    int dollars = 0, gems = 0, tokens = 0;
    Engine::Event<int> onDollarsChanged, onGemsChanged, onTokensChanged;
    Engine::Event<PaymentType, int> onResourceChanged;
    // Declared last, so the balances and events already exist when *this is handed over, and the
    // registration is destroyed before them.
    SaveRegistration record{"Resources", *this};
};

} // namespace Tovak
