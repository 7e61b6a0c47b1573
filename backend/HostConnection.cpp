#include "backend/HostConnection.h"

#include "backend/RemoteConnection.h"

namespace Backend {

Result HostConnection::OfferPlaces(const OfferPlacesRequest& request, MatchesToStart& matches) const
{
    Reply reply = MatchesToStart();
    Result result = RemoteConnection(address).Send({serverKey, 0, request}, reply);
    matches = std::move(std::get<MatchesToStart>(reply));
    return result;
}

Result HostConnection::MatchEnded(const MatchEndedRequest& request) const
{
    Reply reply;
    return RemoteConnection(address).Send({serverKey, 0, request}, reply);
}

Result HostConnection::AddRankPoints(const AddRankPointsRequest& request) const
{
    Reply reply;
    return RemoteConnection(address).Send({serverKey, 0, request}, reply);
}

} // namespace Backend
