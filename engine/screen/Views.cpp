#include "engine/screen/Views.h"

#include "engine/scene/SceneObject.h"
#include "engine/screen/Graphics.h"
#include "engine/screen/Shaders.h"
#include "engine/visual/Camera.h"
#include "engine/visual/CameraEffects.h"
#include "engine/visual/Visuals.h"

#include <OgreCamera.h>
#include <OgreHardwarePixelBuffer.h>
#include <OgreRenderTexture.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <OgreTextureManager.h>
#include <OgreViewport.h>

#include <algorithm>

namespace Engine {

namespace {

uint64_t TextureOf(const Camera& camera)
{
    return camera.target ? camera.target->number : 0;
}

} // namespace

Views::~Views()
{
    Clear();
}

Ogre::TexturePtr Views::MakeTexture(const std::string& name, int width, int height, int samples)
{
    Ogre::TexturePtr texture = Ogre::TextureManager::getSingleton().createManual(
        name, Ogre::RGN_DEFAULT, Ogre::TEX_TYPE_2D, static_cast<unsigned>(width),
        static_cast<unsigned>(height), 0, Ogre::PF_BYTE_RGBA, Ogre::TU_RENDERTARGET, nullptr, false,
        static_cast<unsigned>(samples));
    texture->getBuffer()->getRenderTarget()->setAutoUpdated(false);
    return texture;
}

void Views::Resize(int width, int height, int samples)
{
    Clear();
    if (picture_)
        Ogre::TextureManager::getSingleton().remove(picture_);
    samples_ = samples;
    picture_ = MakeTexture("world", width, height, samples);
}

const Ogre::TexturePtr& Views::TextureFor(const std::shared_ptr<RenderTexture>& texture)
{
    Texture& made = textures_[texture->number];
    if (!made.picture)
        made = {texture, MakeTexture("view " + std::to_string(texture->number), texture->width,
                                     texture->height, samples_)};
    return made.picture;
}

void Views::Clear()
{
    for (const View& view : views_) {
        view.viewport->getTarget()->removeViewport(view.viewport->getZOrder());
        scene_.destroyCamera(view.eye);
        scene_.destroySceneNode(view.node);
    }
    views_.clear();
}

void Views::Rebuild(const std::vector<Camera*>& cameras)
{
    Clear();
    for (Camera* camera : cameras) {
        const Ogre::TexturePtr& texture = camera->target ? TextureFor(camera->target) : picture_;
        View view{camera, TextureOf(*camera), nullptr, nullptr, nullptr};
        view.eye = scene_.createCamera("view " + std::to_string(views_.size()));
        view.node = scene_.getRootSceneNode()->createChildSceneNode();
        view.node->attachObject(view.eye);
        view.viewport =
            texture->getBuffer()->getRenderTarget()->addViewport(view.eye, static_cast<int>(views_.size()));
        view.viewport->setOverlaysEnabled(false);
        views_.push_back(view);
    }
    std::erase_if(textures_, [](const auto& entry) {
        const bool isOver = entry.second.source.expired();
        if (isOver)
            Ogre::TextureManager::getSingleton().remove(entry.second.picture);
        return isOver;
    });
}

void Views::Place(const View& view)
{
    const Camera& camera = *view.source;
    view.node->setPosition(ToOgre(camera.GetTransform().Position()));
    view.node->setOrientation(ToOgre(camera.GetTransform().Rotation()));
    view.eye->setFOVy(Ogre::Degree(camera.fieldOfView));
    view.eye->setAspectRatio(camera.Aspect());
    view.eye->setNearClipDistance(camera.nearPlane);
    view.eye->setFarClipDistance(camera.farPlane);

    const Vec4 area = camera.viewport;
    view.viewport->setDimensions(area.x, 1 - area.y - area.w, area.z, area.w);
    const Color back = camera.background;
    view.viewport->setBackgroundColour(Ogre::ColourValue(back.r, back.g, back.b, back.a));
    view.viewport->setClearEveryFrame(true, camera.clearsColor ? Ogre::FBT_COLOUR | Ogre::FBT_DEPTH
                                                               : static_cast<unsigned>(Ogre::FBT_DEPTH));
    uint32_t seen = SeenInWorld;
    if (camera.clearsColor && !camera.target && back.a == 0)
        seen |= SeenAsSky;
    const OutlineEffect* outlines = camera.Find<OutlineEffect>();
    if (!outlines || outlines->IsEnabled())
        seen |= SeenAsOutline;
    view.viewport->setVisibilityMask(seen);
}

void Views::DrawTextures(Visuals& visuals, Shaders& shaders)
{
    std::vector<Camera*> cameras(visuals.All<Camera>().begin(), visuals.All<Camera>().end());
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](const Camera* a, const Camera* b) { return a->depth < b->depth; });
    const bool same = std::equal(cameras.begin(), cameras.end(), views_.begin(), views_.end(),
                                 [](const Camera* camera, const View& view) {
                                     return camera == view.source && TextureOf(*camera) == view.texture;
                                 });
    if (!same)
        Rebuild(cameras);
    for (const View& view : views_)
        Place(view);
    shaders.Set("shadowTexel", 0.0f);
    shaders.Set("sunColor", Vec3(1.1f, 1.02f, 0.9f));
    for (const auto& [number, texture] : textures_) {
        const auto view = std::find_if(views_.begin(), views_.end(),
                                       [number = number](const View& v) { return v.texture == number; });
        if (view == views_.end())
            continue;
        // Over the photographer's left shoulder.
        const Quat rotation = view->source->GetTransform().Rotation();
        shaders.Set("sunDirection", rotation * Normalized(Vec3(-0.5f, 0.75f, -0.8f)));
        texture.picture->getBuffer()->getRenderTarget()->update();
    }
}

void Views::DrawPicture()
{
    if (std::any_of(views_.begin(), views_.end(), [](const View& view) { return view.texture == 0; }))
        picture_->getBuffer()->getRenderTarget()->update();
}

} // namespace Engine
