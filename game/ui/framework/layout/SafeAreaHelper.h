#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// Fits its rectangle into what no notch or rounded corner hides. Offsets stay.
class SafeAreaHelper : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override { ApplySafeArea(); }

    void ApplySafeArea();
    // How much lower than its canvas it is, in canvas units.
    float GetTopDiffirence() const;

private:
    bool top = true;         // fits the upper right corner
    bool bottom = true;      // fits the lower left corner
    bool muteHeight = false; // keeps the lower edge
};

// Fits all below it at once, the hidden ones too.
class SafeAreaAssigner : public Engine::Component
{
public:
    void OnCreated() override;
};

} // namespace Tovak
