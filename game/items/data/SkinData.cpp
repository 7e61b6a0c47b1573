/*
 * Picks the model that a skin shows on a given hero, tells which heroes may wear it and names its
 * part. Hats and costumes share all this code and differ by SkinPart and by the class they are
 * registered under.
 */
#include "game/items/data/SkinData.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/HeroData.h"
#include "game/items/data/SkinDataDatabase.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<CostumeSkinData> costumes("CostumeSkinData");
const Engine::RegisterAsset<HatSkinData> hats("HatSkinData");

} // namespace

void SkinData::GetModel(AssetReferenceWrapper::Loaded OnLoaded, uint16_t equippedHeroGuid)
{
    // A pointer, so that the load runs on the skin's own wrapper and not on a copy. The general
    // model stays chosen for hero 0 or a hero without a pair.
    AssetReferenceWrapper* model = &modelReference;
    if (equippedHeroGuid != 0)
        for (HeroModelPair& pair : heroCompatibleModelPairs)
            if (pair.HeroData && pair.HeroData->guid == equippedHeroGuid) {
                model = &pair.Model;
                break;
            }
    // Unlike in HeroData, an exception from GetAsset goes on to the caller.
    model->GetAsset(std::move(OnLoaded));
}

bool SkinData::IsHeroCompatible(uint16_t guid) const
{
    // The test for an empty list has to come first, as any_of gives false for one and would shut
    // out every hero.
    return CompatibleHeroes.empty() || std::any_of(CompatibleHeroes.begin(), CompatibleHeroes.end(),
                                                   [guid](const auto& hero) { return hero->guid == guid; });
}

std::string SkinData::GetPartLocalizedString() const
{
    const SkinDataDatabase& skins = Service<IItemsService>().SkinsDB();
    // Any part other than HAT gets the costume's text.
    return (SkinPart == Tovak::SkinPart::HAT ? skins.HatLocalizedString : skins.CostumeLocalizedString).Get();
}

void SkinData::Describe(Engine::Fields& f)
{
    ItemData::Describe(f);
    f("SkinSetName", SkinSetName)("SkinPart", SkinPart)("SkinInfoIcon", SkinInfoIcon);
    f("HasSpecialBonus", HasSpecialBonus)("modelReference", modelReference.Reference());
    f("heroCompatibleModelPairs", heroCompatibleModelPairs)("CompatibleHeroes", CompatibleHeroes);
}

void SkinData::HeroModelPair::Describe(Engine::Fields& f)
{
    f("HeroData", HeroData)("Model", Model.Reference());
}

} // namespace Tovak
