#include "game/combat/Effect.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"

namespace Tovak {

void Effect::Describe(Engine::Fields& f)
{
    f("GUID", GUID)("value", value)("duration", duration)("Name", _name);
    f("particlesTemplate", particlesTemplate)("positionOffset", positionOffset);
}

} // namespace Tovak
