#pragma once

struct ImDrawList;

namespace Engine {

class Camera;
class DrawListBrush;

// The world's floating bars and texts, below the interface.
void PaintBars(ImDrawList& list, const Camera& camera);
void PaintTexts(DrawListBrush& brush, const Camera& camera);

} // namespace Engine
