#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/GroundMarker.h"

namespace Tovak {

namespace {

// A warning on the ground that fills up: the blow falls when it is full.
class FillingMarker : public Engine::Component
{
public:
    void OnEnabled() override { Fill(0); }
    void OnUpdate() override { Fill(share + GetWorld().GetTime().Delta() / seconds); }
    void Describe(Engine::Fields& f) override
    {
        f("seconds", seconds);
        f.Check(seconds > 0, "seconds", "more than 0");
    }

private:
    void Fill(float filled)
    {
        share = Engine::Clamp01(filled);
        if (auto* marker = Find<Engine::GroundMarker>())
            marker->fill = share;
    }

    float seconds = 1;
    float share = 0;
};

const Engine::RegisterComponent<FillingMarker> registration("FillingMarker");

} // namespace

} // namespace Tovak
