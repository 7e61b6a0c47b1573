#pragma once

#include "engine/content/Asset.h"

namespace Tovak {

// The number of this build in the stores.
class VersionData : public Engine::Asset
{
public:
    int AndroidVersionBundleCode = 0;
    int IOSVersionBundleCode = 0;

    int VersionCode() const { return AndroidVersionBundleCode; }
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
