/*
 * Registers the asset type that holds this build's store numbers and binds both numbers to the
 * field names used in its data.
 */
#include "game/online/configuration/VersionData.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<VersionData> registration("VersionData");

} // namespace

void VersionData::Describe(Engine::Fields& fields)
{
    fields("AndroidVersionBundleCode", AndroidVersionBundleCode)("IOSVersionBundleCode",
                                                                 IOSVersionBundleCode);
}

} // namespace Tovak
