#include "game/ui/framework/pages/Page.h"

#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<Page> registration("Page");
}

void Page::OnCreated()
{
    for (Image* image : Object().FindAllInChildren<Image>())
        if (!image->FindInParents<Control>())
            image->SetTakesTaps(false);
}

float Page::X() const
{
    return Find<Rect>()->AnchoredPosition().x;
}

void Page::SetX(float x)
{
    Find<Rect>()->SetAnchoredPosition({x, 0});
}

void Page::PlaceBeside(const Page& center, int side)
{
    SetX(center.X() + static_cast<float>(side) * Find<Rect>()->Size().x);
}

} // namespace Tovak
