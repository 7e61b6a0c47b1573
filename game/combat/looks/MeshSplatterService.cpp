#include "game/combat/looks/MeshSplatterService.h"

#include "game/combat/looks/SplatterManager.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

MeshSplatterService::MeshSplatterService(std::unique_ptr<Tovak::SplatterManager> splatterManager)
    : splatterManager(std::move(splatterManager))
{
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnSubMapExit>(this);
    events.Subscribe<OnMapStartEventArgs>(this);
}

MeshSplatterService::~MeshSplatterService() = default;

void MeshSplatterService::Spawn(Engine::Vec3 point, Engine::Vec3 direction)
{
    splatterManager->Spawn(point, direction);
}

void MeshSplatterService::Handler(const void*, const OnSubMapExit&)
{
    splatterManager->Clear();
}

void MeshSplatterService::Handler(const void*, const OnMapStartEventArgs&)
{
    splatterManager->Clear();
}

} // namespace Tovak
