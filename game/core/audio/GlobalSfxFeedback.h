#pragma once

#include "engine/feedback/FeedbackStep.h"

namespace Engine {
class Sound;
}

namespace Tovak {

// Lets a feedback sequence of the interface play a sound that is the same everywhere.
class GlobalSfxFeedback : public Engine::FeedbackStep
{
public:
    void SetClip(std::shared_ptr<Engine::Sound> sound) { clip = std::move(sound); }
    void Describe(Engine::Fields& fields) override;

protected:
    void OnBegin() override;

private:
    std::shared_ptr<Engine::Sound> clip;
};

} // namespace Tovak
