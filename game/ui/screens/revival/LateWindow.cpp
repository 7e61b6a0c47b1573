#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/visual/CameraEffects.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"

using namespace Engine;

namespace Tovak {

namespace {

// Lets what happened be seen before a screen covers it: its window, and the blur behind it, come a little
// after the screen, which takes no taps before.
class LateWindow : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("window", window)("delay", delay)("duration", duration);
        f.Check(duration > 0, "duration", "a time above 0");
    }

    void OnEnabled() override
    {
        const auto* cameras = ServiceProvider::FindService<ICameraService>();
        SceneObject* camera = cameras ? cameras->ActiveCamera() : nullptr;
        blur = camera ? camera->Find<CameraBlur>() : nullptr;
        strength = blur ? blur->strength : 0;
        time = 0;
        Show(0);
    }

    // In real time: the game stands.
    void OnUpdate() override
    {
        if (time >= delay + duration)
            return;
        time += GetWorld().GetTime().UnscaledDelta();
        Show(Clamp01((time - delay) / duration));
    }

    void OnDisabled() override { Show(1); }

private:
    void Show(float share)
    {
        auto& group = window ? *window : *Find<CanvasGroup>();
        group.SetAlpha(share);
        group.SetInteractable(share > 0);
        if (blur)
            blur->strength = strength * share;
    }

    Ref<CanvasGroup> window;              // none: the one on the same object
    float delay = 0.7f, duration = 0.25f; // seconds
    float time = 0;
    Ref<CameraBlur> blur;
    float strength = 0;
};

const RegisterComponent<LateWindow> registration("LateWindow");

} // namespace

} // namespace Tovak
