#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"

#include <memory>
#include <vector>

namespace Engine {
class FeedbackSequence;
class Image;
class Label;
class Sound;
} // namespace Engine

namespace Tovak {

// Large numbers in the middle of the screen, each with a sound, and a word at the end.
class CountdownUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Show(bool shown, bool useDarkBG);
    void Write(int value, bool playFeedbacks); // 0 is the word, less is nothing
    void Clear();

private:
    Engine::Ref<Engine::Label> countDownTxt;
    Engine::Ref<Engine::SceneObject> countDownParent;
    float countDownBGDarkAlpha = 0.5f;
    Engine::Ref<Engine::Image> countDownBGImage;
    Engine::Ref<Engine::FeedbackSequence> countdownNumUpdateFeedbacks; // with a GlobalSfxFeedback
    Engine::LocalizedText goLocalizedString;
    std::vector<std::shared_ptr<Engine::Sound>> countDownClipsOrdered; // by the value
};

} // namespace Tovak
