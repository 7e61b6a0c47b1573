#pragma once

#include "engine/content/Asset.h"

namespace Tovak {

// How players of this build come together.
class MultiplayerMasterConfig : public Engine::Asset
{
public:
    bool AllowClientAsServer = false; // without matchmaking, whoever finds no match holds one himself
    bool BackendServer = false;       // unused, as is the index below
    bool UseMatchMaking = false;      // the backend brings players together and starts their server
    std::string ServerPortName;       // of the port that players join, among those of a matched server
    int ConfigurationIndex = 0;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
