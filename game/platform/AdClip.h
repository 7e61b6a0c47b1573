#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Rect.h"

namespace Platform {

// A short advertisement over the whole screen: a dog jumps for biscuits while the seconds count down.
// Closing it early earns nothing. It runs on real time, since the game stands still meanwhile.
class AdClip : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnUpdate() override;

    Engine::Event<bool> Ended; // whether it was watched to the end; its object goes afterwards

private:
    void Close();
    void ShowSeconds();

    float seconds_ = 6;
    float passed_ = 0;
    int shown_ = -1;
    Engine::Ref<Engine::Label> countdown_;
    Engine::Ref<Engine::Button> close_;
    Engine::Ref<Engine::ProgressBar> bar_;
    Engine::Ref<Engine::Rect> dog_;
    Engine::Vec2 ground_{0}; // where the dog stands
};

} // namespace Platform
