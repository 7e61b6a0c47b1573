#pragma once

#include "engine/text/Localization.h"
#include "game/core/IService.h"

#include <functional>

namespace Tovak {

struct QuestionDetails
{
    std::vector<Engine::TextArgument> arguments{}; // of the main text: a price, a name
    bool isFinal = false;                          // what cannot be undone: a red Yes, and no key for it
};

// The pop-up that asks yes or no.
class IConfirmUIPanelService : public IService
{
public:
    // Empty texts show the panel's default ones; closing the panel counts as no.
    virtual void Init(std::function<void()> OnYesButton, std::function<void()> OnNoButton,
                      const Engine::LocalizedText& mainText = {},
                      const Engine::LocalizedText& yesButtonText = {},
                      const Engine::LocalizedText& noButtonText = {},
                      const Engine::LocalizedText& labelText = {}, const QuestionDetails& details = {}) = 0;
    // A question of its own, with the panel's other texts.
    void Ask(const Engine::LocalizedText& question, std::vector<Engine::TextArgument> arguments,
             std::function<void()> OnYesButton, std::function<void()> OnNoButton = {})
    {
        Init(std::move(OnYesButton), std::move(OnNoButton), question, {}, {}, {},
             {.arguments = std::move(arguments)});
    }
    // Hides it at once, without an answer.
    virtual void Disable() = 0;
};

} // namespace Tovak
