/*
 * Groups the shared texts in one asset, so that code holding it reads them directly as public
 * members. Each one is also named in `Describe`, so a new text needs a line there as well.
 */
#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"

namespace Tovak {

// Texts that several parts of the game show.
class GlobalLocalizedStrings : public Engine::Asset
{
public:
    Engine::LocalizedText MissionCompleteLocalizedText;
    Engine::LocalizedText ItemObtainedLocalizedText;
    Engine::LocalizedText MissionUpdateLocalizedText;
    Engine::LocalizedText CollectablCompleteLocalizedText;
    Engine::LocalizedText EnterMPSearchingErrorText;
    Engine::LocalizedText EnterMPGenericErrorText;
    Engine::LocalizedText EnterMPTooFewPlayersText;
    Engine::LocalizedText EnterMPInRoomExitError;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
