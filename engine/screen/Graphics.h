#pragma once

#include "engine/math/Colors.h"
#include "engine/math/Math.h"

#include <OgrePrerequisites.h>
#include <OgreQuaternion.h>
#include <OgreVector.h>

#include <memory>
#include <string>

namespace Engine {

// Which things a view takes in.
enum SeenBy : uint32_t
{
    SeenInWorld = 1,
    SeenInShadows = 2,
    SeenAsOutline = 4,
    SeenAsSky = 8
};

// OGRE, started with what this game needs and without its dialogs, scripts and log file.
class Graphics
{
public:
    // `window` is the native handle of the window to draw in.
    Graphics(unsigned long window, int width, int height, bool waitForDisplay);
    ~Graphics();

    Ogre::SceneManager& Scene() { return *world_; }
    Ogre::RenderWindow& Window() { return *window_; }
    // Drawn by the processor, for want of a graphics chip.
    bool IsSoftware() const;
    void Resize(int width, int height);
    void BeginFrame();
    void EndFrame();

    bool WritePicture(const std::string& path);

private:
    std::unique_ptr<Ogre::LogManager> log_;
    std::unique_ptr<Ogre::Root> root_;
    Ogre::RenderWindow* window_ = nullptr;
    Ogre::SceneManager* world_ = nullptr;
};

// The world is left-handed, OGRE is not: z changes its sign at this border and nowhere else.
inline Ogre::Vector3 ToOgre(Vec3 v)
{
    return {v.x, v.y, -v.z};
}
inline Ogre::Quaternion ToOgre(Quat q)
{
    return {q.w, -q.x, -q.y, q.z};
}

} // namespace Engine
