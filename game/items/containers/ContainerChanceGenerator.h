#pragma once

#include "engine/content/Asset.h"
#include "game/items/WeaponQuality.h"
#include "game/items/containers/ContainerType.h"

#include <vector>

namespace Tovak {

// Draws the kind of a random box by weight.
class ContainerChanceGenerator : public Engine::Asset
{
public:
    struct ContainerDropChances
    {
        WeaponQuality Quality = WeaponQuality::COMMON;
        float Chance = 1;                          // a weight beside the others
        std::vector<ContainerType> ContainerTypes; // one of these, each as likely
        void Describe(Engine::Fields& fields);
    };
    std::vector<ContainerDropChances> dropChances;

    void GetContainerTypeAndQuality(ContainerType& containerType, WeaponQuality& quality) const;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
