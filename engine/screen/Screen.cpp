#include "engine/screen/Screen.h"

#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/screen/Finish.h"
#include "engine/screen/Graphics.h"
#include "engine/screen/InterfaceDrawing.h"
#include "engine/screen/Painter.h"
#include "engine/screen/Shaders.h"
#include "engine/screen/Window.h"
#include "engine/screen/WorldDrawing.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Display.h"
#include "engine/visual/Environment.h"
#include "engine/visual/Visuals.h"

#include <OgreRenderWindow.h>

#include <chrono>
#include <ctime>
#include <thread>

namespace Engine {

namespace {

// Counts on while the machine sleeps, which the standard library's clocks do not.
struct Clock
{
    using duration = std::chrono::nanoseconds;
    using rep = duration::rep;
    using period = duration::period;
    using time_point = std::chrono::time_point<Clock>;
    static constexpr bool is_steady = true;

    static time_point now()
    {
        timespec time{};
        clock_gettime(CLOCK_BOOTTIME, &time);
        return time_point(std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec));
    }
};

constexpr double FrameSeconds = Time::FrameSeconds;
constexpr auto PictureBreak = std::chrono::milliseconds(100);
constexpr int MostFramesAtOnce = 8; // a display of 8 pictures a second still plays at full speed

} // namespace

struct Screen::Parts
{
    explicit Parts(const Options& options)
        : window(options.title, options.width, options.height, options.fullscreen),
          graphics(window.NativeHandle(), static_cast<int>(window.Size().x),
                   static_cast<int>(window.Size().y), options.waitForDisplay),
          shaders(Content::Folder() + "/shaders"), world(graphics.Scene(), shaders),
          finish(graphics.Window(), shaders), interface(finish.Scene(), shaders)
    {
    }

    void FitWindow(int bestQuality);
    void FitWindow() { FitWindow(graphics.IsSoftware() ? 1 : 3); }
    void PlayFrames();
    void Draw();

    Window window;
    Graphics graphics;
    Shaders shaders;
    WorldDrawing world;
    Finish finish;
    InterfaceDrawing interface;
    std::vector<Painter*> painters;
    Vec2 size{0};
    int quality = -1;
    Clock::time_point last = Clock::now(), drawn;
    double owed = FrameSeconds; // real seconds not yet played
};

Screen::Screen(const Options& options) : parts_(std::make_unique<Parts>(options))
{
    parts_->FitWindow();
    World::Get().System<Display>().SetRefreshRates(parts_->window.RefreshRates());
}

Screen::~Screen() = default;

void Screen::AddPainter(Painter& painter)
{
    parts_->painters.push_back(&painter);
    painter.Prepare();
}

void Screen::Run()
{
    while (!World::Get().IsQuitting()) {
        parts_->window.HandleEvents();
        if (parts_->window.IsHidden() && !World::Get().IsQuitting()) {
            parts_->window.Rest();
            continue;
        }
        parts_->FitWindow();
        parts_->PlayFrames();
        const Display& display = World::Get().System<Display>();
        parts_->window.KeepAwake(!display.IsSleepAllowed());
        // A little early rather than a whole frame late.
        const double apart = 1.0 / std::max(display.TargetFrameRate(), 1) - FrameSeconds / 2;
        if (Clock::now() - parts_->drawn > std::chrono::duration<double>(apart))
            parts_->Draw();
    }
}

void Screen::Step()
{
    parts_->window.HandleEvents();
    parts_->FitWindow();
    World::Get().Frame();
    if (Clock::now() - parts_->drawn > PictureBreak)
        parts_->Draw();
}

// Follows the window's size and the chosen quality.
void Screen::Parts::FitWindow(int bestQuality)
{
    Display& display = World::Get().System<Display>();
    const Vec2 now = window.Size();
    const int wanted = std::min(display.Quality(), bestQuality);
    if (now.x < 1 || now.y < 1 || (now == size && wanted == quality))
        return;
    size = now;
    quality = wanted;
    graphics.Resize(static_cast<int>(size.x), static_cast<int>(size.y));
    // Smooth edges cost a graphics chip little, and a processor half a frame.
    const bool smooth = quality >= (graphics.IsSoftware() ? 2 : 1);
    world.Resize(static_cast<int>(size.x), static_cast<int>(size.y), quality, smooth);
    finish.SetPicture(world.GetViews().Picture());
    display.SetSize(size);
}

// As many frames of 1/60 s as real time went by.
void Screen::Parts::PlayFrames()
{
    World& scene = World::Get();
    const auto now = Clock::now();
    owed += std::chrono::duration<double>(now - std::exchange(last, now)).count();
    if (owed < FrameSeconds) {
        std::this_thread::sleep_for(std::chrono::duration<double>(FrameSeconds - owed));
        return PlayFrames();
    }
    if (const double most = MostFramesAtOnce * FrameSeconds; owed > most) {
        scene.GetTime().Skip(owed - most); // the machine slept, or cannot keep up
        owed = most;
    }
    do { // the last frame still comes after the order to quit
        scene.Frame();
        owed -= FrameSeconds;
    } while (owed >= FrameSeconds && !scene.IsQuitting());
}

void Screen::Parts::Draw()
{
    World& scene = World::Get();
    Visuals& visuals = scene.System<Visuals>();
    const Camera* main = Camera::Main();
    graphics.BeginFrame();
    interface.Begin(size.x, size.y, static_cast<float>(FrameSeconds));
    for (Painter* painter : painters)
        painter->Paint();
    interface.End();
    world.Draw(scene, main);
    const Environment* air = visuals.All<Environment>().Latest();
    finish.Draw(main, air ? air->saturation : 1, shaders);
    graphics.Window().swapBuffers();
    graphics.EndFrame();
    drawn = Clock::now();
}

bool Screen::SavePicture(const std::string& path)
{
    parts_->FitWindow(3); // a picture may take its time
    parts_->Draw();
    return parts_->graphics.WritePicture(path);
}

void* Screen::TextureId(const RenderTexture& texture)
{
    return InterfaceDrawing::IdOf(parts_->world.GetViews().TextureFor(texture));
}

} // namespace Engine
