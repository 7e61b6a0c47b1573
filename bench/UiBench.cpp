#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"
#include "engine/visual/Display.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

// 200 widgets: 20 rows of icon, name and seven boxes in a list, all under one canvas.
struct Interface
{
    Interface()
    {
        SceneObject& canvas = world.AddObject("Canvas");
        canvas.AddComponent<Canvas>();
        SceneObject& list = canvas.AddChild("List");
        list.AddComponent<Rect>().FillParent();
        list.AddComponent<Column>();
        for (int i = 0; i < 20; ++i) {
            SceneObject& row = list.AddChild("Row");
            row.AddComponent<Rect>().SetSize({900, 50});
            row.AddComponent<Row>();
            for (int j = 0; j < 8; ++j) {
                SceneObject& box = row.AddChild("Box");
                box.AddComponent<Rect>().SetSize({40, 40});
                box.AddComponent<Image>();
            }
            label = &row.AddChild("Name").AddComponent<Label>();
            label->GetRect();
            label->SetText("Row " + std::to_string(i));
        }
        world.Frame();
    }
    World world;
    Label* label = nullptr;
};

void IdleInterface(benchmark::State& state)
{
    Interface interface;
    for (auto _ : state)
        interface.world.Frame();
}
BENCHMARK(IdleInterface);

void OneTextChanges(benchmark::State& state)
{
    Interface interface;
    int number = 0;
    for (auto _ : state) {
        interface.label->SetText(std::to_string(++number));
        interface.world.Frame();
    }
}
BENCHMARK(OneTextChanges);

void WindowIsResized(benchmark::State& state)
{
    Interface interface;
    float width = 1000;
    for (auto _ : state) {
        interface.world.System<Display>().SetSize({width = 2001 - width, 720});
        interface.world.Frame();
    }
}
BENCHMARK(WindowIsResized);

} // namespace
