#include "engine/content/Fields.h"
#include "engine/scene/Component.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/core/ServiceProvider.h"

#include <algorithm>
#include <vector>

using namespace Engine;

namespace Tovak {

namespace {

// A place looks different on each difficulty: its levels are played at noon, at sunset and at night.
class TimeOfDay : public Component
{
public:
    void Describe(Fields& f) override { f("times", times); }
    void OnCreated() override
    {
        const auto* maps = ServiceProvider::FindService<IMapsManagerService>();
        if (!maps || times.empty())
            return;
        const size_t now = std::min(static_cast<size_t>(maps->SelectedLevelDifficulty()), times.size() - 1);
        for (size_t i = 0; i < times.size(); ++i)
            times[i]->SetActive(i == now);
    }

private:
    std::vector<Ref<SceneObject>> times; // by difficulty; as authored, the first is on
};

const RegisterComponent<TimeOfDay> registration("TimeOfDay");

} // namespace

} // namespace Tovak
