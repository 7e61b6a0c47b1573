#include "engine/screen/ui/UiPainter.h"

#include "engine/scene/World.h"
#include "engine/screen/Labels.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Ui.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Display.h"

#include <imgui.h>

namespace Engine {

void UiPainter::Paint()
{
    World& world = World::Get();
    Ui& ui = world.System<Ui>();
    ui.Flush();
    ImDrawList& list = *ImGui::GetBackgroundDrawList();
    const Camera* camera = Camera::Main();
    if (camera)
        PaintBars(list, *camera);
    brush_.Begin(list, world.System<Display>().Size());
    if (camera)
        PaintTexts(brush_, *camera);
    for (const Canvas* canvas : ui.Canvases())
        PaintCanvas(*canvas);
    brush_.End();
}

void UiPainter::PaintCanvas(const Canvas& canvas)
{
    float alpha = 1;
    int clips = 0;
    const Canvas* outermost = &canvas;
    for (const SceneObject* above = canvas.Object().Parent(); above; above = above->Parent()) {
        if (const CanvasGroup* group = above->Find<CanvasGroup>(); group && group->IsEnabled())
            alpha *= group->Alpha();
        if (const Rect* rect = above->Find<Rect>(); rect && above->Find<ClipArea>()) {
            brush_.PushClip(rect->ScreenArea());
            ++clips;
        }
        if (const Canvas* outer = above->Find<Canvas>())
            outermost = outer;
    }
    PaintTree(canvas.Object(), alpha, outermost->ScaleFactor());
    for (; clips > 0; --clips)
        brush_.PopClip();
}

// Most of a long list is out of sight. What hangs over a member's edge is still seen when it is near.
bool UiPainter::IsNear(const SceneObject& member, float canvasScale)
{
    const Rect* rect = member.Find<Rect>();
    if (!rect)
        return true;
    const Area area = rect->LocalArea();
    brush_.SetPlace(member, canvasScale);
    return !brush_.IsClipped({area.min - area.Size(), area.max + area.Size()});
}

void UiPainter::PaintTree(const SceneObject& object, float alpha, float canvasScale)
{
    const Rect* rect = nullptr;
    bool clips = false, isList = false;
    for (const auto& component : object.Components()) {
        if (!component->IsEnabled())
            continue;
        const ComponentType& type = component->Type();
        if (const auto* group = type.Cast<CanvasGroup>(component.get()))
            alpha *= group->Alpha();
        else if (const auto* own = type.Cast<Rect>(component.get()))
            rect = own;
        else if (type.Cast<ClipArea>(component.get()))
            clips = true;
        else if (type.Cast<LayoutGroup>(component.get()))
            isList = true;
    }
    if (alpha <= 0)
        return;
    if (rect)
        for (const auto& component : object.Components())
            if (const auto* graphic = component->Type().Cast<Graphic>(component.get());
                graphic && component->IsEnabled()) {
                brush_.SetPlace(object, canvasScale);
                if (graphic->IsLoose() || !brush_.IsClipped(rect->LocalArea()))
                    graphic->Paint(brush_, alpha);
            }
    if (clips && rect)
        brush_.PushClip(rect->ScreenArea());
    for (size_t i = 0; i < object.ChildCount(); ++i)
        if (const SceneObject& child = object.Child(i); child.IsActive() && !child.Find<Canvas>())
            if (!isList || IsNear(child, canvasScale))
                PaintTree(child, alpha, canvasScale);
    if (clips && rect)
        brush_.PopClip();
}

} // namespace Engine
