#pragma once

#include "backend/MatchRequests.h"
#include "backend/Result.h"

namespace Backend {

// For the process that starts match servers: a call waits for its answer, and neither a thread nor an open
// connection is left behind, so that the process may fork.
class HostConnection
{
public:
    HostConnection(std::string address, std::string serverKey)
        : address(std::move(address)), serverKey(std::move(serverKey))
    {
    }

    Result OfferPlaces(const OfferPlacesRequest& request, MatchesToStart& matches) const;
    Result MatchEnded(const MatchEndedRequest& request) const;
    Result AddRankPoints(const AddRankPointsRequest& request) const;

private:
    std::string address;
    std::string serverKey;
};

} // namespace Backend
