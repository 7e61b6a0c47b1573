#pragma once

namespace Tovak {

// A panel with a place of its own among its siblings.
class IOptionsTabUIController
{
public:
    virtual ~IOptionsTabUIController() = default;
    virtual int Order() const = 0;
    virtual void SetActive(bool value, bool isHub) = 0;
};

} // namespace Tovak
