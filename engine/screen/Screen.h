#pragma once

#include "engine/math/Math.h"

#include <memory>
#include <string>

namespace Engine {

class Icon;
class Painter;
class RenderTexture;

// The window: shows the world, brings it the player's fingers and keys, and drives its frames.
// The world needs none of this.
class Screen
{
public:
    struct Options
    {
        std::string title = "Tovak";
        int width = 1280, height = 720;
        bool waitForDisplay = true; // no more pictures than the display shows
        std::string shaders = {};   // their folder, while the content is still being read
    };
    // Raises std::runtime_error when there is no display.
    explicit Screen(const Options& options);
    ~Screen();
    Screen(const Screen&) = delete;

    void SetIcon(const Icon& icon); // the window's, where the system shows its programs

    // Painters paint in the order in which they were added.
    void AddPainter(Painter& painter);

    // Plays at the pace of real time until the world quits.
    void Run();
    // Plays a single frame at once, for scripts. Pictures are drawn now and then, for who looks on.
    void Step();

    // Only our own part of a picture, all that the renderer needs: to measure how long it takes.
    void Prepare();
    // Writes what is to be seen now as a PNG. False when the file can't be written.
    bool SavePicture(const std::string& path);

    // For ImGui::Image: the picture that cameras draw into it.
    void* TextureId(const std::shared_ptr<RenderTexture>& texture);

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

} // namespace Engine
