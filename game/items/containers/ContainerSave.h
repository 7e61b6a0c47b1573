#pragma once

#include "game/core/time/DateTimeSimple.h"

namespace Engine {
class Fields;
}

namespace Tovak {

// A held box in the save.
struct ContainerSave
{
    int quality = 0;
    int slotIndex = -1;
    bool isUnlocked = false;
    bool hasStarted = false;
    int containerType = 0;
    DateTimeSimple dateTimeSimple; // when its timer was started
    bool hasNotification = false;

    void Describe(Engine::Fields& fields);
};

} // namespace Tovak
