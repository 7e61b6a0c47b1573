#pragma once

#include "engine/content/Asset.h"

#include <functional>
#include <memory>
#include <vector>

namespace Tovak {

// Heavy content that an asset names and its users share: a model, a song, a template. The first
// request loads it, the last release lets go of it. Content names it like any asset:
// `f("model", model.Reference());`
class AssetReferenceWrapper : public Engine::Trackable
{
public:
    using Loaded = std::function<void(const std::shared_ptr<Engine::Asset>&)>;

    AssetReferenceWrapper() = default;
    // A copy of the owning asset has users of its own.
    AssetReferenceWrapper(const AssetReferenceWrapper& other)
        : Trackable(other), assetReference(other.assetReference)
    {
    }
    AssetReferenceWrapper& operator=(const AssetReferenceWrapper& other);

    // Calls back at once when it is loaded; with none when it can't be.
    void GetAsset(Loaded OnAssetLoaded = {});
    std::shared_ptr<Engine::Asset> GetAssetDirect();
    void ReleaseAsset(bool force = false);
    void WarmUp(); // loads ahead of use
    bool IsLoaded() const { return asset != nullptr; }

    void SetReference(std::shared_ptr<Engine::Asset> reference);
    std::shared_ptr<Engine::Asset>& Reference() { return assetReference; }

private:
    void BeginLoad();
    void OnLoadCompleted();

    std::shared_ptr<Engine::Asset> assetReference;
    std::shared_ptr<Engine::Asset> asset; // while it is loaded
    std::vector<Loaded> OnAssetLoadedTemp;
    int counter = 0;
    bool isLoading = false;
};

} // namespace Tovak
