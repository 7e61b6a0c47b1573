// Until the match flow brings its own, which then take their place.
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/multiplayer/session/NetworkSession.h"

namespace Tovak {

[[gnu::weak]] std::vector<PlayerInfo> NetworkSession::GetPlayerInfos() const
{
    return {};
}

[[gnu::weak]] const std::string& MultiplayerManager::ServerPortName() const
{
    static const std::string name = "match";
    return name;
}

} // namespace Tovak
