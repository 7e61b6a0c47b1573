#pragma once

namespace Engine {

class Camera;
class Visuals;

// Paints the world's floating texts and bars into ImGui's background list, below the interface.
void PaintLabels(Visuals& visuals, const Camera& camera, float screenHeight);

} // namespace Engine
