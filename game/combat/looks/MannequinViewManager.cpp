/*
 * Shows a hero through a camera that draws into a texture. Init lets go of the earlier hero, makes
 * the texture and asks for the new hero's mesh and material, which reach the renderer through
 * callbacks. heroData tells which hero is shown, and through it Release gives back what was
 * loaded, on the next Init or at the end.
 */
#include "game/combat/looks/MannequinViewManager.h"

#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/scene/WhileAlive.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Material.h"
#include "engine/visual/Mesh.h"
#include "engine/visual/Model.h"
#include "engine/visual/RenderTexture.h"
#include "game/items/data/HeroData.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<MannequinViewManager> registration("MannequinViewManager");

} // namespace

void MannequinViewManager::Describe(Fields& f)
{
    f("_camera", _camera)("textureUpscale", textureUpscale)("skinnedRenderer", skinnedRenderer);
    f("animator", animator);
}

std::shared_ptr<RenderTexture> MannequinViewManager::Init(float width, float height,
                                                          std::shared_ptr<HeroData> newHero)
{
    // Must come before heroData changes, since the old hero's mesh and material are released
    // through it.
    Release();
    heroData = std::move(newHero);
    const auto pixels = [this](float size) {
        // Rounds to whole pixels: a width of 101 at an upscale of 1.25 becomes 126.
        return static_cast<int>(std::nearbyint(textureUpscale * size));
    };
    _camera->target = std::make_shared<RenderTexture>(pixels(width), pixels(height));
    if (animator && heroData->idleAnimator)
        animator->SetController(heroData->idleAnimator);
    // Another hero may be shown by the time they are there.
    const auto ifStillShown = [this](void (MannequinViewManager::*loaded)(const std::shared_ptr<Asset>&)) {
        // Each callback remembers the hero it was asked for, so a late mesh of an earlier hero
        // doesn't end up on the present one.
        return WhileAlive(*this, [this, hero = heroData, loaded](const std::shared_ptr<Asset>& asset) {
            if (heroData == hero)
                (this->*loaded)(asset);
        });
    };
    heroData->GetMesh(ifStillShown(&MannequinViewManager::OnMeshLoaded));
    heroData->GetMaterial(ifStillShown(&MannequinViewManager::OnMaterialLoaded));
    // The caller gets the texture straight away, though the mesh and material may still be
    // loading.
    return _camera->target;
}

void MannequinViewManager::OnMeshLoaded(const std::shared_ptr<Asset>& loaded)
{
    // Null or an asset of another kind fails the cast, and the renderer keeps the mesh it has.
    if (auto mesh = std::dynamic_pointer_cast<Mesh>(loaded))
        skinnedRenderer->SetMesh(std::move(mesh));
}

void MannequinViewManager::OnMaterialLoaded(const std::shared_ptr<Asset>& loaded)
{
    if (auto material = std::dynamic_pointer_cast<Material>(loaded))
        skinnedRenderer->SetMaterial(std::move(material));
}

void MannequinViewManager::Release()
{
    if (_camera)
        _camera->target.reset();
    // Empty before the first Init and after a release, so a second call doesn't release the same
    // hero twice.
    if (heroData) {
        heroData->RelaseMesh();
        heroData->ReleaseMaterial();
    }
    heroData.reset();
}

void MannequinViewManager::OnDestroyed()
{
    Release();
}

} // namespace Tovak
