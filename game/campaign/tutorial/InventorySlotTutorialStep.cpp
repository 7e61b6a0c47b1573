/*
 * Leads the player to one item in the inventory. StartStep finds the item's slot, lays a button
 * over it, puts a gap beside it and fills in the target, highlight and finger of the base class.
 * ObjectDisabledTutorialStep then does the waiting, the showing and the closing, and DisableStep
 * destroys the two objects made here.
 */
#include "game/campaign/tutorial/InventorySlotTutorialStep.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Rect.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/ItemData.h"
#include "game/ui/framework/layout/HighLightableObject.h"
#include "game/ui/screens/inventory/IInventoryUIService.h"
#include "game/ui/screens/inventory/WeaponSlotUI.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<InventorySlotTutorialStep> registration("InventorySlotTutorialStep");
}

void InventorySlotTutorialStep::Describe(Fields& f)
{
    ObjectDisabledTutorialStep::Describe(f);
    f("targetItem", targetItem)("dummyButton", dummyButtonTemplate)("replacement", replacementTemplate);
    f.Check(targetItem != nullptr, "targetItem", "the name of an item");
    f.Check(dummyButtonTemplate && replacementTemplate, "dummyButton", "templates of a button and a gap");
}

bool InventorySlotTutorialStep::StartStep(bool, bool)
{
    // A second start would make a second button and gap.
    if (isActive)
        return true;
    auto& screen = Service<IInventoryUIService>();
    const Ref<WeaponSlotUI> slot = screen.GetSlotWithItem(targetItem->guid);
    if (!slot) {
        // Returning false lets TutorialService try the following step when this one was to open
        // the list.
        Log::Error("the inventory does not show " + targetItem->Name());
        return false;
    }
    SceneObject& widget = slot->Object();
    dummyButton = dummyButtonTemplate->Instantiate(&widget);
    dummyButton->Find<Rect>()->SetAnchor(Anchor::Fill);
    TargetButton = dummyButton->Find<Button>();
    // The button lies over the item, so its click is handed on as a release of the pointer. The
    // slot is tested again because it may be gone by the time of the press.
    TargetButton->Clicked.Add(this, [slot] {
        if (auto* item = slot ? slot->Find<PointerUpHandler>() : nullptr) {
            const auto release = std::make_shared<PointerEvent>();
            item->OnPointerUp(*release);
        }
    });
    replacement = replacementTemplate->Instantiate(widget.Parent());
    replacement->SetName("TUTORIAL SLOT - REPLACEMENT");
    replacement->SetActive(true);
    // Right behind the item, so the gap takes over its place in the grid.
    replacement->SetSiblingIndex(widget.SiblingIndex() + 1);
    screen.SetScrollViewTop();
    HighLightObject = widget.Find<HighLightableObject>();
    if (!HighLightObject)
        HighLightObject = widget.AddComponent<HighLightableObject>();
    // The slot's own mark for the finger comes first, then the position already set, and the item
    // itself as a last resort.
    if (SceneObject* const finger = widget.FindChild("tutorial_pointer_position"))
        FingerPosition = finger;
    else if (!FingerPosition)
        FingerPosition = widget;
    // Comes last, as the base refuses to start without TargetButton. Where StepInfoIndex is not -1
    // and an info is found, the base puts its values over the three set here.
    return ObjectDisabledTutorialStep::StartStep(false, false);
}

void InventorySlotTutorialStep::DisableStep()
{
    if (!isActive)
        return;
    const Ref<SceneObject> button = dummyButton, gap = replacement; // the next step may be this one
    // Fires OnStepFinished, whose listener can start this step again and fill both members anew;
    // the copies still name the old pair.
    ObjectDisabledTutorialStep::DisableStep();
    for (const auto& made : {button, gap})
        if (made)
            made->Destroy();
}

} // namespace Tovak
