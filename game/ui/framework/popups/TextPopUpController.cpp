#include "game/ui/framework/popups/TextPopUpController.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<TextPopUpController> registration("TextPopUpController");

constexpr Color colorWhite{1, 1, 1, 1};
constexpr Color colorInvisible{1, 1, 1, 0};

} // namespace

void TextPopUpController::Describe(Fields& fields)
{
    fields("text", text)("durationNormal", durationNormal)("durationFadeOut", durationFadeOut);
}

void TextPopUpController::OnEnabled()
{
    text->SetColor(colorInvisible);
}

void TextPopUpController::ShowPopUp(const std::string& content)
{
    if (!Object().IsActive())
        return;
    routine.Stop();
    routine = StartRoutine(Show(content));
}

Routine TextPopUpController::Show(std::string content)
{
    text->SetColor(colorWhite);
    text->SetText(std::move(content));
    co_await RealSeconds(durationNormal);
    for (float time = durationFadeOut; time > 0; time -= GetWorld().GetTime().UnscaledDelta()) {
        text->SetAlpha(Clamp01(time / durationFadeOut));
        co_await NextFrame();
    }
    text->SetColor(colorInvisible);
}

} // namespace Tovak
