#pragma once

namespace Tovak {

// Anything that the service registry holds, screens included.
class IService
{
public:
    virtual ~IService() = default;
    // Its entry was replaced or removed.
    virtual void Dispose() {}
};

} // namespace Tovak
