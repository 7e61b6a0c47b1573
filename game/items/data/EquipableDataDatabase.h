/*
 * Declares the store of accessories: a public list in content order and a private index by guid,
 * which OnEnabled derives from the list.
 */
#pragma once

#include "engine/content/Asset.h"
#include "game/items/data/EquipableType.h"
#include "game/items/data/GuidIndex.h"

#include <vector>

namespace Tovak {

class EquipableData;

class EquipableDataDatabase : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<EquipableData>> equipables;

    std::shared_ptr<EquipableData> GetEquipableDataFromGUID(uint16_t guid) const; // or none
    const std::vector<std::shared_ptr<EquipableData>>& GetAllEquipables() const { return equipables; }
    std::vector<std::shared_ptr<EquipableData>> GetAllEquipablesOfType(EquipableType type) const;

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    // Shares the objects with the list; a later change to the list shows here only after OnEnabled
    // runs again.
    GuidIndex<EquipableData> equipablesDB;
};

} // namespace Tovak
