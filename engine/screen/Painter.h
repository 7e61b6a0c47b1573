#pragma once

namespace Engine {

// Draws over the world once a frame, into the draw lists of an open ImGui frame (sizes in pixels,
// y down). Register it with Screen::AddPainter.
class Painter
{
public:
    virtual ~Painter() = default;
    // Before the first frame: fonts go into ImGui::GetIO().Fonts here.
    virtual void Prepare() {}
    virtual void Paint() = 0;
};

} // namespace Engine
