/*
 * Keeps a match's pick-ups twice: as the list that content describes and as an index by number for
 * lookups.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/items/pickables/IPickablesService.h"

#include <map>
#include <vector>

namespace Tovak {

class PickableInfo;

class PickablesService : public Engine::Component, public IPickablesService
{
public:
    void GetPickableOnPickUpInfo(uint8_t guid, std::string& floatingText,
                                 std::shared_ptr<Engine::Sound>& clip) const override;

    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

private:
    std::vector<std::shared_ptr<PickableInfo>> pickables;
    // Built from pickables in OnCreated; later changes to that list don't reach it.
    std::map<uint8_t, std::shared_ptr<PickableInfo>> db;
};

} // namespace Tovak
