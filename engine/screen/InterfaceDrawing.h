#pragma once

#include <OgreSimpleRenderable.h>
#include <OgreTexture.h>

#include <memory>

namespace Engine {

class Shaders;

// Draws ImGui's lists over the picture. A texture's ImTextureID is the handle of an OGRE texture.
class InterfaceDrawing : public Ogre::SimpleRenderable
{
public:
    InterfaceDrawing(Ogre::SceneManager& scene, Shaders& shaders);
    ~InterfaceDrawing() override;

    void Begin(float width, float height, float seconds);
    void End(); // what was painted since Begin is drawn with the scene

    static void* IdOf(const Ogre::TexturePtr& texture);

    bool preRender(Ogre::SceneManager* scene, Ogre::RenderSystem* system) override;
    Ogre::Real getBoundingRadius() const override { return 0; }
    Ogre::Real getSquaredViewDepth(const Ogre::Camera*) const override { return 0; }

private:
    void LoadFonts();

    Shaders& shaders_;
    std::unique_ptr<Ogre::VertexData> vertexData_;
    std::unique_ptr<Ogre::IndexData> indexData_;
    Ogre::TexturePtr fonts_;
};

} // namespace Engine
