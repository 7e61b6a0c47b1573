/*
 * Keeps the player's three balances, lets others add to them or pay from them, and saves them.
 * Balance finds the number for a type, and both adding and paying write through Set, which limits
 * the value, marks the save as changed and tells the listeners. Loading writes the balances
 * directly, so no listener is told. Dollars and gems that are added are also reported to the
 * stats.
 */
#include "game/items/ResourcesService.h"

#include "engine/content/Json.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"

#include <limits>

namespace Tovak {

namespace {

// The counters only grow: what is taken away was collected all the same.
void ReportCollected(StatKey key, int amount)
{
    // A negative amount would turn into a huge one in the cast: -1 would count as 4294967295.
    if (amount >= 0)
        Service<IStatsService>().Report(key, static_cast<uint32_t>(amount));
}

} // namespace

int ResourcesService::GetResource(PaymentType type) const
{
    // The cast only lets a const method share Balance; the number is read, never written.
    const int* balance = const_cast<ResourcesService*>(this)->Balance(type);
    return balance ? *balance : 0;
}

void ResourcesService::AddDollars(int amount)
{
    Add(PaymentType::DOLLARS, amount);
    ReportCollected(StatKey::DOLLAR_COLLECTED, amount);
}

void ResourcesService::AddGems(int amount)
{
    Add(PaymentType::GEMS, amount);
    ReportCollected(StatKey::GEM_COLLECTED, amount);
}

void ResourcesService::AddTokens(int amount)
{
    // Unlike dollars and gems, tokens are not reported to the stats.
    Add(PaymentType::TOKEN, amount);
}

// A type other than these three is ignored. It must not reach Add, which dereferences the balance.
void ResourcesService::AddResource(PaymentType type, int amount)
{
    if (type == PaymentType::GEMS)
        AddGems(amount);
    else if (type == PaymentType::DOLLARS)
        AddDollars(amount);
    else if (type == PaymentType::TOKEN)
        AddTokens(amount);
}

bool ResourcesService::HasEnoughCurrency(PaymentType paymentType, int amount) const
{
    const int* balance = const_cast<ResourcesService*>(this)->Balance(paymentType);
    // A type without a balance can't pay, not even an amount of 0.
    return balance && *balance >= amount;
}

bool ResourcesService::TryPayWithDollars(int amount)
{
    return TryPay(PaymentType::DOLLARS, amount);
}
bool ResourcesService::TryPayWithGems(int amount)
{
    return TryPay(PaymentType::GEMS, amount);
}
bool ResourcesService::TryPayWithTokens(int amount)
{
    return TryPay(PaymentType::TOKEN, amount);
}
bool ResourcesService::TryPayWithCurrency(PaymentType paymentType, int amount)
{
    return TryPay(paymentType, amount);
}

int* ResourcesService::Balance(PaymentType type)
{
    switch (type) {
    case PaymentType::GEMS:
        return &gems;
    case PaymentType::TOKEN:
        return &tokens;
    case PaymentType::DOLLARS:
        return &dollars;
    }
    return nullptr;
}

void ResourcesService::Set(PaymentType type, int64_t value)
{
    using Limits = std::numeric_limits<int>;
    int& balance = *Balance(type);
    // The sum arrives in 64 bits so that it can't overflow first: 2147483647 + 5 is stored as
    // 2147483647.
    balance = static_cast<int>(std::clamp<int64_t>(value, Limits::min(), Limits::max()));
    SetDirty();
    const int now = balance; // a handler may spend at once
    // Listeners for all resources hear of the change before those for this one, and both get the
    // same number.
    onResourceChanged(type, now);
    (type == PaymentType::GEMS    ? onGemsChanged
     : type == PaymentType::TOKEN ? onTokensChanged
                                  : onDollarsChanged)(now);
}

// Two settings, as listeners know it: the plain sum, then the sum without a debt.
void ResourcesService::Add(PaymentType type, int amount)
{
    // A reference, so the second Set sees what the first one left, including anything a listener
    // spent. With 5 and an amount of -8, listeners hear -3 and then 0; with an amount of 10 they
    // hear 15 twice.
    const int& balance = *Balance(type);
    Set(type, int64_t{balance} + amount);
    Set(type, std::max(balance, 0));
}

bool ResourcesService::TryPay(PaymentType type, int amount)
{
    // Also turns away a type without a balance, so the dereference below is sound.
    if (!HasEnoughCurrency(type, amount))
        return false;
    Set(type, int64_t{*Balance(type)} - amount);
    return true;
}

std::string ResourcesService::WriteSave()
{
    // The values go in by position, so their order must follow the fields of ResourcesSave.
    return Engine::JsonRecord::Write(ResourcesSave{dollars, gems, tokens});
}

void ResourcesService::OnLoad(const std::string& saveData)
{
    // Without a save the balances stay as they are.
    if (saveData.empty())
        return;
    ResourcesSave save;
    Read(saveData, save);
    // A debt in the save is dropped: -3 is loaded as 0.
    dollars = std::max(save.dollars, 0);
    gems = std::max(save.diamonds, 0);
    tokens = std::max(save.tokens, 0);
}

void ResourcesService::ResourcesSave::Describe(Engine::Fields& f)
{
    // Gems are saved as "diamonds". With another key, gems in existing saves would no longer be
    // found.
    f("dollars", dollars)("diamonds", diamonds)("tokens", tokens);
}

} // namespace Tovak
