#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace Tovak {

class TutorialStep;

// What a newcomer is shown at home. There is at least one step: its end is the tutorials' end.
class HubTutorial : public Engine::Component
{
public:
    std::vector<Engine::Ref<TutorialStep>> Steps;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
