#pragma once

#include "game/ui/screens/iteminfo/SkillInfoUI.h"

namespace Tovak {

class SkillData;

// What a revealed skill does at its first level.
class CeremonySkillInfoUI : public SkillInfoUI
{
public:
    void Init(std::shared_ptr<SkillData> skillData); // fills the panel; its owner shows it

protected:
    void RefreshValues() override;

private:
    std::shared_ptr<SkillData> skillData;
};

} // namespace Tovak
