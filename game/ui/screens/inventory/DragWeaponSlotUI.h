#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Event.h"
#include "game/ui/screens/inventory/BaseWeaponSlotUI.h"

namespace Tovak {

class InventorySlot;

// The lifted item below the finger. The widgets of a screen share one.
class DragWeaponSlotUI : public BaseWeaponSlotUI
{
public:
    void OnDragStart(const InventorySlot& slot);
    void OnDrag(Engine::Vec2 pixel);
    void OnDragEnded();

    // An entry's item was lifted; none: it was let go.
    Engine::Event<const InventorySlot*> OnCarried;
};

} // namespace Tovak
