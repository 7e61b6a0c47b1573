#include "engine/animation/StateBehaviour.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"

using namespace Engine;

namespace Tovak {

namespace {

// Tells when an animator comes into its state, and leaves it.
class AnimEventsDebug : public StateBehaviour
{
public:
    void Describe(Fields& f) override { f("_name", _name); }
    void OnEnter(Animator&, float) override { Log::Info("On State Enter!" + _name); }
    void OnExit(Animator&) override { Log::Info("On State Exit!" + _name); }

private:
    std::string _name;
};

const RegisterAsset<AnimEventsDebug> registration("AnimEventsDebug");

} // namespace

} // namespace Tovak
