/*
 * Registers the asset type and ties each shared text to the field name it has in content. The
 * class has no other logic.
 */
#include "game/core/localization/GlobalLocalizedStrings.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<GlobalLocalizedStrings> registration("GlobalLocalizedStrings");
}

void GlobalLocalizedStrings::Describe(Engine::Fields& f)
{
    // The quoted names are separate from the members', so renaming a member alone leaves the
    // field's name as it was.
    f("MissionCompleteLocalizedText", MissionCompleteLocalizedText);
    f("ItemObtainedLocalizedText", ItemObtainedLocalizedText);
    f("MissionUpdateLocalizedText", MissionUpdateLocalizedText);
    f("CollectablCompleteLocalizedText", CollectablCompleteLocalizedText);
    f("EnterMPSearchingErrorText", EnterMPSearchingErrorText);
    f("EnterMPGenericErrorText", EnterMPGenericErrorText);
    f("EnterMPTooFewPlayersText", EnterMPTooFewPlayersText);
    f("EnterMPInRoomExitError", EnterMPInRoomExitError);
}

} // namespace Tovak
