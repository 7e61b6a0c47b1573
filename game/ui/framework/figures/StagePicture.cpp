#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/Component.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/visual/Camera.h"
#include "engine/visual/RenderTexture.h"

using namespace Engine;

namespace Tovak {

namespace {

// Puts living figures into the interface: the RawImage on this object shows a little stage far from
// the map. The stage is a template with a camera in it, and stands only while the picture is shown.
class StagePicture : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    Engine::SceneObject* Stage() const { return built.Get(); }

private:
    std::shared_ptr<Engine::Template> stage;
    Engine::Vec2 pixels{1024, 512}; // as sharp as the picture gets
    bool takesShape = false;        // of its rectangle: it is as wide as that asks, with these rows
    std::shared_ptr<Engine::RenderTexture> texture;
    Engine::Ref<Engine::SceneObject> built;
};

const RegisterComponent<StagePicture> registration("StagePicture");

// Stages stand in a row, too far apart to see each other.
constexpr Vec3 FirstStage{0, -600, 0}, BetweenStages{100, 0, 0};

} // namespace

void StagePicture::Describe(Fields& f)
{
    f("stage", stage)("pixels", pixels)("takesShape", takesShape);
    f.Check(stage != nullptr, "stage", "the name of a template with a camera");
}

void StagePicture::OnEnabled()
{
    int width = static_cast<int>(pixels.x);
    if (const Vec2 size = Find<Rect>()->ScreenArea().Size(); takesShape && size.y > 0)
        width = static_cast<int>(pixels.y * size.x / size.y);
    if (!texture || texture->width != width)
        texture = std::make_shared<RenderTexture>(width, static_cast<int>(pixels.y));
    const Vec3 place = FirstStage + BetweenStages * static_cast<float>(texture->number % 64);
    built = stage->Instantiate(place, Quat(1, 0, 0, 0));
    built->Persist(); // the map may change meanwhile
    built->FindInChildren<Camera>()->target = texture;
    Find<RawImage>()->SetTexture(texture);
}

void StagePicture::OnDisabled()
{
    if (built)
        built->Destroy();
}

} // namespace Tovak
