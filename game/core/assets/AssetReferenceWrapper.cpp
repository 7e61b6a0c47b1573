/*
 * Keeps the reference that content names apart from the loaded pointer that users share, and
 * counts the users. GetAsset queues its callback and posts the completion to the world, while
 * GetAssetDirect completes the load on the spot.
 */
#include "game/core/assets/AssetReferenceWrapper.h"

#include "engine/scene/Ref.h"
#include "engine/scene/WhileAlive.h"
#include "engine/scene/World.h"

#include <algorithm>
#include <utility>

namespace Tovak {

AssetReferenceWrapper& AssetReferenceWrapper::operator=(const AssetReferenceWrapper& other)
{
    SetReference(other.assetReference);
    return *this;
}

void AssetReferenceWrapper::GetAsset(Loaded OnAssetLoaded)
{
    ++counter;
    if (asset) {
        if (OnAssetLoaded)
            OnAssetLoaded(asset);
        return;
    }
    if (OnAssetLoaded)
        OnAssetLoadedTemp.push_back(std::move(OnAssetLoaded));
    BeginLoad();
}

std::shared_ptr<Engine::Asset> AssetReferenceWrapper::GetAssetDirect()
{
    ++counter;
    if (!asset) {
        // Raising the flag lets OnLoadCompleted pass its guard. Callbacks already waiting are
        // answered too, and a completion posted earlier finds the flag down.
        isLoading = true;
        OnLoadCompleted();
    }
    return asset;
}

void AssetReferenceWrapper::ReleaseAsset(bool force)
{
    if (!force) {
        // After two requests the first release leaves 1 and keeps the asset; surplus releases stop
        // at 0.
        counter = std::max(counter - 1, 0);
        if (counter > 0)
            return;
    }
    asset.reset();
}

void AssetReferenceWrapper::WarmUp()
{
    if (!asset)
        BeginLoad();
}

void AssetReferenceWrapper::SetReference(std::shared_ptr<Engine::Asset> reference)
{
    assetReference = std::move(reference);
    asset.reset();
}

void AssetReferenceWrapper::BeginLoad()
{
    if (std::exchange(isLoading, true))
        return;
    Engine::World::Get().Post(WhileAlive(*this, &AssetReferenceWrapper::OnLoadCompleted));
}

void AssetReferenceWrapper::OnLoadCompleted()
{
    if (!std::exchange(isLoading, false))
        return; // somebody could not wait
    asset = assetReference;
    // Holds the asset for the remaining callbacks if one of them releases it.
    const std::shared_ptr<Engine::Asset> loaded = asset;
    for (const Loaded& callback : std::exchange(OnAssetLoadedTemp, {}))
        callback(loaded);
}

} // namespace Tovak
