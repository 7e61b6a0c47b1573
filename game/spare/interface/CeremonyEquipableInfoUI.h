#pragma once

#include "game/ui/screens/iteminfo/EquipableInfoUI.h"

namespace Tovak {

class EquipableData;

// What a revealed accessory gives at its first level.
class CeremonyEquipableInfoUI : public EquipableInfoUI
{
public:
    void Init(std::shared_ptr<EquipableData> equipableData); // fills the panel; its owner shows it

protected:
    void RefreshValues() override;

private:
    std::shared_ptr<EquipableData> equipableData;
};

} // namespace Tovak
