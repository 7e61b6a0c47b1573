#include "game/ui/screens/login/DailyRewardSlotUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/login/LoginRewardData.h"
#include "game/ui/framework/rewards/RewardParticles.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<DailyRewardSlotUI> registration("DailyRewardSlotUI");
}

void DailyRewardSlotUI::Describe(Fields& f)
{
    f("slotParent", slotParent)("activeImage", activeImage)("amountText", amountText);
}

void DailyRewardSlotUI::Init(std::shared_ptr<LoginRewardData> rewardData, bool isAvailable)
{
    RewardData = std::move(rewardData);
    slotParent->SetActive(RewardData != nullptr);
    if (!RewardData)
        return;
    activeImage->SetSprite(RewardData->RewardIcon);
    amountText->SetText("x" + std::to_string(RewardData->RewardAmount));
    activeImage->SetAlpha(isAvailable ? 1 : 0.5f);
    amountText->SetAlpha(isAvailable ? 1 : 0.5f);
}

void DailyRewardSlotUI::PlayGrantRewardParticles()
{
    if (!RewardData || !Object().IsActive())
        return;
    PlayRewardParticles(RewardData->RewardType, Object(), Object());
}

} // namespace Tovak
