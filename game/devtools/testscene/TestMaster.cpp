#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {

// Tells the test scene's components what they ask of the master game manager.
class TestMaster : public Component, public IMasterManagerService
{
public:
    static constexpr int CreationOrder = -1100; // before the managers that build on it

    void Describe(Fields& f) override { f("virtualCamera", virtualCamera); }
    void OnCreated() override { ServiceProvider::AddOrReplaceService<IMasterManagerService>(this); }

    GameMode CurrentGameMode() const override { return mode; }
    void SetCurrentGameMode(GameMode chosen) override { mode = chosen; }
    void SetSpawnParentTransformAsParent(SceneObject& object) override { object.SetParent(nullptr); }
    SceneObject& GetVirtualCamera() const override { return *virtualCamera; }
    SceneObject* Dazu() const override { return nullptr; }

private:
    Ref<SceneObject> virtualCamera;
    GameMode mode = GameMode::SINGLEPLAYER;
};

const RegisterComponent<TestMaster> registration("TestMaster");

} // namespace

} // namespace Tovak
