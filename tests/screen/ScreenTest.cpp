#include "engine/screen/Screen.h"
#include "engine/scene/World.h"
#include "engine/screen/ParticleFlight.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Display.h"
#include "engine/visual/Particles.h"
#include "engine/visual/RenderTexture.h"
#include "tests/common/SourceFolder.h"

#include <OgreTextureManager.h>
#include <SDL.h>

#include <gtest/gtest.h>

#include <cstdlib>

using namespace Engine;

namespace {

size_t CountTextures()
{
    auto all = Ogre::TextureManager::getSingleton().getResourceIterator();
    return static_cast<size_t>(std::distance(all.begin(), all.end()));
}

} // namespace

// Between two pictures, a new source may take the memory of an old one.
TEST(ParticleFlightTest, ANewSourceBeginsAnew)
{
    World world;
    ParticleFlight flight;
    for (const int burst : {5, 3}) {
        auto& source = world.AddObject("Burst").AddComponent<Particles>();
        source.burst = burst;
        flight.Follow(source, 0);
        EXPECT_EQ(flight.All().size(), static_cast<size_t>(burst));
        source.Object().Destroy();
        world.Frame();
    }
}

// Needs a display, as the window's tests do.
TEST(ScreenTest, PicturesGoWithWhatTheyShow)
{
    if (!std::getenv("DISPLAY"))
        GTEST_SKIP() << "no display";
    World world;
    Screen screen({.width = 640,
                   .height = 360,
                   .waitForDisplay = false,
                   .shaders = SourceFolder() + "/content/shaders"});
    world.AddObject("Eye").AddComponent<Camera>();
    const auto show = [&] {
        world.Frame();
        EXPECT_TRUE(screen.SavePicture(testing::TempDir() + "picture.png"));
    };
    show();
    const size_t before = CountTextures();
    for (int i = 0; i < 4; ++i) {
        world.System<Display>().SetQuality(i);
        auto texture = std::make_shared<RenderTexture>(64 + i, 32);
        SceneObject& stage = world.AddObject("Stage");
        stage.AddComponent<Camera>().target = texture;
        show();
        void* const seen = screen.TextureId(texture);
        stage.Destroy();
        show();
        EXPECT_EQ(screen.TextureId(texture), seen) << "it may still be shown";
    }
    show();
    EXPECT_LE(CountTextures(), before + 1);
}
