/*
 * Listens to the kills of a match and turns each into a row of the feed. While the component is
 * enabled it holds a pool of rows and a listener on the match feed. A kill goes through
 * OnKillHandler, which looks up names and teams, to ShowKill, and if the local player was the
 * target also to TellDefeat, which writes to the middle of the screen.
 */
#include "game/ui/screens/hud/KillsDisplayManager.h"

#include "engine/content/EnumNames.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/text/PlainText.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/rules/IMatchFeed.h"
#include "game/ui/screens/hud/IInGameUIService.h"
#include "game/ui/screens/hud/KillDisplayElement.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<KillsDisplayManager> registration("KillsDisplayManager");
}

// Defined here because the header only names KillDisplayElement, while the pool's code needs its
// full definition.
KillsDisplayManager::KillsDisplayManager() = default;
KillsDisplayManager::~KillsDisplayManager() = default;

void KillsDisplayManager::Describe(Fields& fields)
{
    fields("displayParent", displayParent)("killDisplayerElementPrefab", killDisplayerElementPrefab);
    fields("duration", duration)("defeatedText", defeatedText);
    fields("defeatedByArenaText", defeatedByArenaText)("defeatedByOneselfText", defeatedByOneselfText);
}

void KillsDisplayManager::OnEnabled()
{
    pool = std::make_unique<Pool<KillDisplayElement>>(
        [this]() -> KillDisplayElement& { return CreateNewElement(); }, [](KillDisplayElement&) {});
    if (auto* match = ServiceProvider::FindService<IMatchFeed>()) // another one each time
        match->Kills().Add(this, &KillsDisplayManager::OnKillHandler);
}

void KillsDisplayManager::OnDisabled()
{
    // The match may have gone before this screen, so its feed is looked up again and may be null.
    if (auto* match = ServiceProvider::FindService<IMatchFeed>())
        match->Kills().RemoveAllOf(this);
    pool->Clear();
}

void KillsDisplayManager::OnKillHandler(const KillData& killData)
{
    if (!killData.Target)
        return;
    const WeaponSubType weapon = killData.WeaponSubType();
    Log::Info("ON KILL " + killData.Killer.Text() + " vs " + killData.Target.Text() + " weapon " +
              std::string(NameOf(weapon)));
    const auto& match = Service<IMatchFeed>();
    const uint8_t ownTeam = match.GetPlayer(match.CurrentPlayer()).Team;
    // Stays as constructed if nobody did it; the empty name then tells ShowKill so.
    IMatchFeed::Player killer;
    if (killData.Killer)
        killer = match.GetPlayer(killData.Killer);
    const IMatchFeed::Player target = match.GetPlayer(killData.Target);
    ShowKill(killer.UserName, killer.Team == ownTeam, target.UserName, target.Team == ownTeam, weapon);
    if (killData.Target == match.CurrentPlayer())
        TellDefeat(killData, killer.UserName);
}

// Who was just hurt looks at the middle of the screen, not at the list.
void KillsDisplayManager::TellDefeat(const KillData& kill, const std::string& killerName) const
{
    // The order matters: a missing killer is tested first, then a killer who is his own target,
    // and only what remains is a defeat by another player.
    const LocalizedText& text = !kill.Killer                 ? defeatedByArenaText
                                : kill.Killer == kill.Target ? defeatedByOneselfText
                                                             : defeatedText;
    Service<IInGameUIService>().ShowMessage(text.Get({PlainText(killerName)}));
}

void KillsDisplayManager::ShowKill(const std::string& killerName, bool isKillerAlly,
                                   const std::string& targetName, bool isTargetAlly,
                                   WeaponSubType weaponSubType)
{
    if (!IsActiveAndEnabled())
        return;
    KillDisplayElement& element = pool->RequestObj();
    // A reused row still has its old place among the children. Moving it to the end puts the
    // newest kill last.
    element.Object().SetSiblingIndex(displayParent->ChildCount());
    // A kill without a killer must not count as an ally's, even if the team of an unfilled Player
    // happens to equal ours.
    element.ShowKill(killerName, isKillerAlly && !killerName.empty(), targetName, isTargetAlly, weaponSubType,
                     duration);
}

KillDisplayElement& KillsDisplayManager::CreateNewElement()
{
    // The prefab must contain a KillDisplayElement, as the result of Find is used directly.
    return *killDisplayerElementPrefab->Instantiate(displayParent.Get()).Find<KillDisplayElement>();
}

} // namespace Tovak
