#pragma once

#include "engine/content/Asset.h"
#include "game/items/data/GuidIndex.h"

#include <vector>

namespace Tovak {

class ItemData;

// The items without a database of their own: currencies and what is only counted.
class MiscItemDB : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<ItemData>> Items;

    std::shared_ptr<ItemData> GetItemFromGUID(uint16_t guid) const { return FindIn(Dictionary, guid); }

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    GuidIndex<ItemData> Dictionary;
};

} // namespace Tovak
