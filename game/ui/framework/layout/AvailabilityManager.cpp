/*
 * Switches a widget between its normal and its unavailable look through the images, labels,
 * buttons and canvas group below it. Init gathers these parts into lists, and SetAvailable calls
 * it if that has not happened yet. Objects in ignoreElements are gathered too, but passed over at
 * each change.
 */
#include "game/ui/framework/layout/AvailabilityManager.h"

#include "engine/content/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/visual/Material.h"
#include "game/ui/framework/Show.h"

#include <algorithm>

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<AvailabilityManager> registration("AvailabilityManager");

// The parts are held as Refs because they may be destroyed between two changes; SetAvailable tests
// each one before using it.
template <class T> std::vector<Ref<T>> PartsBelow(const SceneObject& root)
{
    const std::vector<T*> parts = root.FindAllInChildren<T>();
    return {parts.begin(), parts.end()};
}

} // namespace

void AvailabilityManager::Describe(Fields& fields)
{
    fields("grayScaleMaterial", grayScaleMaterial)("imageAlphaUnavailable", imageAlphaUnavailable);
    fields("textAlphaUnavailable", textAlphaUnavailable)("affectButtons", affectButtons);
    fields("affectCanvasGroup", affectCanvasGroup)("ignoreElements", ignoreElements)("mark", mark);
}

void AvailabilityManager::Init()
{
    // Another call replaces the lists, which is the way to take in parts added since the first.
    isInited = true;
    images = PartsBelow<Image>(Object());
    texts = PartsBelow<Label>(Object());
    buttons = PartsBelow<Button>(Object());
    canvasGroup = FindInChildren<Engine::CanvasGroup>();
}

void AvailabilityManager::SetAvailable(bool available)
{
    if (!isInited)
        Init();
    for (const Ref<Image>& image : images)
        if (image && !IsIgnored(*image)) {
            // Becoming available means no material and full alpha, not the values the image had
            // before. An image with a look of its own belongs in ignoreElements.
            image->SetMaterial(available ? nullptr : grayScaleMaterial);
            image->SetAlpha(available ? 1 : imageAlphaUnavailable);
        }
    for (const Ref<Label>& text : texts)
        if (text && !IsIgnored(*text))
            text->SetAlpha(available ? 1 : textAlphaUnavailable);
    if (affectButtons)
        for (const Ref<Button>& button : buttons)
            if (button && !IsIgnored(*button))
                button->SetInteractable(available);
    if (affectCanvasGroup && canvasGroup && !IsIgnored(*canvasGroup))
        canvasGroup->SetInteractable(available);
    Show(mark, !available);
}

bool AvailabilityManager::IsIgnored(const Component& part) const
{
    // Compares the objects that carry the parts, so one entry covers every part on that object but
    // none on its children.
    return std::find(ignoreElements.begin(), ignoreElements.end(), &part.Object()) != ignoreElements.end();
}

} // namespace Tovak
