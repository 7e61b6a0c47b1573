#pragma once

#include "engine/net/SceneManager.h"

namespace Tovak {

// Keeps the runner away from scenes: the match loads its map itself (NetworkSceneSyncer).
class NetworkDummySceneManager : public Engine::SceneManager
{
public:
    void Initialize(Engine::Runner&) override {}
    bool IsReady(const Engine::Runner&) const override { return true; }
    void Shutdown(Engine::Runner&) override {}
};

} // namespace Tovak
