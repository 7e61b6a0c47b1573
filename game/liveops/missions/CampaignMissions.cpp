/*
 * Registers three kinds of mission under their class names; none of them adds anything to
 * MissionData.
 */
#include "game/liveops/missions/CampaignMissions.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<KillEnemyMissionData> enemies("KillEnemyMissionData");
const Engine::RegisterAsset<KillBossMissionData> bosses("KillBossMissionData");
const Engine::RegisterAsset<CollectDropMissionData> drops("CollectDropMissionData");
} // namespace

} // namespace Tovak
