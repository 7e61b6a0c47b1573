#pragma once

#include "engine/scene/Ref.h"

#include <functional>
#include <memory>

namespace Engine {
class FeedbackSequence;
class ScrollView;
} // namespace Engine

namespace Tovak {

class ConversionController;
class DragWeaponSlotUI;
class Inventory;
class Item;
class WeaponSlotUI;

// What a screen gives to each of its items' widgets.
struct SlotContext
{
    // Into this widget, taken out of that one. Without a target the screen chooses a place.
    std::function<void(std::shared_ptr<Item>, WeaponSlotUI* target, WeaponSlotUI* source)> EquipItem;
    std::function<void(std::shared_ptr<Item>)> UnequipItem;
    std::function<void()> OnSlotUpdated; // an item's panel has changed it
    Engine::Ref<Inventory> inventory;
    Engine::Ref<DragWeaponSlotUI> weaponSlotGhost;
    Engine::Ref<Engine::FeedbackSequence> OnDragFeedbacks, OnDropFeedbacks; // or none
    Engine::Ref<Engine::ScrollView> scrollRect;                             // that it moves in, or none
    Engine::Ref<ConversionController> conversionController;                 // that it serves, or none
};

} // namespace Tovak
