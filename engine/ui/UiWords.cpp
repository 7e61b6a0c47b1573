/*
 * Declares the driver words that let written commands work the interface: tapping, dragging,
 * typing, holding keys, and reading back what widgets show. Each word is a constant made of a
 * usage line, a help text and a lambda that turns arguments into a reply. Apart from the key word,
 * each lambda goes through a UiDriver made for that one command. Actions answer ok, and questions
 * answer yes or no, a text, a number or a list.
 */
#include "engine/content/EnumNames.h"
#include "engine/driver/Driver.h"
#include "engine/driver/Peers.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/text/Numbers.h"
#include "engine/ui/UiDriver.h"

// What the interface adds to the written commands.
namespace Engine {

namespace {

// The driver made for a press is gone by the time a release runs, so a held finger cannot be
// remembered in the object itself.
UiDriver Fingers()
{
    return UiDriver(World::Get(), Peers::Frame);
}

// A finger that is left out is finger 0. Text that does not start with a number makes std::stoi
// throw, while "2x" still gives 2.
int FingerIn(const Driver::Arguments& arguments, size_t place)
{
    return arguments.size() > place ? std::stoi(arguments[place]) : 0;
}

std::string YesOrNo(bool is)
{
    return is ? "yes" : "no";
}

const DriverWord tap("tap WIDGET [FINGER]", "taps a widget", [](const auto& arguments) {
    Fingers().Tap(arguments.at(0), FingerIn(arguments, 1));
    return std::string("ok");
});

const DriverWord tapTwice("tap-twice WIDGET", "taps a widget twice in one frame", [](const auto& arguments) {
    Fingers().TapTwice(arguments.at(0));
    return std::string("ok");
});

const DriverWord press("press WIDGET [FINGER]", "puts a finger on a widget and leaves it there",
                       [](const auto& arguments) {
                           Fingers().Press(arguments.at(0), FingerIn(arguments, 1));
                           return std::string("ok");
                       });

const DriverWord move("slide X Y [FRAMES] [FINGER]", "moves a finger that is down by so many pixels, y up",
                      [](const auto& arguments) {
                          const Vec2 way(std::stof(arguments.at(0)), std::stof(arguments.at(1)));
                          // Left out, the move takes 10 frames; a given count is raised to at
                          // least 1, so "0" and "-3" both become 1. Arguments go by position, so
                          // naming a finger means giving the frames too.
                          const int frames = arguments.size() > 2 ? std::max(1, std::stoi(arguments[2])) : 10;
                          Fingers().MoveBy(way, frames, FingerIn(arguments, 3));
                          return std::string("ok");
                      });

const DriverWord carry("carry WIDGET TO [FINGER]", "drags one widget onto another",
                       [](const auto& arguments) {
                           UiDriver ui = Fingers();
                           // The target becomes a pixel once, before the drag begins, so a target
                           // that moves meanwhile is not followed.
                           ui.Drag(arguments.at(0), ui.PixelOf(arguments.at(1)), 10, FingerIn(arguments, 2));
                           return std::string("ok");
                       });

const DriverWord release("release [FINGER]", "lifts a finger", [](const auto& arguments) {
    Fingers().Release(FingerIn(arguments, 0));
    return std::string("ok");
});

const DriverWord type("type WIDGET TEXT", "taps an input field and types", [](const auto& arguments) {
    Fingers().Type(arguments.at(0), arguments.at(1));
    return std::string("ok");
});

// Names must match exactly. Anything other than "yes" lets the key go, "Yes" and "1" included.
const DriverWord key("key KEY yes|no", "holds a key down or lets it go", [](const auto& arguments) {
    for (const EnumName& name : NamesOf<Key>())
        if (name.name == arguments.at(0)) {
            World::Get().System<Input>().AddKey(static_cast<Key>(name.value), arguments.at(1) == "yes");
            return std::string("ok");
        }
    throw std::runtime_error("no such key: " + arguments[0]);
});

const DriverWord text("text WIDGET", "what a widget says",
                      [](const auto& arguments) { return Fingers().Text(arguments.at(0)); });

const DriverWord value("value WIDGET", "where a slider or bar stands",
                       [](const auto& arguments) { return FormatNumber(Fingers().Value(arguments.at(0))); });

const DriverWord shown("shown WIDGET", "whether a widget is to be seen",
                       [](const auto& arguments) { return YesOrNo(Fingers().IsVisible(arguments.at(0))); });

const DriverWord unlocked("unlocked WIDGET", "whether a widget can be pressed", [](const auto& arguments) {
    return YesOrNo(Fingers().IsInteractable(arguments.at(0)));
});

const DriverWord cramped("cramped [SIZE]",
                         "texts that don't fit their place, or are set smaller than so many units",
                         [](const auto& arguments) {
                             std::string all;
                             // Without a size the limit is 0. Two texts a and b come back as "a;
                             // b", none as an empty reply.
                             for (const std::string& text :
                                  Fingers().CrampedTexts(arguments.empty() ? 0 : std::stof(arguments[0])))
                                 all += (all.empty() ? "" : "; ") + text;
                             return all;
                         });

const DriverWord widgets("widgets", "everything that is shown and can be pressed or read", [](const auto&) {
    std::string all;
    for (const std::string& widget : Fingers().VisibleWidgets())
        all += (all.empty() ? "" : "; ") + widget;
    return all;
});

} // namespace

} // namespace Engine
