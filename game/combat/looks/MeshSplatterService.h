#pragma once

#include "game/combat/looks/ISplatterService.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"

#include <memory>

namespace Tovak {

class MeshSplatterService : public ISplatterService,
                            public ISubscriber<OnSubMapExit>,
                            public ISubscriber<OnMapStartEventArgs>
{
public:
    explicit MeshSplatterService(std::unique_ptr<Tovak::SplatterManager> splatterManager);
    ~MeshSplatterService() override;

    Tovak::SplatterManager* SplatterManager() const override { return splatterManager.get(); }
    void Spawn(Engine::Vec3 point) override { Spawn(point, Engine::Vec3(0)); }
    void Spawn(Engine::Vec3 point, Engine::Vec3 direction) override;
    void Handler(const void* sender, const OnSubMapExit& e) override;
    void Handler(const void* sender, const OnMapStartEventArgs& e) override;

private:
    std::unique_ptr<Tovak::SplatterManager> splatterManager;
};

// Where nobody would see them.
class MeshSplatterNullService : public ISplatterService
{
public:
    Tovak::SplatterManager* SplatterManager() const override { return nullptr; }
    void Spawn(Engine::Vec3) override {}
    void Spawn(Engine::Vec3, Engine::Vec3) override {}
};

} // namespace Tovak
