#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/Control.h"

#include <string>

namespace Engine {

class Label;

// One line of text that the player types. A tap selects it.
class InputField final : public Control, public PointerClickHandler
{
public:
    void Describe(Fields& fields) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnUpdate() override;
    void OnEnabled() override;
    void OnDisabled() override;

    const std::string& Text() const { return text_; }
    void SetText(std::string text);
    size_t Caret() const { return caret_; } // bytes before it
    void SetCaret(size_t caret);
    void Focus(bool focused);

    Event<const std::string&> Changed;
    Event<const std::string&> Submitted; // Enter, or the focus went elsewhere

private:
    void Insert(std::string_view typed);
    void Show();
    std::string text_;
    size_t caret_ = 0;
    int limit_ = 0; // characters; 0 for any number
    bool secret_ = false;
    bool focused_ = false;
    Ref<Label> label_, placeholder_;
};

} // namespace Engine
