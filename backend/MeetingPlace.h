#pragma once

#include "backend/Matchmaker.h"
#include "backend/SessionDirectory.h"

namespace Backend {

// Where players find each other: shared by the services of one backend.
struct MeetingPlace
{
    explicit MeetingPlace(const Clock& clock = RunningTime) : matchmaker(clock), sessions(clock) {}

    Matchmaker matchmaker;
    SessionDirectory sessions;
};

} // namespace Backend
