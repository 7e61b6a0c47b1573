// Shows a scene or a template of the content, without the game: for those who author them.

#include "engine/content/Content.h"
#include "engine/content/SceneLoading.h"
#include "engine/scene/World.h"
#include "engine/screen/Screen.h"
#include "engine/screen/ui/UiPainter.h"
#include "engine/text/Localization.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Display.h"
#include "engine/visual/Light.h"
#include "engine/visual/Solid.h"

#include <chrono>
#include <cstdio>
#include <iostream>
#include <stdexcept>

using namespace Engine;

namespace {

constexpr const char* Help = R"(Usage: viewer [options] NAME ...
Shows a scene, templates in a row, or both: a map with a piece of its layout.
  --picture FILE     writes a PNG after a second and ends
  --size WxH         of the window, in pixels (1280x720)
  --eye X,Y,Z        where the camera stands
  --look X,Y,Z       what it looks at
  --on PATH          switches an object of the scene on: "Part 2/Inner"
  --quality N        0 (plain) to 3 (everything)
  --seconds N        before the picture is taken (1)
  --content FOLDER
)";

struct Options
{
    std::vector<std::string> names;
    std::string picture, on, content = "content";
    int width = 1280, height = 720, quality = 2;
    Vec3 eye{0, 2.2f, -6}, look{0, 1, 0};
    bool placed = false;
    double seconds = 1;
};

Vec3 ReadPoint(const std::string& text)
{
    Vec3 point(0);
    if (std::sscanf(text.c_str(), "%f,%f,%f", &point.x, &point.y, &point.z) != 3)
        throw std::runtime_error("expected X,Y,Z instead of " + text);
    return point;
}

Options Read(int count, char** arguments)
{
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string argument = arguments[i];
        if (argument.rfind("--", 0) != 0) {
            options.names.push_back(argument);
            continue;
        }
        if (argument == "--help" || i + 1 == count)
            throw std::runtime_error(Help);
        const std::string value = arguments[++i];
        if (argument == "--picture")
            options.picture = value;
        else if (argument == "--content")
            options.content = value;
        else if (argument == "--on")
            options.on = value;
        else if (argument == "--eye") {
            options.eye = ReadPoint(value);
            options.placed = true;
        } else if (argument == "--look")
            options.look = ReadPoint(value);
        else if (argument == "--quality")
            options.quality = std::stoi(value);
        else if (argument == "--seconds")
            options.seconds = std::stod(value);
        else if (argument != "--size" ||
                 std::sscanf(value.c_str(), "%dx%d", &options.width, &options.height) != 2)
            throw std::runtime_error(Help);
    }
    if (options.names.empty())
        throw std::runtime_error(Help);
    return options;
}

void AddStage(World& world)
{
    Form ground;
    ground.kind = FormKind::Ground;
    ground.size = {60, 1, 60};
    ground.color = {0.52f, 0.76f, 0.36f, 1};
    ground.pattern = Pattern::Grass;
    world.AddObject("Ground").AddComponent<Solid>(ground);
    SceneObject& sun = world.AddObject("Sun");
    sun.SetLocalRotation(FromEuler({46, 205, 0}));
    sun.AddComponent<Light>();
}

// What the game itself put there would look for its services.
void RemoveGameParts(const Scene& scene)
{
    for (const SceneObject* root : scene.Roots())
        for (Component* component : root->FindAllInChildren<Component>())
            if (std::string_view(component->Type().info->name()).find("Tovak") != std::string_view::npos)
                component->Remove();
}

void LoadMap(const std::string& name, const std::string& on)
{
    const Scene& scene = LoadSceneAdditive(name);
    if (SceneObject* object = on.empty() ? nullptr : scene.FindObject(on))
        object->SetActive(true);
    RemoveGameParts(scene);
}

void Show(World& world, const Options& options)
{
    const World::Building building(world);
    std::vector<std::string> templates;
    for (const std::string& name : options.names)
        if (!Content::HasScene(name))
            templates.push_back(name);
        else
            LoadMap(name, options.on);
    if (templates.size() == options.names.size())
        AddStage(world);
    float x = -1.6f * static_cast<float>(templates.size() - 1) / 2;
    for (const std::string& name : templates) {
        Instantiate(name).SetLocalPosition({x, 0, 0});
        x += 1.6f;
    }
    RemoveGameParts(world.ActiveScene());
    if (options.placed || !Camera::Main()) {
        SceneObject& eye = world.AddObject("Viewer");
        eye.SetLocalPosition(options.eye);
        eye.LookAt(options.look);
        eye.AddComponent<Camera>().depth = 100;
    }
}

} // namespace

int main(int count, char** arguments)
try {
    const auto start = std::chrono::steady_clock::now();
    const Options options = Read(count, arguments);
    Localization::Load(options.content + "/texts");
    Content::Load(options.content);
    World world;
    world.System<Display>().SetQuality(options.quality);
    Screen::Options window;
    window.title = options.names.front();
    window.width = options.width;
    window.height = options.height;
    window.waitForDisplay = options.picture.empty();
    Screen screen(window);
    UiPainter painter(screen);
    screen.AddPainter(painter);
    Show(world, options);
    screen.Step();
    const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
    std::cerr << "first picture after " << taken.count() << " s\n";
    if (options.picture.empty()) {
        screen.Run();
        return 0;
    }
    while (world.GetTime().Game() < options.seconds)
        world.Frame();
    return screen.SavePicture(options.picture) ? 0 : 1;
} catch (const std::exception& failure) {
    std::cerr << failure.what() << '\n';
    return 1;
}
