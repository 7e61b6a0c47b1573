#pragma once

#include "engine/content/Asset.h"
#include "engine/scene/Event.h"

namespace Tovak {

// What it costs to bring the fallen hero back.
class RevivalData : public Engine::Asset
{
public:
    int gemsToRevive = 0;
    Engine::Event<> OnRevive;

    void Revive();
    bool TryReviveWithGems(); // false when he can't pay
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
