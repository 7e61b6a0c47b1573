#pragma once

#include <memory>
#include <string>

namespace Engine {

class Scene;

// A scene on its way: read in one frame, built over the next ones, switched on in the last.
class SceneLoad
{
public:
    virtual ~SceneLoad() = default;
    virtual bool IsDone() const = 0;
    virtual Scene* Loaded() const = 0; // none until done, or when it failed (the log says why)
    virtual float Progress() const = 0;
};

// Builds the scene within the call. Additive leaves the others; single unloads them first.
Scene& LoadScene(const std::string& name);
Scene& LoadSceneAdditive(const std::string& name);
// The same over several frames, so that what runs goes on smoothly.
std::shared_ptr<SceneLoad> BeginLoadingScene(const std::string& name);
// Reads what the next load of this scene would read first: on another thread, while nobody uses the content.
void ReadSceneAhead(const std::string& name);

} // namespace Engine
