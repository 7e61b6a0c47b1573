#include "engine/screen/Finish.h"

#include "engine/scene/SceneObject.h"
#include "engine/screen/Shaders.h"
#include "engine/visual/Camera.h"
#include "engine/visual/CameraEffects.h"
#include "engine/visual/Material.h"

#include <OgreCamera.h>
#include <OgreHardwarePixelBuffer.h>
#include <OgrePass.h>
#include <OgreRenderQueue.h>
#include <OgreRenderTexture.h>
#include <OgreRenderWindow.h>
#include <OgreRoot.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <OgreTechnique.h>
#include <OgreTextureManager.h>
#include <OgreViewport.h>

#include <algorithm>

namespace Engine {

namespace {

enum Stage : uint32_t
{
    Across = 1,
    Down = 2,
    Last = Finish::InterfaceFlag
};

Ogre::MaterialPtr MakeMaterial(Shaders& shaders, const char* name, const char* fragment,
                               std::initializer_list<const char*> samplers)
{
    const Ogre::MaterialPtr material = Shaders::MakeMaterial(name);
    Ogre::Pass& pass = shaders.AddPass(*material, "", {"picture.vert"}, {fragment}, samplers);
    pass.setDepthCheckEnabled(false);
    pass.setDepthWriteEnabled(false);
    pass.setCullingMode(Ogre::CULL_NONE);
    return material;
}

Ogre::TextureUnitState* UnitOf(const Ogre::MaterialPtr& material, unsigned short unit)
{
    return material->getTechnique(0)->getPass(0)->getTextureUnitState(unit);
}

Ogre::Vector4 FilmOf(const Camera& camera)
{
    const PostEffects* effects = camera.Find<PostEffects>();
    if (!effects || !effects->IsEnabled())
        return Ogre::Vector4::ZERO;
    const auto strength = [](const PostEffects::Effect& effect) {
        return effect.exists && effect.enabled ? effect.strength : 0.0f;
    };
    return {strength(effects->vignette), strength(effects->noise), strength(effects->oldFilm),
            strength(effects->bleed)};
}

} // namespace

Finish::Finish(Ogre::RenderWindow& window, Shaders& shaders)
    : window_(window), scene_(*Ogre::Root::getSingleton().createSceneManager()),
      camera_(scene_.createCamera("finish"))
{
    scene_.getRootSceneNode()->attachObject(camera_);
    blurMaterials_ = {MakeMaterial(shaders, "blur across", "blur.frag", {"source"}),
                      MakeMaterial(shaders, "blur down", "blur.frag", {"source"})};
    material_ = MakeMaterial(shaders, "finish", "finish.frag", {"world", "blurred"});
    across_ = std::make_unique<FullScreen>(scene_, blurMaterials_[0], Across, Ogre::RENDER_QUEUE_MAIN);
    down_ = std::make_unique<FullScreen>(scene_, blurMaterials_[1], Down, Ogre::RENDER_QUEUE_MAIN);
    finish_ = std::make_unique<FullScreen>(scene_, material_, Last, Ogre::RENDER_QUEUE_MAIN);
    Ogre::Viewport* viewport = window_.addViewport(camera_);
    viewport->setVisibilityMask(Last);
    viewport->setOverlaysEnabled(false);
    viewport->setClearEveryFrame(false);
}

Finish::~Finish() = default;

void Finish::SetPicture(const Ogre::TexturePtr& picture)
{
    for (size_t i = 0; i < 2; ++i) {
        if (blurred_[i])
            Ogre::TextureManager::getSingleton().remove(blurred_[i]);
        blurred_[i] = Ogre::TextureManager::getSingleton().createManual(
            i ? "blurred" : "blurred across", Ogre::RGN_DEFAULT, Ogre::TEX_TYPE_2D,
            std::max(picture->getWidth() / 4, 1u), std::max(picture->getHeight() / 4, 1u), 0,
            Ogre::PF_BYTE_RGBA, Ogre::TU_RENDERTARGET);
        Ogre::RenderTexture* target = blurred_[i]->getBuffer()->getRenderTarget();
        target->setAutoUpdated(false);
        Ogre::Viewport* viewport = target->addViewport(camera_);
        viewport->setVisibilityMask(i ? Down : Across);
        viewport->setOverlaysEnabled(false);
        viewport->setClearEveryFrame(false);
    }
    UnitOf(blurMaterials_[1], 0)->setTexture(blurred_[0]);
    UnitOf(material_, 0)->setTexture(picture);
    UnitOf(material_, 1)->setTexture(blurred_[1]);
    UnitOf(blurMaterials_[0], 0)->setTexture(picture);
}

void Finish::Blur()
{
    const float width = static_cast<float>(blurred_[0]->getWidth());
    const float height = static_cast<float>(blurred_[0]->getHeight());
    const auto set = [](const Ogre::MaterialPtr& material, float x, float y) {
        material->getTechnique(0)->getPass(0)->getFragmentProgramParameters()->setNamedConstant(
            "stride", Ogre::Vector2(x, y));
    };
    const auto draw = [this](size_t i) { blurred_[i]->getBuffer()->getRenderTarget()->update(); };
    // Twice, the second time over its own result and with longer strides.
    for (const float stride : {1.0f, 1.7f}) {
        UnitOf(blurMaterials_[0], 0)
            ->setTexture(stride == 1 ? UnitOf(material_, 0)->_getTexturePtr() : blurred_[1]);
        set(blurMaterials_[0], stride / width, 0);
        set(blurMaterials_[1], 0, stride / height);
        draw(0);
        draw(1);
    }
}

void Finish::Draw(const Camera* camera, float saturation, Shaders& shaders)
{
    finish_->setVisible(camera != nullptr);
    window_.getViewport(0)->setClearEveryFrame(!camera);
    if (camera) {
        const CameraBlur* blur = camera->Find<CameraBlur>();
        const float strength = blur && blur->IsEnabled() ? blur->strength : 0;
        if (strength > 0)
            Blur();
        shaders.Set("blur", strength);
        shaders.Set("film", FilmOf(*camera));
        const Material* filter = camera->filter.get();
        const Color tint = filter ? filter->tint : Color{};
        shaders.Set("filterTint", Ogre::Vector4(tint.r, tint.g, tint.b, 1));
        shaders.Set("saturation", saturation * (filter ? filter->saturation : 1));
    }
    window_.update(false);
}

} // namespace Engine
