#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/core/pools/Pool.h"
#include "game/items/WeaponSubType.h"

#include <memory>
#include <string>

namespace Engine {
class Template;
}

namespace Tovak {

class IMatchFeed;
class KillDisplayElement;
struct KillData;

// Who defeated whom in a match, and with what.
class KillsDisplayManager : public Engine::Component
{
public:
    KillsDisplayManager();
    ~KillsDisplayManager() override;
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // An empty killer's name: nobody did it. Nothing while the feed is hidden.
    void ShowKill(const std::string& killerName, bool isKillerAlly, const std::string& targetName,
                  bool isTargetAlly, WeaponSubType weaponSubType);

private:
    void OnKillHandler(const KillData& killData);
    void TellDefeat(const KillData& kill, const std::string& killerName) const;
    KillDisplayElement& CreateNewElement();

    Engine::Ref<Engine::SceneObject> displayParent;
    std::shared_ptr<Engine::Template> killDisplayerElementPrefab;
    float duration = 4;
    Engine::LocalizedText defeatedText, defeatedByArenaText, defeatedByOneselfText; // with the killer's name
    std::unique_ptr<Pool<KillDisplayElement>> pool;
};

} // namespace Tovak
