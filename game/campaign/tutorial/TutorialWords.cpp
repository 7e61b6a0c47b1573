/*
 * Adds a driver word that sets the static StartsTaught flag; it must come before the tutorial
 * service looks at that flag.
 */
#include "engine/driver/Driver.h"
#include "game/campaign/tutorial/TutorialService.h"

namespace Tovak {

namespace {

const Engine::DriverWord taught("taught", "said first, it spares the player all lessons",
                                [](const Engine::Driver::Arguments&) {
                                    TutorialService::StartsTaught = true;
                                    return std::string("ok");
                                });

} // namespace

} // namespace Tovak
