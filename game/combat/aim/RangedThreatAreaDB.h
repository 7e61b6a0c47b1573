#pragma once

#include "engine/content/Asset.h"
#include "game/items/WeaponSubType.h"

#include <memory>
#include <vector>

namespace Engine {
class Template;
}

namespace Tovak {

// Which shape on the ground shows the reach of which weapons.
class RangedThreatAreaDB : public Engine::Asset
{
public:
    struct WeaponTypeThreatMeshPair
    {
        WeaponSubType subType = WeaponSubType::NONE;
        std::shared_ptr<Engine::Template> prefab;
        void Describe(Engine::Fields& fields);
    };

    std::vector<WeaponTypeThreatMeshPair> threatAreas;

    std::shared_ptr<Engine::Template> GetThreatAreaPrefab(WeaponSubType subType) const; // or none
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
