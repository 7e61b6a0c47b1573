#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <vector>

namespace Tovak {

class ProgressUIElement;

// The way through a level: one segment for each of its parts.
class ProgressBarController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(int subMapsCount);      // all locked
    void UpdateBar(int currentLevel); // counted from 0

private:
    std::vector<Engine::Ref<ProgressUIElement>> elements;
    int subMapsCount = 0;
};

} // namespace Tovak
