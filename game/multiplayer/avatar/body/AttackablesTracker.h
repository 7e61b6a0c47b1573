#pragma once

#include "engine/scene/Component.h"

#include <array>
#include <cstdint>

namespace Tovak {

class IAttackable;
class IAutoAimTarget;

// The targets of one match by a number of one byte, which travels. It goes with the match's runner.
class AttackablesTracker : public Engine::Component
{
public:
    static AttackablesTracker* Instance(); // none without a match
    void OnCreated() override;

    uint8_t GetUniqueGUID() { return ++lastGUID; } // after 255 come 0, which is nobody, and 1 again
    void Register(IAutoAimTarget* target);         // in the place of whoever had its number
    void Unregister(const IAutoAimTarget& target);
    IAttackable* GetAttackableFromGUID(uint8_t guid) const; // or none

private:
    std::array<Engine::Ref<IAttackable>, 256> autoAimTargetsTable;
    uint8_t lastGUID = 0;
};

} // namespace Tovak
