#pragma once

#include "game/liveops/missions/MissionData.h"

namespace Tovak {

class KillEnemyMissionData : public MissionData
{
};

class KillBossMissionData : public MissionData
{
};

// Enemies drop what it asks for while it is open.
class CollectDropMissionData : public MissionData
{
};

} // namespace Tovak
