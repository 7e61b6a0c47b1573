#include "engine/content/SceneLoading.h"
#include "engine/scene/World.h"

namespace Tovak {

namespace {

// Hands over to the main scene once the first pictures have been drawn.
class EntrySceneLoader : public Engine::Component
{
public:
    void OnStart() override { StartRoutine(LoadMainScene()); }

private:
    Engine::Routine LoadMainScene()
    {
        for (int frame = 0; frame < 3; ++frame)
            co_await Engine::NextFrame();
        Engine::LoadScene("Main");
    }
};

const Engine::RegisterComponent<EntrySceneLoader> registration("EntrySceneLoader");

} // namespace

} // namespace Tovak
