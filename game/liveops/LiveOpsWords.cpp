/*
 * Adds two driver commands that bring about what otherwise takes long play or waiting: one reports
 * to a counter, the other moves the clock. Both are objects at file scope, so they come into being
 * without a call from elsewhere, and both look up their service only when the command runs.
 */
#include "engine/content/EnumNames.h"
#include "engine/driver/Driver.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/core/time/TimeService.h"

#include <stdexcept>

// What missions, rewards and timers wait for, as written commands.
namespace Tovak {

namespace {

using Arguments = Engine::Driver::Arguments;

// Compares with the enum's written names, exactly and with case; an unknown name throws instead of
// counting somewhere else.
StatKey KeyOf(const std::string& name)
{
    for (const Engine::EnumName& known : Engine::NamesOf<StatKey>())
        if (known.name == name)
            return static_cast<StatKey>(known.value);
    throw std::runtime_error("no such counter: " + name);
}

const Engine::DriverCheat count("count COUNTER [NUMBER]", "a lifetime counter, after so much was reported",
                                [](const Arguments& arguments) {
                                    auto& stats = Service<IStatsService>();
                                    const StatKey key = KeyOf(arguments.at(0));
                                    // Without a number the command only reads the counter.
                                    if (arguments.size() > 1)
                                        stats.Report(key, static_cast<uint32_t>(std::stoul(arguments[1])));
                                    return std::to_string(stats.GetCount(key));
                                });

const Engine::DriverCheat later("later HOURS", "moves the game's clock on, as if the player had been away",
                                [](const Arguments& arguments) {
                                    auto* clock = dynamic_cast<TimeService*>(&Service<ITimeService>());
                                    // Fractions work: 1.5 hours become 5400 seconds.
                                    clock->Skip(FromSeconds(std::stod(arguments.at(0)) * 3600));
                                    return clock->GetCurrentTime().ToString();
                                });

} // namespace

} // namespace Tovak
