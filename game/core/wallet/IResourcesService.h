#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/core/wallet/PaymentType.h"

namespace Tovak {

// The player's wallet: dollars, gems and tokens.
class IResourcesService : public IService
{
public:
    virtual int Dollars() const = 0;
    virtual int Gems() const = 0;
    virtual int Tokens() const = 0;
    virtual int GetResource(PaymentType type) const = 0; // 0 for what is no currency

    // A balance never falls below 0. Every addition raises the change events twice.
    virtual void AddDollars(int dollars) = 0;
    virtual void AddGems(int diamonds) = 0;
    virtual void AddTokens(int tokens) = 0;
    virtual void AddResource(PaymentType type, int amount) = 0;

    virtual bool HasEnoughGems(int amount) const = 0;
    virtual bool HasEnoughDollars(int dollars) const = 0;
    virtual bool HasEnoughTokens(int amount) const = 0;
    virtual bool HasEnoughCurrency(PaymentType paymentType, int amount) const = 0;

    // False, and nothing changes, when the balance is too small.
    virtual bool TryPayWithDollars(int amount) = 0;
    virtual bool TryPayWithGems(int amount) = 0;
    virtual bool TryPayWithTokens(int amount) = 0;
    virtual bool TryPayWithCurrency(PaymentType paymentType, int amount) = 0;

    // With the new balance.
    virtual Engine::Event<int>& OnDollarsChanged() = 0;
    virtual Engine::Event<int>& OnGemsChanged() = 0;
    virtual Engine::Event<int>& OnTokensChanged() = 0;
    virtual Engine::Event<PaymentType, int>& OnResourceChanged() = 0;
};

} // namespace Tovak
