#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/core/assets/AssetReferenceWrapper.h"
#include "game/core/stats/StatKey.h"
#include "game/core/wallet/PaymentType.h"

#include <map>
#include <vector>

namespace Engine {
class Sprite;
}

namespace Tovak {

// A trophy: counters that must be reached, and what it is worth then.
class Collectable : public Engine::Asset
{
public:
    struct AssociatedStatPair
    {
        StatKey Key = StatKey::NONE;
        int RequiredCount = 1;
        bool ShowText = true; // this one's progress is shown
        void Describe(Engine::Fields& fields);
    };

    std::string GUID; // in saves: never change one
    Engine::LocalizedText LocalizedName, LocalizedDescription;
    std::vector<AssociatedStatPair> AssociatedStats;
    PaymentType Currency = PaymentType::DOLLARS;
    int RewardAmount = 0;
    AssetReferenceWrapper spriteReferenceWrapper;

    const std::map<StatKey, uint32_t>& RequiredStats() const { return requiredStats; }
    void GetSprite(std::function<void(std::shared_ptr<Engine::Sprite>)> OnLoaded);
    void Unload() { spriteReferenceWrapper.ReleaseAsset(true); }

    void OnEnabled() override;
    void Describe(Engine::Fields& fields) override;

private:
    std::map<StatKey, uint32_t> requiredStats;
};

} // namespace Tovak
