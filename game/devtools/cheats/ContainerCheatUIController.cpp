/*
 * Drives six buttons from one table, in which an entry ties a content field to a container type, a
 * quality and a button. Describe fills the buttons, and OnCreated then gives each a listener that
 * ends in AddBox.
 */
#include "engine/content/Fields.h"
#include "engine/ui/InputField.h"
#include "game/core/ServiceProvider.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/IContainerService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

void AddBox(ContainerType type, WeaponQuality quality)
{
    auto& boxes = Service<IContainerService>();
    // The container exists before it is known whether it can be equipped, so a refused one has to
    // be discarded here.
    const std::shared_ptr<Container> box = boxes.CreateContainer(type, quality, false);
    if (!boxes.TryEquipContainer(box))
        box->Discard();
}

// Gives the player boxes, as long as he has free slots.
class ContainerCheatUIController : public Component
{
public:
    void Describe(Fields& f) override
    {
        for (Box& box : boxes)
            f(box.field, box.button);
        f("bonusInputField", bonusInputField);
    }
    void OnCreated() override
    {
        // The listener copies type and quality, so it needs neither the loop's reference nor the
        // table later.
        for (const Box& box : boxes)
            box.button->AddListenerBeforeFeedbacks(
                this, [type = box.type, quality = box.quality] { AddBox(type, quality); });
    }

private:
    struct Box
    {
        const char* field;
        ContainerType type;
        WeaponQuality quality;
        Ref<ButtonWithFeedbacks> button{};
    };
    // The string must match the field's name in content. The second entry, for example, makes its
    // button call AddBox with WEAPON and RARE.
    std::array<Box, 6> boxes{
        {{"EquipCommonWeaponContainer", ContainerType::WEAPON, WeaponQuality::COMMON},
         {"EquipRareWeaponContainer", ContainerType::WEAPON, WeaponQuality::RARE},
         {"EquipEpicWeaponContainer", ContainerType::WEAPON, WeaponQuality::EPIC},
         {"EquipCommonSkillAndAccContainer", ContainerType::SKILL_AND_ACC, WeaponQuality::COMMON},
         {"EquipRareSkillAndAccContainer", ContainerType::SKILL_AND_ACC, WeaponQuality::RARE},
         {"EquipEpicSkillAndAccContainer", ContainerType::SKILL_AND_ACC, WeaponQuality::EPIC}}};
    Ref<InputField> bonusInputField;
};

const RegisterComponent<ContainerCheatUIController> registration("ContainerCheatUIController");

} // namespace

} // namespace Tovak
