#pragma once

#include "engine/content/Asset.h"

namespace Tovak {

// An online mode.
class GameModeConfig : public Engine::Asset
{
public:
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
