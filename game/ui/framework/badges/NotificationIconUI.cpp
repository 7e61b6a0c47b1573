/*
 * Registers the badge component for content and ties its one content field to `notification`.
 */
#include "game/ui/framework/badges/NotificationIconUI.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<NotificationIconUI> registration("NotificationIconUI");
}

void NotificationIconUI::Describe(Engine::Fields& fields)
{
    fields("notification", notification);
}

} // namespace Tovak
