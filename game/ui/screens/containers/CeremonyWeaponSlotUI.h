#pragma once

#include "game/ui/screens/inventory/BaseWeaponSlotUI.h"

namespace Engine {
class FeedbackSequence;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class ItemData;

// One item that a box gave. A tap tells more about it.
class CeremonyWeaponSlotUI : public BaseWeaponSlotUI
{
public:
    void Describe(Engine::Fields& fields) override;

    virtual void Init(std::shared_ptr<ItemData> itemData, int amount);
    virtual void ShowInfo();
    void Hide();                // until
    void Reveal(int semitones); // pops up, and is heard so much higher
    void OnGrantReward();       // coins and gems fly to their counter

protected:
    Engine::Ref<Engine::Image> weaponSlotImage, categoryIconImage;
    Engine::Ref<Engine::Label> weaponSlotAmountText;
    Engine::Ref<ButtonWithFeedbacks> weaponSlotButton;
    Engine::Ref<Engine::FeedbackSequence> revealFeedbacks; // or none; brings it to its size
    std::shared_ptr<ItemData> itemData;
};

} // namespace Tovak
