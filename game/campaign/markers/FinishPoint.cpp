/*
 * Registers three components that behave alike but are separate types, so each has its own
 * tracker.
 */
#include "game/campaign/markers/FinishPoint.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<FinishPoint> anybody("FinishPoint");
const Engine::RegisterComponent<DazuFinishPoint> hero("DazuFinishPoint");
const Engine::RegisterComponent<DizFinishPoint> companion("DizFinishPoint");
} // namespace

} // namespace Tovak
