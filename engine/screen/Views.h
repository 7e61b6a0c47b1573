#pragma once

#include "engine/math/Math.h"
#include "engine/visual/RenderTexture.h"

#include <OgreTexture.h>

#include <map>
#include <memory>
#include <vector>

namespace Engine {

class Camera;
class Shaders;
class Visuals;

// The pictures that the world's cameras take: one of the screen's size, and one for each texture
// that a camera draws into.
class Views
{
public:
    explicit Views(Ogre::SceneManager& scene) : scene_(scene) {}
    ~Views();

    void Resize(int width, int height, int samples);
    const Ogre::TexturePtr& Picture() const { return picture_; }
    const Ogre::TexturePtr& TextureFor(const std::shared_ptr<RenderTexture>& texture);

    // First the textures, in a light of their own; then the screen's picture.
    void DrawTextures(Visuals& visuals, Shaders& shaders);
    void DrawPicture();

private:
    struct View
    {
        const Camera* source;
        uint64_t texture; // 0 is the screen
        Ogre::Camera* eye;
        Ogre::SceneNode* node;
        Ogre::Viewport* viewport;
    };
    struct Texture
    {
        std::weak_ptr<RenderTexture> source;
        Ogre::TexturePtr picture; // stands as long as that, also while no camera draws into it
    };
    void Rebuild(const std::vector<Camera*>& cameras);
    void Clear();
    static void Place(const View& view);
    Ogre::TexturePtr MakeTexture(const std::string& name, int width, int height, int samples);

    Ogre::SceneManager& scene_;
    Ogre::TexturePtr picture_;
    std::map<uint64_t, Texture> textures_; // by number
    std::vector<View> views_;
    int samples_ = 0;
};

} // namespace Engine
