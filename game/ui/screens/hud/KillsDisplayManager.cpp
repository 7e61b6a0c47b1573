#include "game/ui/screens/hud/KillsDisplayManager.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "game/ui/screens/hud/KillDisplayElement.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<KillsDisplayManager> registration("KillsDisplayManager");
}

KillsDisplayManager::KillsDisplayManager() = default;
KillsDisplayManager::~KillsDisplayManager() = default;

void KillsDisplayManager::Describe(Fields& fields)
{
    fields("displayParent", displayParent)("killDisplayerElementPrefab", killDisplayerElementPrefab);
    fields("duration", duration);
}

void KillsDisplayManager::OnEnabled()
{
    pool = std::make_unique<Pool<KillDisplayElement>>(
        [this]() -> KillDisplayElement& { return CreateNewElement(); }, [](KillDisplayElement&) {});
}

void KillsDisplayManager::OnDisabled()
{
    pool->Clear();
}

void KillsDisplayManager::ShowKill(const std::string& killerName, bool isKillerAlly,
                                   const std::string& targetName, bool isTargetAlly,
                                   WeaponSubType weaponSubType)
{
    if (!IsActiveAndEnabled())
        return;
    KillDisplayElement& element = pool->RequestObj();
    element.Object().SetSiblingIndex(displayParent->ChildCount());
    element.ShowKill(killerName, isKillerAlly && !killerName.empty(), targetName, isTargetAlly, weaponSubType,
                     duration);
}

KillDisplayElement& KillsDisplayManager::CreateNewElement()
{
    return *killDisplayerElementPrefab->Instantiate(displayParent.Get()).Find<KillDisplayElement>();
}

} // namespace Tovak
