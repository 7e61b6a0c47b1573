#include "engine/log/Log.h"
#include "engine/net/Runner.h"

namespace Tovak {

namespace {

// For trying out a line: writes down each tick, and whether it runs for the first time.
class TestNetbehaviour : public Engine::NetworkBehaviour
{
public:
    void OnTick() override
    {
        const char* source = IsProxy() ? "Snapshots" : "Predicted";
        Engine::Log::Info(source + (" " + std::to_string(Tick())) + " isF " +
                          (GetRunner().IsForward() ? "True" : "False"));
    }
};

const Engine::RegisterComponent<TestNetbehaviour> registration("TestNetbehaviour");

} // namespace

} // namespace Tovak
