#pragma once

#include "engine/content/Asset.h"

#include <memory>

namespace Tovak {

class ContainerChanceGenerator;
class RewardContainer;

// Makes rewards of random boxes.
class ContainerRewardWrapper : public Engine::Asset
{
public:
    int Amount = 1;
    std::shared_ptr<Tovak::ContainerChanceGenerator> ContainerChanceGenerator;
    bool OpenContainerOnGrant = false;

    std::shared_ptr<RewardContainer> GetRewardContainer() const; // a new one
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
