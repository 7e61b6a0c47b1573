#include "game/ui/framework/figures/StagePicture.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/ui/Image.h"
#include "engine/visual/Camera.h"
#include "engine/visual/RenderTexture.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<StagePicture> registration("StagePicture");

// Stages stand in a row, too far apart to see each other.
constexpr Vec3 FirstStage{0, -600, 0}, BetweenStages{100, 0, 0};

} // namespace

void StagePicture::Describe(Fields& f)
{
    f("stage", stage)("pixels", pixels);
    f.Check(stage != nullptr, "stage", "the name of a template with a camera");
}

void StagePicture::OnEnabled()
{
    if (!texture)
        texture = std::make_shared<RenderTexture>(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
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
