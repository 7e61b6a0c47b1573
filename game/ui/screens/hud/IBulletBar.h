#pragma once

namespace Tovak {

class Inventory;

// The magazine and reload bar below a character.
class IBulletBar
{
public:
    virtual ~IBulletBar() = default;
    virtual void Init(Inventory& inventory) = 0; // follows its weapons from now on
};

} // namespace Tovak
