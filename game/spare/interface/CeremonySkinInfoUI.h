#pragma once

#include "game/ui/screens/iteminfo/SkinInfoUI.h"

namespace Tovak {

class SkinData;

// What a revealed costume or hat looks like.
class CeremonySkinInfoUI : public SkinInfoUI
{
public:
    void Init(std::shared_ptr<SkinData> skinData); // fills the panel; its owner shows it

private:
    std::shared_ptr<SkinData> skinData;
};

} // namespace Tovak
