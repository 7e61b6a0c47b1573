#pragma once

#include "engine/screen/FullScreen.h"

#include <OgreTexture.h>

#include <array>

namespace Engine {

class Camera;
class Shaders;

// Brings the finished picture of the world to the window: blurred, aged or coloured as its camera
// asks. The interface is drawn over it in the same scene.
class Finish
{
public:
    Finish(Ogre::RenderWindow& window, Shaders& shaders);
    ~Finish();

    // Where the interface is drawn, with this visibility flag.
    Ogre::SceneManager& Scene() { return scene_; }
    static constexpr uint32_t InterfaceFlag = 4;

    void SetPicture(const Ogre::TexturePtr& picture);
    // `camera` is the main one; none when the world shows nothing.
    void Draw(const Camera* camera, float saturation, Shaders& shaders);

private:
    void Blur();

    Ogre::RenderWindow& window_;
    Ogre::SceneManager& scene_;
    Ogre::Camera* camera_;
    std::array<Ogre::MaterialPtr, 2> blurMaterials_;
    Ogre::MaterialPtr material_;
    std::array<Ogre::TexturePtr, 2> blurred_; // a quarter as wide and high; the second is the result
    std::unique_ptr<FullScreen> across_, down_, finish_;
};

} // namespace Engine
