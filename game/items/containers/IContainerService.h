#pragma once

#include "game/core/IService.h"
#include "game/items/WeaponQuality.h"
#include "game/items/containers/ContainerType.h"

#include <memory>
#include <vector>

namespace Tovak {

class Container;
class ContainerSlot;

// The slots in which the player keeps his boxes.
class IContainerService : public IService
{
public:
    virtual bool HasEmptySlots() const = 0;
    virtual const std::vector<std::shared_ptr<ContainerSlot>>& GetSlots() const = 0;
    // Into the first free slot; false when there is none.
    virtual bool TryEquipContainer(std::shared_ptr<Container> container) = 0;
    // A copy of the template, in no slot.
    virtual std::shared_ptr<Container> CreateContainer(ContainerType type, WeaponQuality quality,
                                                       bool isUnlocked) = 0;
    virtual std::shared_ptr<Container> GetContainerOriginal(ContainerType type,
                                                            WeaponQuality quality) const = 0; // or none
    virtual int GetContainerSlot(const Container& container) const = 0;                       // -1: in none
};

} // namespace Tovak
