/*
 * Runs the whistle button: a press calls the whistle handler, then locks the button and counts the
 * rest down in its label. Setup supplies the handler and the cooldown source, so it must come
 * before the first press.
 */
#include "game/spare/interface/WhistleButtonController.h"

#include "engine/content/Fields.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/visual/Material.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<WhistleButtonController> registration("WhistleButtonController");
}

void WhistleButtonController::Describe(Fields& f)
{
    f("cooldownText", cooldownText)("enabledColor", enabledColor)("disabledColor", disabledColor);
    f("disabledMaterial", disabledMaterial)("image", image)("button", button);
}

void WhistleButtonController::Setup(std::function<void()> OnWhistle, std::function<float()> getCooldown)
{
    // References set in the content win; the search fills in those left empty.
    if (!image)
        image = Find<Image>();
    if (!button)
        button = Find<ButtonWithFeedbacks>();
    OnWhistleButtonHandler = std::move(OnWhistle);
    GetCooldown = std::move(getCooldown);
    // Lets Setup be called again without one press whistling twice.
    button->ClearAllListeners();
    button->AddListenerBeforeFeedbacks(this, &WhistleButtonController::OnPress);
    cooldownText->Object().SetActive(false);
}

void WhistleButtonController::OnPress()
{
    OnWhistleButtonHandler();
    // An older countdown would write to the same label and unlock the button too early.
    cooldown.Stop();
    cooldown = StartRoutine(Cooldown());
}

Routine WhistleButtonController::Cooldown()
{
    SetInteractable(false);
    // A cooldown of 3 shows 3, 2, 1 and unlocks after three seconds; 0 or less unlocks at once.
    for (float timer = GetCooldown(); timer > 0; --timer) {
        cooldownText->SetText(FormatNumber(timer));
        co_await Seconds(1);
    }
    SetInteractable(true);
}

void WhistleButtonController::SetInteractable(bool interactable)
{
    button->SetInteractable(interactable);
    image->SetColor(interactable ? enabledColor : disabledColor);
    image->SetMaterial(interactable ? nullptr : disabledMaterial);
    cooldownText->Object().SetActive(!interactable);
}

void WhistleButtonController::ResetWhistleButton()
{
    cooldown.Stop();
    button->SetInteractable(true);
}

} // namespace Tovak
