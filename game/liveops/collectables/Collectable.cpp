/*
 * Describes a trophy's asset, derives its requirements by counter and fetches its picture on
 * demand. The list in AssociatedStats is what is written in the asset; the map built from it in
 * OnEnabled is what the trophy's record checks progress against.
 */
#include "game/liveops/collectables/Collectable.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<Collectable> registration("Collectable");
}

void Collectable::OnEnabled()
{
    // Emptied first, so that enabling again leaves no requirement that the list has lost. If a
    // counter is listed twice, the later entry wins.
    requiredStats.clear();
    for (const AssociatedStatPair& stat : AssociatedStats)
        requiredStats[stat.Key] = static_cast<uint32_t>(stat.RequiredCount);
}

void Collectable::GetSprite(std::function<void(std::shared_ptr<Engine::Sprite>)> OnLoaded)
{
    spriteReferenceWrapper.GetAsset([OnLoaded](const std::shared_ptr<Engine::Asset>& asset) {
        // The callback may be empty, which only starts the loading. It gets null when the asset
        // isn't a sprite.
        if (OnLoaded)
            OnLoaded(std::dynamic_pointer_cast<Engine::Sprite>(asset));
    });
}

void Collectable::Describe(Engine::Fields& f)
{
    f("GUID", GUID)("LocalizedName", LocalizedName)("LocalizedDescription", LocalizedDescription);
    f("AssociatedStats", AssociatedStats)("Currency", Currency)("RewardAmount", RewardAmount);
    f("spriteReferenceWrapper", spriteReferenceWrapper.Reference());
    // The save finds a trophy's entry by this text.
    f.Check(!GUID.empty(), "GUID", "a name for the saves");
}

void Collectable::AssociatedStatPair::Describe(Engine::Fields& f)
{
    f("Key", Key)("RequiredCount", RequiredCount)("ShowText", ShowText);
    f.Check(Key != StatKey::NONE, "Key", "a counter");
    f.Check(RequiredCount > 0, "RequiredCount", "at least 1");
}

} // namespace Tovak
