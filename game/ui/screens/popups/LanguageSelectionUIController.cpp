/*
 * Lets the player try out languages and saves one only when he confirms. Each language element in
 * the panel reports a pick through OnSelected, and currentLocaleCode keeps the latest. The confirm
 * button writes that code to the settings, closes the panel and then tells the caller.
 */
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/settings/Settings.h"
#include "engine/text/Localization.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/popups/PanelTransition.h"
#include "game/ui/screens/popups/ILanguageUIService.h"
#include "game/ui/screens/popups/LocalizationElementUIController.h"

using namespace Engine;

namespace Tovak {

namespace {

class LanguageSelectionUIController : public Component, public ILanguageUIService
{
public:
    void Describe(Fields& f) override
    {
        f("confirmButton", confirmButton);
        transition.Describe(f);
    }

    void OnCreated() override
    {
        // What the player sees is what he confirms.
        const std::string& selected = Localization::Selected().code;
        // Without a selected language the code starts as "en", so confirming without a tap still
        // stores a usable value.
        currentLocaleCode = selected.empty() ? "en" : selected;
        // Setting OnSelected also stops an element from saving its own choice on a tap. The search
        // runs once, so elements added later would not be linked.
        for (auto* element : Object().FindAllInChildren<LocalizationElementUIController>())
            element->OnSelected = [this](const std::string& code) { OnLocaleSelected(code); };
        confirmButton->AddListenerBeforeFeedbacks(this, &LanguageSelectionUIController::OnConfirm);
    }

    void Setup(std::function<void()> onClose) override { OnClose = std::move(onClose); }

    void Enable(bool enable) override { enable ? transition.Open() : transition.Close(); }

    void Dispose() override { Object().Destroy(); }

private:
    void OnLocaleSelected(const std::string& code)
    {
        // An empty code is only logged, and the earlier choice stands.
        if (code.empty())
            Log::Error("Null Locale code selected!");
        else
            currentLocaleCode = code;
    }

    void OnConfirm()
    {
        Settings::SetText("selected-locale-custom", currentLocaleCode);
        Settings::SetInt("has_selected_loca", 1);
        // Both settings are flushed before the caller's callback runs, so it can rely on the
        // stored choice.
        Settings::Flush();
        Enable(false);
        if (OnClose)
            OnClose();
    }

    Ref<ButtonWithFeedbacks> confirmButton;
    PanelTransition transition{*this};
    std::string currentLocaleCode;
    std::function<void()> OnClose;
};

const RegisterComponent<LanguageSelectionUIController> registration("LanguageSelectionUIController");

} // namespace

} // namespace Tovak
