/*
 * Hangs a copy of a template on each tracked enemy that has an inventory. Toggle only flips the
 * flag and clears what is there; OnUpdate does the adding, which is how enemies that appear later
 * get theirs.
 */
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/combat/IAttackable.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/items/inventory/Inventory.h"

using namespace Engine;

namespace Tovak {

namespace {

// Its button shows the numbers of all enemies, also of those still to come, and hides them again.
class EnemyStatsSwitch : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("button", button)("stats", stats);
        f.Check(stats != nullptr, "stats", "the name of a template");
    }
    void OnStart() override { button->Clicked.Add(this, &EnemyStatsSwitch::Toggle); }
    void OnUpdate() override
    {
        if (!isShown)
            return;
        // Drops references whose object is gone, so the list doesn't grow as enemies come and go.
        std::erase(shown, nullptr);
        for (IAttackable* enemy : Service<ITracker<IAttackable>>().GetAll()) {
            auto* const body = dynamic_cast<Component*>(enemy);
            // A child with the template's name means that this enemy was served in an earlier
            // update.
            if (body && body->Find<Inventory>() && !body->Object().FindChild(stats->Name()))
                shown.emplace_back(stats->Instantiate(&body->Object()));
        }
    }

private:
    void Toggle()
    {
        isShown = !isShown;
        // The list is emptied before its objects are destroyed. When switching on, it is already
        // empty.
        for (const Ref<SceneObject>& numbers : std::exchange(shown, {}))
            if (numbers)
                numbers->Destroy();
    }

    Ref<Button> button;
    std::shared_ptr<Template> stats;
    std::vector<Ref<SceneObject>> shown;
    bool isShown = false;
};

const RegisterComponent<EnemyStatsSwitch> registration("EnemyStatsSwitch");

} // namespace

} // namespace Tovak
