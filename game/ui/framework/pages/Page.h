#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// One page of a pager. Its pictures let fingers through, so that drags reach the pager; so do drags
// that begin on its buttons.
class Page : public Engine::Component
{
public:
    void OnCreated() override;

    float X() const;
    void SetX(float x);
    void Move(float deltaX) { SetX(X() + deltaX); }
    void PlaceBeside(const Page& center, int side); // -1 left, 1 right
    void Show(bool shown) { Object().SetActive(shown); }
};

} // namespace Tovak
