#include "game/ui/framework/badges/NotificationIconUI.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<NotificationIconUI> registration("NotificationIconUI");
}

} // namespace Tovak
