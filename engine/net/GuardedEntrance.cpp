#include "engine/net/GuardedEntrance.h"

#include "engine/net/match/JoinRequest.h"
#include "engine/net/match/NetworkedLayout.h"

#include <algorithm>

namespace Engine {

void GuardedEntrance::Open(const StartArgs& args, std::function<void(Way)> answer)
{
    session_ = args.sessionName;
    Entrance::Open(args, std::move(answer));
}

std::vector<uint8_t> GuardedEntrance::Introduction(const StartArgs& args)
{
    return JoinRequest{NetworkedLayout(), session_, args.playerId, args.token}.Write();
}

void GuardedEntrance::Admit(std::span<const uint8_t> introduction, std::function<void(Answer)> answer)
{
    const std::optional<JoinRequest> request = JoinRequest::Read(introduction);
    if (!request)
        return answer({EndReason::Error});
    if (request->layout != NetworkedLayout())
        return answer({EndReason::IncompatibleVersion});
    if (request->sessionName != session_)
        return answer({EndReason::SessionNotFound});
    const std::string& id = request->playerId;
    if (!expected_.empty() && std::ranges::find(expected_, id) == expected_.end())
        return answer({EndReason::ConnectionRefused});
    if (id.empty())
        return answer({EndReason::InvalidAuthentication});
    authenticate_(id, request->token, [id, answer = std::move(answer)](EndReason reason) {
        answer({reason, reason == EndReason::Ok ? id : std::string()});
    });
}

} // namespace Engine
