/*
 * Declares the widget for one reward on one track of the season pass. The owner calls Init once,
 * then Enable as its screen comes and goes, and Dispose before destroying the object.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/liveops/pass/TumbraPassMissionStatus.h"

#include <memory>

namespace Engine {
class Image;
class Label;
class Material;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class TumbraPassMissionData;
struct MissionReward;

// What a mission of the season gives on one of the two tracks.
class TumbraPassRewardUI : public Engine::Component
{
public:
    enum class TumbraPassType
    {
        FREE,
        GOLDEN
    };

    void Describe(Engine::Fields& fields) override;
    void Init(std::shared_ptr<TumbraPassMissionData> missionData, TumbraPassType tumbraPassType);
    void Enable(bool isEnabled); // follows its mission
    void RefreshMissionStatus();
    void SetMissionStatus(TumbraPassMissionStatus missionStatus);
    void Dispose();

private:
    const MissionReward& Reward() const;
    bool IsClaimed() const;
    void OnClaimButtonClicked();

    // Null before Init and after Dispose. Enable and OnClaimButtonClicked check for that;
    // RefreshMissionStatus, Reward and IsClaimed need it set.
    std::shared_ptr<TumbraPassMissionData> missionData;
    TumbraPassType tumbraPassType = TumbraPassType::FREE;
    Engine::Ref<Engine::Image> iconImage;
    Engine::Ref<Engine::SceneObject> lockImage, tickImage;
    Engine::Ref<Engine::Label> rewardAmountText;
    Engine::Ref<ButtonWithFeedbacks> claimButton;
    std::shared_ptr<Engine::Material> disabledMaterial;
};

} // namespace Tovak
