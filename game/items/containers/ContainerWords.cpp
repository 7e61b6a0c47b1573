/*
 * Registers text commands that give, open and list the player's boxes. They are static objects, so
 * they join the driver during static initialisation, while their bodies look up the container
 * service only when run. Wrong input and full or empty slots are reported by throwing.
 */
#include "engine/content/EnumNames.h"
#include "engine/driver/Driver.h"
#include "game/core/ServiceProvider.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/ContainerSlot.h"
#include "game/items/containers/IContainerService.h"

#include <stdexcept>

// What the player's boxes add to the written commands.
namespace Tovak {

namespace {

using Arguments = Engine::Driver::Arguments;

// The name must match exactly, including case. It serves types and qualities alike, so an unknown
// quality gives the same message.
template <class Enum> Enum Named(const std::string& name)
{
    for (const Engine::EnumName& entry : Engine::NamesOf<Enum>())
        if (entry.name == name)
            return static_cast<Enum>(entry.value);
    throw std::runtime_error("no such kind of box: " + name);
}

const Engine::DriverCheat add("box TYPE QUALITY", "gives the player a box: WEAPON RARE",
                              [](const Arguments& words) {
                                  auto& boxes = Service<IContainerService>();
                                  // Made locked, and held here as well as in the slot so that the
                                  // slot number can be asked for afterwards.
                                  const auto box =
                                      boxes.CreateContainer(Named<ContainerType>(words.at(0)),
                                                            Named<WeaponQuality>(words.at(1)), false);
                                  if (!boxes.TryEquipContainer(box))
                                      throw std::runtime_error("all slots are full");
                                  return "in slot " + std::to_string(boxes.GetContainerSlot(*box));
                              });

const Engine::DriverCheat open("open-boxes SLOT NUMBER",
                               "opens the box of a slot, whatever its time, and others like it",
                               [](const Arguments& words) {
                                   const auto& slots = Service<IContainerService>().GetSlots();
                                   // Slots count from 0, and at() throws for a number beyond the
                                   // last one.
                                   ContainerSlot& slot = *slots.at(std::stoul(words.at(0)));
                                   if (slot.IsEmpty())
                                       throw std::runtime_error("this slot is empty");
                                   // This second owner keeps the box alive once the slot has let
                                   // go of it.
                                   const auto box = slot.EquipedContainer;
                                   // Comes before either way of opening, so the remaining time
                                   // does not matter.
                                   box->Unlock();
                                   const int number = std::stoi(words.at(1));
                                   // A box opened alone empties its slot through OnOpenned. For
                                   // other numbers the slot is cleared by hand first, which also
                                   // ends its subscription to this box.
                                   if (number == 1)
                                       box->Open();
                                   else {
                                       slot.Clear();
                                       box->OpenMultiple(number);
                                   }
                                   return std::string("ok");
                               });

const Engine::DriverWord list("boxes", "what is in the slots", [](const Arguments&) {
    std::string text;
    for (const auto& slot : Service<IContainerService>().GetSlots())
        text += (text.empty() ? "" : ", ") +
                (slot->IsEmpty() ? std::string("-")
                                 : std::string(Engine::NameOf(slot->EquipedContainer->Quality)) + " " +
                                       std::string(Engine::NameOf(slot->EquipedContainer->ContainerType)));
    return text;
});

} // namespace

} // namespace Tovak
