#include "engine/screen/Window.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"

#include <SDL.h>

#include <gmock/gmock.h>

#include <cstdlib>

using namespace Engine;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

class Listener : public Component
{
public:
    std::vector<std::string> heard;
    void OnApplicationPause(bool paused) override { heard.push_back(paused ? "pause" : "resume"); }
    void OnApplicationFocus(bool focused) override { heard.push_back(focused ? "focus" : "blur"); }
    void OnApplicationQuit() override { heard.push_back("quit"); }
};

// Needs a display; without one these tests have nothing to say.
struct WindowTest : testing::Test
{
    World world;
    std::unique_ptr<Window> window;
    Listener* listener = nullptr;
    bool isTelling = false;

    void SetUp() override
    {
        if (!std::getenv("DISPLAY"))
            GTEST_SKIP() << "no display";
        window = std::make_unique<Window>("Test", 800, 400);
        listener = &world.AddObject("Listener").AddComponent<Listener>();
        world.Frame();
        window->HandleEvents();
        listener->heard.clear();
        SDL_SetEventFilter(
            [](void* test, SDL_Event*) { return int(static_cast<WindowTest*>(test)->isTelling); }, this);
    }
    void TearDown() override { SDL_SetEventFilter(nullptr, nullptr); }
    // What the display itself has to say comes at any moment, and isn't heard.
    void Tell(SDL_Event event)
    {
        isTelling = true;
        SDL_PushEvent(&event);
        isTelling = false;
    }
    void Happens(SDL_WindowEventID what)
    {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = static_cast<Uint8>(what);
        Tell(event);
    }
    void Finger(SDL_EventType type, SDL_FingerID finger, float x, float y)
    {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = finger;
        event.tfinger.x = x;
        event.tfinger.y = y;
        Tell(event);
    }
};

} // namespace

TEST_F(WindowTest, PauseIsReportedBeforeQuit)
{
    Happens(SDL_WINDOWEVENT_MINIMIZED);
    Happens(SDL_WINDOWEVENT_HIDDEN);
    window->HandleEvents();
    EXPECT_TRUE(window->IsHidden());
    Happens(SDL_WINDOWEVENT_RESTORED);
    window->HandleEvents();
    EXPECT_FALSE(window->IsHidden());
    SDL_Event close{};
    close.type = SDL_QUIT;
    Tell(close);
    window->HandleEvents();
    EXPECT_THAT(listener->heard, ElementsAre("pause", "resume", "pause", "quit"));
    EXPECT_TRUE(world.IsQuitting());
}

TEST_F(WindowTest, FingersKeepTheirNumbersAndAreLetGoWithTheFocus)
{
    Finger(SDL_FINGERDOWN, 9001, 0.25f, 0.75f);
    Finger(SDL_FINGERDOWN, 9002, 0.75f, 0.75f);
    Finger(SDL_FINGERUP, 9001, 0.25f, 0.75f);
    Finger(SDL_FINGERDOWN, 9003, 0.5f, 0.5f);
    window->HandleEvents();
    world.Frame();
    std::vector<std::pair<int, TouchPhase>> seen;
    const auto look = [&] {
        seen.clear();
        for (const Touch& touch : world.System<Input>().Touches())
            seen.emplace_back(touch.finger, touch.phase);
    };
    look();
    EXPECT_THAT(seen, ElementsAre(std::pair(1, TouchPhase::Down), std::pair(2, TouchPhase::Down),
                                  std::pair(1, TouchPhase::Up), std::pair(1, TouchPhase::Down)));
    EXPECT_EQ(world.System<Input>().Touches()[0].position, Vec2(200, 100));
    Happens(SDL_WINDOWEVENT_FOCUS_LOST);
    window->HandleEvents();
    world.Frame();
    look();
    EXPECT_THAT(seen,
                UnorderedElementsAre(std::pair(1, TouchPhase::Cancel), std::pair(2, TouchPhase::Cancel)));
}

TEST_F(WindowTest, KeysThatPlayersReachForCountByTheirPlace)
{
    // Keyboards of France, Russia and France again: what is printed on the key differs.
    const std::tuple<SDL_Scancode, SDL_Keycode, Key> pressed[] = {
        {SDL_SCANCODE_W, SDLK_z, Key::W},
        {SDL_SCANCODE_D, 0x432, Key::D},
        {SDL_SCANCODE_2, 0xe9, Key::Two},
        {SDL_SCANCODE_TAB, SDLK_ESCAPE, Key::Escape}};
    for (const auto& [place, printed, key] : pressed) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.scancode = place;
        event.key.keysym.sym = printed;
        Tell(event);
        window->HandleEvents();
        world.Frame();
        EXPECT_TRUE(world.System<Input>().WasPressed(key)) << printed;
    }
}

TEST_F(WindowTest, AHeldKeyCountsAgainOnlyWhereItDeletes)
{
    const Input& input = world.System<Input>();
    for (const auto& [code, key, again] :
         {std::tuple(SDLK_BACKSPACE, Key::Backspace, true), std::tuple(SDLK_SPACE, Key::Space, false)})
        for (const bool repeat : {false, true}) {
            SDL_Event event{};
            event.type = SDL_KEYDOWN;
            event.key.keysym.sym = code;
            event.key.repeat = repeat;
            Tell(event);
            window->HandleEvents();
            world.Frame();
            EXPECT_EQ(input.WasPressed(key), again || !repeat);
            EXPECT_TRUE(input.IsDown(key));
        }
    Happens(SDL_WINDOWEVENT_FOCUS_LOST);
    window->HandleEvents();
    world.Frame();
    EXPECT_FALSE(input.IsDown(Key::Space));
}
