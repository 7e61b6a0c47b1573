#include "game/combat/aim/RangedThreatAreaDB.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<RangedThreatAreaDB> registration("RangedThreatAreaDB");
}

void RangedThreatAreaDB::WeaponTypeThreatMeshPair::Describe(Engine::Fields& f)
{
    f("subType", subType)("prefab", prefab);
    f.Check(prefab != nullptr, "prefab", "the template of the shape");
}

void RangedThreatAreaDB::Describe(Engine::Fields& f)
{
    f("threatAreas", threatAreas);
}

std::shared_ptr<Engine::Template> RangedThreatAreaDB::GetThreatAreaPrefab(WeaponSubType subType) const
{
    for (const WeaponTypeThreatMeshPair& pair : threatAreas)
        if (pair.subType == subType)
            return pair.prefab;
    return nullptr;
}

} // namespace Tovak
