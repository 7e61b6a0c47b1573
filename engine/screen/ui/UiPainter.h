#pragma once

#include "engine/screen/Painter.h"
#include "engine/screen/ui/DrawListBrush.h"

namespace Engine {

class Canvas;
class SceneObject;

// Paints the world's floating labels and, over them, its canvases.
class UiPainter final : public Painter
{
public:
    explicit UiPainter(Screen& screen) : brush_(screen) {}
    void Paint() override;

private:
    void PaintCanvas(const Canvas& canvas);
    bool IsNear(const SceneObject& member, float canvasScale);
    void PaintTree(const SceneObject& object, float alpha, float canvasScale);

    DrawListBrush brush_;
};

} // namespace Engine
