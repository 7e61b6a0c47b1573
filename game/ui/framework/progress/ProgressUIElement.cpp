#include "game/ui/framework/progress/ProgressUIElement.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<ProgressUIElement> registration("ProgressUIElement");
}

void ProgressUIElement::Describe(Engine::Fields& fields)
{
    fields("current", current)("completed", completed)("locked", locked);
}

void ProgressUIElement::Init()
{
    image = Find<Engine::Image>();
}

void ProgressUIElement::Show(const std::shared_ptr<Engine::Sprite>& sprite)
{
    image->SetSprite(sprite);
}

} // namespace Tovak
