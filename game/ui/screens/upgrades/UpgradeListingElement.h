#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/upgrades/UpgradeIconUI.h"

#include <vector>

namespace Engine {
class Image;
class Rect;
class Slider;
class Sprite;
class Template;
} // namespace Engine

namespace Tovak {

// A track of the upgrades screen: the levels of one upgrade, or of several that take turns, each at the
// player level from which it can be bought.
class UpgradeListingElement : public Engine::Component
{
public:
    static constexpr int Shared = -1; // the GUID of the track that several upgrades share

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override { Refresh(); }

    void InitSolo(std::shared_ptr<UpgradeData> upgrade, UpgradeIconUI::Selected OnUpgradeIconClicked);
    void InitMultipleUpgrades(const std::vector<std::shared_ptr<UpgradeData>>& upgrades,
                              std::shared_ptr<Engine::Sprite> slotSprite,
                              UpgradeIconUI::Selected OnUpgradeClicked);
    void DeselectAllExcept(int upgradeGUID, int targetLevel);
    void Refresh();

    int UpgradeGUID() const { return upgradeGUID; }
    const std::vector<Engine::Ref<UpgradeIconUI>>& UpgradeIcons() const { return upgradeIcons; }

private:
    void AddIcon(std::shared_ptr<UpgradeData> upgrade, int targetLevel, UpgradeIconUI::Selected OnClicked);

    int upgradeGUID = Shared;
    Engine::Ref<Engine::Rect> parentTransform;
    Engine::Ref<Engine::Slider> progressBar;
    Engine::Ref<Engine::Image> progressBarFrontImage;
    std::shared_ptr<Engine::Template> upgradeIconPrefab;
    std::vector<Engine::Ref<UpgradeIconUI>> upgradeIcons;
};

} // namespace Tovak
