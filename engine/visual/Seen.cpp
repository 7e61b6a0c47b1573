/*
 * Enters a component in the Visuals list of its own type when it is enabled and takes it out when
 * it is disabled. The bodies stand here rather than in the header, so each type that uses them is
 * instantiated by name below.
 */
#include "engine/visual/Seen.h"

#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "engine/visual/ClearOfWords.h"
#include "engine/visual/Environment.h"
#include "engine/visual/GroundMarker.h"
#include "engine/visual/Light.h"
#include "engine/visual/Line.h"
#include "engine/visual/Model.h"
#include "engine/visual/Particles.h"
#include "engine/visual/Trail.h"
#include "engine/visual/Visuals.h"
#include "engine/visual/WaterSurface.h"
#include "engine/visual/WorldBar.h"
#include "engine/visual/WorldText.h"

namespace Engine {

template <class T> void Seen<T>::OnEnabled()
{
    // The cast holds because T derives from Seen<T>.
    GetWorld().System<Visuals>().template All<T>().Add(static_cast<T&>(*this));
}

template <class T> void Seen<T>::OnDisabled()
{
    GetWorld().System<Visuals>().template All<T>().Remove(static_cast<T&>(*this));
}

// A new kind needs a line here, or its OnEnabled and OnDisabled are missing at link time.
template class Seen<Camera>;
template class Seen<ClearOfWords>;
template class Seen<Environment>;
template class Seen<GroundMarker>;
template class Seen<Light>;
template class Seen<Line>;
template class Seen<Model>;
template class Seen<Particles>;
template class Seen<Trail>;
template class Seen<WaterSurface>;
template class Seen<WorldBar>;
template class Seen<WorldText>;

} // namespace Engine
