/*
 * Writes a log line when it is created, started, enabled and disabled, so that the log shows the
 * order of these four calls.
 */
#include "engine/log/Log.h"
#include "engine/scene/Component.h"

using namespace Engine;

namespace Tovak {

namespace {

// Tells of its own life.
class TestAwake : public Component
{
public:
    void OnCreated() override { Log::Info("AWAKE"); }
    void OnStart() override { Log::Info("START!"); }
    void OnEnabled() override { Log::Info("ENABLE"); }
    void OnDisabled() override { Log::Info("DISABLE"); }
};

const RegisterComponent<TestAwake> registration("TestAwake");

} // namespace

} // namespace Tovak
