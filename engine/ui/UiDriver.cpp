/*
 * Drives the interface from code by feeding touches and text to Input and letting frames pass, so
 * that Ui handles them as it does real ones. Queries walk the active objects of all canvases,
 * match them by the end of their path and read their state. Actions turn a path into a pixel with
 * PixelOf, add touches there and call frame_ to have them processed. A finger must go down with
 * Press before MoveTo, MoveBy or Release, which read its place from Ui's own list and throw when
 * it isn't there.
 */
#include "engine/ui/UiDriver.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Control.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Ui.h"

#include <stdexcept>

namespace Engine {

namespace {

// The alphas of all groups from the object upwards are multiplied: two nested groups at 0.5 give
// 0.25, and a single 0 hides everything below it.
float AlphaOf(const SceneObject& object)
{
    float alpha = 1;
    for (const SceneObject* above = &object; above; above = above->Parent())
        if (const CanvasGroup* group = above->Find<CanvasGroup>())
            alpha *= group->Alpha();
    return alpha;
}

// The path must match whole names at the end: "PlayButton" fits "Hub/PlayButton", but "Button"
// does not, as the character before it is no slash. Equal lengths are tested first, so the index
// can't fall below 0.
bool Fits(const SceneObject& object, std::string_view path)
{
    const std::string whole = object.Path();
    return whole.ends_with(path) &&
           (whole.size() == path.size() || whole[whole.size() - path.size() - 1] == '/');
}

// A parent is visited before its children and siblings come in order, which gives the order from
// lowest to topmost. Nested canvases are left out because ForEachActive reaches them through Ui's
// list; otherwise their widgets would be visited twice.
void Gather(const SceneObject& object, const std::function<void(SceneObject&)>& visit)
{
    for (size_t i = 0; i < object.ChildCount(); ++i)
        if (SceneObject& child = object.Child(i); child.IsActive() && !child.Find<Canvas>()) {
            visit(child);
            Gather(child, visit);
        }
}

void ForEachActive(World& world, const std::function<void(SceneObject&)>& visit)
{
    for (const Canvas* canvas : world.System<Ui>().Canvases()) {
        visit(canvas->Object());
        Gather(canvas->Object(), visit);
    }
}

} // namespace

UiDriver::UiDriver(World& world, std::function<void()> frame) : world_(world), frame_(std::move(frame))
{
    // The fallback keeps a reference to the world, as world_ does, so the world must outlive the
    // driver.
    if (!frame_)
        frame_ = [&world] { world.Frame(); };
}

SceneObject& UiDriver::Find(std::string_view path) const
{
    std::vector<SceneObject*> found;
    ForEachActive(world_, [&](SceneObject& object) {
        if (Fits(object, path))
            found.push_back(&object);
    });
    if (found.empty())
        throw std::runtime_error("no widget " + std::string(path) + " is shown");
    // With both "Hub/Play" and "Menu/Hub/Play" shown, "Hub/Play" fits the two of them but means
    // the first.
    for (SceneObject* object : found) // a whole path is never ambiguous
        if (object->Path() == path)
            return *object;
    if (found.size() > 1)
        throw std::runtime_error(std::string(path) + " may be " + found[0]->Path() + " or " +
                                 found[1]->Path());
    return *found.front();
}

bool UiDriver::IsVisible(std::string_view path) const
{
    bool visible = false;
    // Nothing is thrown for a missing or ambiguous path: one match with an alpha above 0 is
    // enough. Find, in contrast, also returns widgets that have faded out.
    ForEachActive(world_, [&](SceneObject& object) {
        visible = visible || (Fits(object, path) && AlphaOf(object) > 0);
    });
    return visible;
}

std::string UiDriver::Text(std::string_view path) const
{
    const SceneObject& object = Find(path);
    if (const InputField* field = object.Find<InputField>())
        return field->Text();
    if (const Label* label = object.FindInChildren<Label>(false))
        return label->Text();
    throw std::runtime_error(object.Path() + " shows no text");
}

bool UiDriver::IsInteractable(std::string_view path) const
{
    const SceneObject& object = Find(path);
    const Control* control = object.Find<Control>();
    // A widget without a Control can't be locked by itself, so only the canvas groups are asked.
    return control ? control->IsInteractable() : CanvasGroup::AllowInteraction(object);
}

float UiDriver::Value(std::string_view path) const
{
    const SceneObject& object = Find(path);
    if (const Slider* slider = object.FindInChildren<Slider>(false))
        return slider->Value();
    if (const ProgressBar* bar = object.FindInChildren<ProgressBar>(false))
        return bar->Target();
    throw std::runtime_error(object.Path() + " has no value");
}

std::vector<std::string> UiDriver::VisibleWidgets() const
{
    std::vector<std::string> widgets;
    ForEachActive(world_, [&](SceneObject& object) {
        const Control* control = object.Find<Control>();
        const Label* own = object.Find<Label>();
        if ((!control && !own) || AlphaOf(object) <= 0)
            return;
        // An object's own label comes before one among its children. A locked button thus reads
        // `Hub/PlayButton: Button "PLAY" (locked)`.
        const Label* label = own ? own : object.FindInChildren<Label>(false);
        widgets.push_back(object.Path() + ": " + (control ? control->Type().name : "Label") +
                          (label ? " \"" + label->Text() + "\"" : "") +
                          (control && !control->IsInteractable() ? " (locked)" : ""));
    });
    return widgets;
}

std::vector<std::string> UiDriver::CrampedTexts(float smallest) const
{
    std::vector<std::string> cramped;
    ForEachActive(world_, [&](SceneObject& object) {
        const Label* label = object.Find<Label>();
        // Texts that nobody can see at the moment are not judged: empty, fully transparent or
        // scaled to nothing.
        if (!label || label->Text().empty() || AlphaOf(object) <= 0 || object.LocalScale().x == 0)
            return;
        const TextLayout& text = label->Lines();
        const Vec2 room = label->GetRect().Size();
        std::string fault;
        // Small overruns are allowed: at font size 40 in a room of 100 x 50, a text may be 101
        // wide and 60 high. The checks form a chain, so each text is reported once, with the first
        // fault that applies. Texts below a clip area are exempt from the last check, as scrolling
        // may take them off the display.
        if (text.size.x > room.x + 1 || text.size.y > room.y + text.fontSize / 4)
            fault = "too long";
        else if (text.fontSize < smallest)
            fault = "too small (" + std::to_string(static_cast<int>(text.fontSize)) + ")";
        else if (const Area place = label->GetRect().ScreenArea();
                 !object.FindInParents<ClipArea>() &&
                 place.Within(label->GetRect().FindCanvas()->PixelArea()) != place)
            fault = "off the display";
        if (!fault.empty())
            cramped.push_back(object.Path() + ": \"" + label->Text() + "\" is " + fault);
    });
    return cramped;
}

Vec2 UiDriver::PixelOf(std::string_view path) const
{
    const SceneObject& object = Find(path);
    const Rect* rect = object.Find<Rect>();
    if (!rect)
        throw std::runtime_error(object.Path() + " is no widget");
    // The trial points are shares of this local area: for one from (0, 0) to (200, 100), the first
    // is (100, 50) and the second (50, 25). ToWorld then gives the pixel to test.
    const Area area = rect->LocalArea();
    const SceneObject* cover = nullptr;
    // From the middle outwards: a part of the widget may be covered.
    for (const Vec2 at : {Vec2(0.5f), Vec2(0.25f), Vec2(0.75f), Vec2(0.25f, 0.75f), Vec2(0.75f, 0.25f),
                          Vec2(0.05f), Vec2(0.95f)}) {
        const Vec2 pixel(object.ToWorld(Vec3(glm::mix(area.min, area.max, at), 0)));
        const Graphic* hit = world_.System<Ui>().HitTest(pixel);
        // A hit on a descendant counts too, since a button is often touched on its label or icon.
        // Any other hit is remembered as the cover, for the message.
        for (const SceneObject* above = hit ? &hit->Object() : nullptr; above; above = above->Parent())
            if (above == &object)
                return pixel;
        cover = hit ? &hit->Object() : cover;
    }
    throw std::runtime_error(object.Path() +
                             (cover ? " is covered by " + cover->Path() : " is out of reach for a finger"));
}

void UiDriver::Press(std::string_view path, int finger)
{
    Input& input = world_.System<Input>();
    if (finger != 0 && input.IsDesktop()) { // some widgets are there for fingers only
        // Ui ignores a move of a finger that isn't down, so this presses nothing.
        input.Add({finger, TouchPhase::Move, input.PointerPosition()});
        frame_();
    }
    // The pixel is looked up only now, after the frame above, because that frame may have shown or
    // moved the widget.
    input.Add({finger, TouchPhase::Down, PixelOf(path)});
    frame_();
}

// This is the position that Ui has handled, not the one last added to Input, so a frame must pass
// between a touch and this call.
Vec2 UiDriver::PlaceOf(int finger) const
{
    for (const auto& event : world_.System<Ui>().Fingers())
        if (event->finger == finger)
            return event->position;
    throw std::runtime_error("finger " + std::to_string(finger) + " is not down");
}

void UiDriver::MoveTo(Vec2 pixel, int frames, int finger)
{
    // The start is read once and each step is mixed from it: 4 frames from x = 0 to x = 100 stop
    // at 25, 50, 75 and 100. With 0 frames the finger stays where it is.
    const Vec2 from = PlaceOf(finger);
    for (int i = 1; i <= frames; ++i) {
        const float part = static_cast<float>(i) / static_cast<float>(frames);
        world_.System<Input>().Add({finger, TouchPhase::Move, glm::mix(from, pixel, part)});
        frame_();
    }
}

void UiDriver::MoveBy(Vec2 pixels, int frames, int finger)
{
    MoveTo(PlaceOf(finger) + pixels, frames, finger);
}

void UiDriver::Release(int finger)
{
    // Lifting at the finger's present place adds no movement, so it can't start a drag by itself.
    world_.System<Input>().Add({finger, TouchPhase::Up, PlaceOf(finger)});
    frame_();
}

void UiDriver::Tap(std::string_view path, int finger)
{
    // A locked widget can still be hit by a finger, so Press alone would raise nothing.
    if (!IsInteractable(path))
        throw std::runtime_error(std::string(path) + " is locked");
    Press(path, finger);
    Release(finger);
}

void UiDriver::TapTwice(std::string_view path, int finger)
{
    // The pixel is fixed before the first tap, so the second lands in the same place even if the
    // first has opened something above it. The lock isn't checked here.
    const Vec2 place = PixelOf(path);
    for (const TouchPhase phase : {TouchPhase::Down, TouchPhase::Up, TouchPhase::Down, TouchPhase::Up})
        world_.System<Input>().Add({finger, phase, place});
    frame_();
}

void UiDriver::Drag(std::string_view from, Vec2 to, int frames, int finger)
{
    Press(from, finger);
    MoveTo(to, frames, finger);
    Release(finger);
}

void UiDriver::Type(std::string_view path, std::string_view text)
{
    // The tap's frames pass before the text is added, so the widget has handled the tap by then.
    Tap(path);
    world_.System<Input>().AddText(std::string(text));
    frame_();
}

} // namespace Engine
