/*
 * Drives the interface without a real player: a test builds widgets under one canvas, queues
 * touches, keys or text, runs world frames and then looks at places, events and values. The
 * fixture gives each test a new World, while the look and the widget templates are loaded once and
 * shared by the whole suite. Input takes effect when a frame runs, so a test must call Frame, or
 * use a driver call, before it checks a reaction. Layout is different: reading a rectangle after a
 * change already gives its new place, and several tests rely on that.
 */
#include "engine/ui/Ui.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/UiDriver.h"
#include "engine/ui/UiParticles.h"
#include "engine/visual/Display.h"
#include "tests/common/SourceFolder.h"
#include "tests/engine/TempFolder.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

// Writes down every event that it gets.
class PointerListener : public Component,
                        public PointerDownHandler,
                        public PointerUpHandler,
                        public PointerClickHandler,
                        public PotentialDragHandler,
                        public BeginDragHandler,
                        public DragHandler,
                        public EndDragHandler,
                        public DropHandler
{
public:
    // Several listeners can share one string, which is how a test sees the order of events across
    // widgets. The string must outlive them, as only a reference is kept.
    explicit PointerListener(std::string& heard) : heard_(heard) {}
    void OnPointerDown(PointerEvent& event) override { Write("down", event); }
    void OnPointerUp(PointerEvent& event) override { Write("up", event); }
    void OnPointerClick(PointerEvent& event) override { Write("click", event); }
    void OnPotentialDrag(PointerEvent&) override {}
    void OnBeginDrag(PointerEvent& event) override { Write("begin", event); }
    // Movement is summed up instead of written down, so the text doesn't depend on how many drag
    // events there were.
    void OnDrag(PointerEvent& event) override { way += event.delta; }
    void OnEndDrag(PointerEvent& event) override { Write("end", event); }
    void OnDrop(PointerEvent& event) override { Write("drop", event); }
    Vec2 way{0};

private:
    void Write(const char* what, const PointerEvent& event)
    {
        // An entry is the object's name, the event and the finger, as in "Left down1; ".
        heard_ += Object().Name() + " " + what + std::to_string(event.finger) + "; ";
    }
    std::string& heard_;
};

class UiTest : public testing::Test
{
protected:
    // Only the look and the ready widgets: the rest of the content names classes of the game.
    static void SetUpTestSuite() noexcept
    {
        const TempFolder folder;
        // The links let Content see just these two source folders under the names it is given.
        // Deleting the TempFolder removes the links and leaves the sources alone, since remove_all
        // does not follow symbolic links.
        std::filesystem::create_directory_symlink(SourceFolder() + "/content/assets/look",
                                                  folder.Path() + "/assets");
        std::filesystem::create_directory_symlink(SourceFolder() + "/content/templates/widgets",
                                                  folder.Path() + "/templates");
        Content::Load(folder.Path());
        const World world;
        CheckAllContent(); // reads the templates while their folder stands
    }
    static void TearDownTestSuite() { Content::Unload(); }

    UiTest() : ui(world.System<Ui>()), driver(world), canvas(world.AddScene("Main").AddObject("Canvas"))
    {
        // At this size the canvas scale is 1, so the numbers in the tests are both canvas units
        // and window pixels.
        world.System<Display>().SetSize({1920, 1080});
        canvas.AddComponent<Canvas>();
    }

    // A box with its lower left corner at a place of the window.
    SceneObject& Box(SceneObject& parent, const char* name, Vec2 corner, Vec2 size, bool taps = true)
    {
        SceneObject& object = parent.AddChild(name);
        Rect& rect = object.AddComponent<Rect>();
        rect.SetAnchor(Anchor::BottomLeft);
        rect.SetPivot(Vec2(0));
        rect.SetSize(size);
        rect.SetAnchoredPosition(corner);
        if (taps)
            object.AddComponent<Image>();
        return object;
    }
    Button& AddButton(SceneObject& parent, const char* name, Vec2 corner, Vec2 size = Vec2(100))
    {
        return Box(parent, name, corner, size).AddComponent<Button>();
    }
    // The object must already have a Rect, because the result of Find is dereferenced unchecked.
    static Rect& RectOf(const SceneObject& object) { return *object.Find<Rect>(); }
    // This only queues the touch. Several may be queued before one frame, and a Down and an Up in
    // the same frame still make a full tap.
    void Touch(int finger, TouchPhase phase, Vec2 at) { world.System<Input>().Add({finger, phase, at}); }

    // Members are initialised in this order, and the three below are all built from world, so it
    // has to stay first.
    World world;
    Ui& ui;
    UiDriver driver;
    SceneObject& canvas;
};

} // namespace

TEST_F(UiTest, AnchorsFollowTheWindowAndNothingIsCutOff)
{
    SceneObject& corner = canvas.AddChild("Corner");
    Rect& rect = corner.AddComponent<Rect>();
    rect.SetAnchor(Anchor::TopRight);
    rect.SetSize({300, 100});
    rect.SetAnchoredPosition({-20, -20});
    Rect& filling = canvas.AddChild("Background").AddComponent<Rect>();
    filling.FillParent();
    // The scale is the smaller of width / 1920 and height / 1080. 1024x768 gives 0.533 and 0.711,
    // so 0.533 counts and the 20 unit margin becomes about 10.7 pixels; 2520x1080 gives 1.31 and
    // 1, so the scale stays 1.
    struct
    {
        Vec2 window;
        float scale;
    } const cases[] = {
        {{1920, 1080}, 1}, {{1024, 768}, 1024 / 1920.0f}, {{2520, 1080}, 1}, {{960, 540}, 0.5f}};
    for (const auto& [window, scale] : cases) {
        world.System<Display>().SetSize(window);
        world.Frame();
        EXPECT_EQ(filling.ScreenArea(), (Area{Vec2(0), window}));
        const Area area = rect.ScreenArea();
        EXPECT_NEAR(area.max.x, window.x - 20 * scale, 0.01f);
        EXPECT_NEAR(area.max.y, window.y - 20 * scale, 0.01f);
        EXPECT_NEAR(area.Size().x, 300 * scale, 0.01f);
    }
    // Moving the transform moves the rectangle, and the next window size keeps that.
    world.System<Display>().SetSize({1920, 1080});
    world.Frame();
    corner.SetPosition({500, 400, 0});
    world.System<Display>().SetSize({1920, 1200});
    world.Frame();
    // The window grew by 120 at the same scale, and the anchor is at the top right, so y goes from
    // 400 to 520 while x stays.
    EXPECT_EQ(Vec2(corner.Position()), Vec2(500, 520));
}

TEST_F(UiTest, ColumnsRowsAndGridsFitWhatTheyHold)
{
    SceneObject& list = Box(canvas, "List", {0, 0}, {400, 1000});
    // Changing the pivot leaves the box where it is, with its top at 1000. From then on the list
    // grows and shrinks downwards from that edge.
    RectOf(list).SetPivot({0, 1});
    list.AddComponent<Column>();
    list.AddComponent<FitSize>();
    SceneObject& first = Box(list, "First", {}, {200, 50});
    SceneObject& grid = Box(list, "Grid", {}, {400, 10});
    Grid& cells = grid.AddComponent<Grid>();
    (void)cells;
    for (int i = 0; i < 5; ++i)
        Box(grid, "Cell", {}, Vec2(10));
    // First takes 50 and the grid 200, as its five cells need two lines; the grid's own height of
    // 10 is overruled.
    EXPECT_EQ(RectOf(list).Size(), Vec2(400, 250)); // two lines of cells of 100, four to a line
    // First is centred, (400 - 200) / 2 = 100, and hangs from the top, 1000 - 50 = 950. The fifth
    // cell opens the second line, so its bottom is 950 - 200 = 750.
    EXPECT_EQ(RectOf(first).ScreenArea().min, Vec2(100, 950));
    EXPECT_EQ(RectOf(grid.Child(4)).ScreenArea().min, Vec2(0, 750));

    // Destroying and adding within one step leaves no gap behind.
    first.Destroy();
    Box(list, "New", {}, {200, 30}).SetSiblingIndex(0);
    // New takes 30 in place of the 50 of First. Hiding one cell then leaves four, which fit on one
    // line: 30 + 100 = 130.
    EXPECT_EQ(RectOf(list).Size().y, 230);
    grid.Child(1).SetActive(false);
    EXPECT_EQ(RectOf(list).Size().y, 130);

    const uint64_t placed = ui.PlacedCount();
    for (int i = 0; i < 10; ++i)
        world.Frame();
    EXPECT_EQ(ui.PlacedCount(), placed) << "nothing changed, so nothing is laid out";
}

TEST_F(UiTest, LiftingAWidgetKeepsItsPlaceAndOrder)
{
    // The row runs from 100 to 700 and centres its children. Three of them start at 250, so B is
    // at 350 and C at 450; with B gone the remaining two start at 300, which puts C at 400.
    SceneObject& row = Box(canvas, "Row", {100, 100}, {600, 100});
    row.AddComponent<Row>();
    for (const char* name : {"A", "B", "C"})
        Box(row, name, {}, Vec2(100));
    SceneObject& overlay = Box(canvas, "Overlay", {0, 0}, {1920, 1080});
    world.Frame();
    SceneObject& middle = *row.FindChild("B");
    const Area before = RectOf(middle).ScreenArea();
    // The new parent has no layout of its own, so B keeps its place in the window. Back in the
    // row, it needs its old sibling index too, or it would come last.
    middle.SetParent(&overlay);
    world.Frame();
    EXPECT_EQ(RectOf(middle).ScreenArea(), before);
    EXPECT_EQ(RectOf(*row.FindChild("C")).ScreenArea().min.x, 400); // the row has closed up
    middle.SetParent(&row);
    middle.SetSiblingIndex(1);
    EXPECT_EQ(RectOf(middle).ScreenArea(), before);
}

TEST_F(UiTest, SeveralFingersEachHaveTheirOwnEvents)
{
    std::string heard;
    PointerListener& left = Box(canvas, "Left", {0, 0}, {400, 400}).AddComponent<PointerListener>(heard);
    PointerListener& right = Box(canvas, "Right", {1500, 0}, {400, 400}).AddComponent<PointerListener>(heard);
    Button& button = AddButton(canvas, "Fire", {900, 500});
    int shots = 0;
    button.Clicked.Add(&button, [&shots] { ++shots; });

    Touch(1, TouchPhase::Down, {200, 200});
    Touch(2, TouchPhase::Down, {1700, 200});
    world.Frame();
    Touch(1, TouchPhase::Move, {260, 200});
    Touch(2, TouchPhase::Move, {1700, 300});
    Touch(3, TouchPhase::Down, {950, 550});
    world.Frame();
    EXPECT_EQ(button.State(), ControlState::Pressed);
    Touch(3, TouchPhase::Up, {950, 550});
    world.Frame();
    EXPECT_EQ(shots, 1);
    EXPECT_EQ(left.way, Vec2(60, 0));
    EXPECT_EQ(right.way, Vec2(0, 100));
    // Each finger's events go to the widget it went down on. The button is no listener, so finger
    // 3 leaves no trace in the text.
    EXPECT_EQ(heard, "Left down1; Right down2; Left begin1; Right begin2; ");

    // The movement of the last frame is dragged first; then up, drop below the finger, end.
    heard.clear();
    Touch(1, TouchPhase::Up, {1600, 100});
    world.Frame();
    EXPECT_EQ(heard, "Left up1; Right drop1; Left end1; ");
    // The last step runs from (260, 200) to (1600, 100), so 1340 is added to the 60 from before.
    // Left gets no click, because the finger was dragging.
    EXPECT_EQ(left.way, Vec2(1400, -100));
    heard.clear();
    // A cancelled finger still sends up and end, so that a widget can let go, but it drops and
    // clicks nothing.
    Touch(2, TouchPhase::Cancel, {0, 0});
    world.Frame();
    EXPECT_EQ(heard, "Right up2; Right end2; ");
    Touch(4, TouchPhase::Down, {50, 50});
    // Two pixels are too little to begin a drag, so this counts as a click.
    Touch(4, TouchPhase::Up, {52, 50});
    world.Frame();
    EXPECT_EQ(heard, "Right up2; Right end2; Left down4; Left up4; Left click4; ");
}

TEST_F(UiTest, OnlyWhatAPlayerCanReachIsPressed)
{
    int taps = 0;
    const auto count = [&taps](Button& button) { button.Clicked.Add(&button, [&taps] { ++taps; }); };

    SceneObject& closed = Box(canvas, "Closed", {0, 0}, {200, 200});
    CanvasGroup& group = closed.AddComponent<CanvasGroup>();
    Button& locked = AddButton(closed, "Locked", {50, 50});
    count(locked);
    count(AddButton(canvas, "Covered", {300, 50}));
    // Added after the button, the panel lies on top of it and takes the tap at (350, 100).
    Box(canvas, "Panel", {250, 0}, {200, 200});
    SceneObject& view = Box(canvas, "View", {500, 0}, {200, 100});
    view.AddComponent<ClipArea>();
    // The button spans y 150 to 250, but its parent clips at 100, so the tap at y 200 finds
    // nothing of it.
    count(AddButton(view, "Outside", {50, 150}));

    const auto tapAt = [this](Vec2 place) {
        Touch(0, TouchPhase::Down, place);
        Touch(0, TouchPhase::Up, place);
        world.Frame();
    };
    group.SetInteractable(false);
    EXPECT_EQ(locked.State(), ControlState::Disabled);
    tapAt({100, 100});
    tapAt({350, 100});
    tapAt({600, 200});
    EXPECT_EQ(taps, 0);
    // The driver refuses to tap what a player couldn't, so a test can't pass by pressing a hidden
    // or locked button.
    EXPECT_THROW(driver.Tap("Covered"), std::runtime_error);
    EXPECT_THROW(driver.Tap("Outside"), std::runtime_error);
    EXPECT_THROW(driver.Tap("Locked"), std::runtime_error);

    group.SetInteractable(true);
    group.SetAlpha(0); // invisible widgets still take taps
    tapAt({100, 100});
    EXPECT_EQ(taps, 1);
    group.SetBlocksTaps(false);
    // The group covers Closed as well as its button, and nothing else lies there to be hit. Once
    // the group is disabled its settings stop counting, and the same point is hit again.
    EXPECT_EQ(ui.HitTest({100, 100}), nullptr);
    group.SetEnabled(false);
    EXPECT_NE(ui.HitTest({100, 100}), nullptr);

    // A canvas of a higher order is asked first, wherever it stands in the tree.
    SceneObject& above = canvas.AddChild("Above");
    above.AddComponent<Canvas>().SetSortingOrder(5);
    // As the first sibling it would otherwise lie below the panel, which covers the same point.
    above.SetSiblingIndex(0);
    RectOf(above).FillParent();
    Button& top = AddButton(above, "Top", {300, 50});
    EXPECT_EQ(&ui.HitTest({350, 100})->Object(), &top.Object());
}

TEST_F(UiTest, AListScrollsUnderAButtonWithoutPressingIt)
{
    SceneObject& view = Box(canvas, "View", {0, 0}, {400, 400});
    view.AddComponent<ClipArea>();
    SceneObject& content = Box(view, "Content", {}, {400, 1000});
    // The content is 600 taller than the view and hangs from its top, spanning y -600 to 400. That
    // puts Item at 100 to 300, with its middle at 200.
    RectOf(content).SetAnchor(Anchor::TopLeft);
    RectOf(content).SetAnchoredPosition(Vec2(0));
    ScrollView& scroll = view.AddComponent<ScrollView>();
    scroll.SetContent(&RectOf(content));
    int taps = 0;
    Button& button = AddButton(content, "Item", {0, 700}, {400, 200});
    button.Clicked.Add(&button, [&taps] { ++taps; });

    EXPECT_EQ(scroll.NormalizedPosition(), Vec2(0, 1));
    driver.Drag("Item", {200, 380}, 20);
    EXPECT_EQ(taps, 0);
    EXPECT_EQ(button.State(), ControlState::Normal);
    // Position 1 is the top and 0 the bottom. Dragging up by 180 of the 600 would give 0.7; the
    // looser limit leaves room for the movement that passes before the drag begins.
    EXPECT_LT(scroll.NormalizedPosition().y, 0.85f);
    const float released = scroll.NormalizedPosition().y;
    for (int i = 0; i < 10; ++i)
        world.Frame();
    EXPECT_LT(scroll.NormalizedPosition().y, released) << "it glides on";
    scroll.SetVerticalPosition(0);
    world.Frame();
    // Setting the position also ends the glide, or this frame would move the list on.
    EXPECT_EQ(scroll.NormalizedPosition().y, 0);
    scroll.Focus(RectOf(button.Object()));
    // At the bottom Item's middle is at 800. Focus brings it to the middle of the view, 600 lower,
    // which is exactly the top position again.
    EXPECT_EQ(RectOf(button.Object()).ScreenArea().Center().y, 200);
    world.System<Input>().AddScroll({200, 200}, {0, 100});
    world.Frame();
    // The list is already at the top, so scrolling further up has to stop there.
    EXPECT_EQ(scroll.NormalizedPosition().y, 1);
    driver.Tap("Item");
    EXPECT_EQ(taps, 1);
}

TEST_F(UiTest, AListStaysWhereItIsWhileItsScreenShrinksToNothing)
{
    SceneObject& view = Box(canvas, "View", {0, 0}, {400, 400});
    SceneObject& content = Box(view, "Content", {}, {400, 1000});
    RectOf(content).SetAnchor(Anchor::TopLeft);
    RectOf(content).SetAnchoredPosition(Vec2(0));
    ScrollView& scroll = view.AddComponent<ScrollView>();
    scroll.SetContent(&RectOf(content));
    scroll.SetVerticalPosition(0.5f);
    Touch(0, TouchPhase::Down, {200, 100});
    world.Frame();
    // With a scale of zero a window distance has no matching distance inside the view. The
    // finger's 90 pixels must neither move the list nor leave it gliding after release.
    view.SetLocalScale(Vec3(0));
    Touch(0, TouchPhase::Move, {200, 190});
    world.Frame();
    Touch(0, TouchPhase::Up, {200, 190});
    for (int i = 0; i < 10; ++i)
        world.Frame();
    EXPECT_EQ(scroll.NormalizedPosition().y, 0.5f);
    // A jump made while the view has no size must still hold once it is back at full scale.
    scroll.JumpToTop();
    view.SetLocalScale(Vec3(1));
    EXPECT_EQ(scroll.NormalizedPosition().y, 1);
    EXPECT_EQ(RectOf(content).AnchoredPosition(), Vec2(0));
}

TEST_F(UiTest, SlidersStayWithinTheirRangeAndTellRealChanges)
{
    Slider& slider = Box(canvas, "Volume", {100, 0}, {1000, 50}).AddComponent<Slider>();
    std::vector<float> heard;
    slider.Changed.Add(&slider, [&heard](float value) { heard.push_back(value); });
    slider.SetMax(10);
    slider.SetValue(0);
    slider.SetValue(8);
    slider.SetValue(8);
    slider.SetMax(5);
    slider.SetWholeNumbers(true);
    Touch(0, TouchPhase::Down, {340, 25});
    world.Frame();
    // Setting 0 and the second 8 change nothing and stay silent. Lowering the maximum pulls 8 down
    // to 5, and that is told. The touch gives (340 - 100) / 1000 * 5 = 1.2, which becomes the
    // whole number 1.
    EXPECT_EQ(heard, (std::vector<float>{8, 5, 1}));
    // The finger is still down here. Its move to 900 would mean 4, but a slider switched off in
    // mid-drag stops following.
    slider.SetInteractable(false);
    Touch(0, TouchPhase::Move, {900, 25});
    world.Frame();
    EXPECT_EQ(slider.Value(), 1);
}

TEST_F(UiTest, TextIsSetTheSameWithoutAScreen)
{
    SceneObject& object = Box(canvas, "Text", {0, 0}, {300, 200}, false);
    Label& label = object.AddComponent<Label>();
    label.SetText("x25 <sprite=0> Über");
    const TextLayout one = label.Lines();
    // Four characters, the sprite, a space and four letters make ten. The sprite tag is one glyph,
    // and so is Ü despite its two bytes.
    EXPECT_EQ(one.glyphs.size(), 10u);
    EXPECT_TRUE(one.glyphs[4].sprite);
    EXPECT_NEAR(one.glyphs.front().place.x, (300 - one.size.x) / 2, 0.01f);

    for (const char* typed : {"<color=#00000000>Diz", "<sprite=0>", "a < b <> c", "<"}) {
        label.SetText(PlainText(typed));
        // PlainText makes markup show as typed, so there is one glyph for each character.
        // Comparing with strlen works because these strings are plain ASCII.
        EXPECT_EQ(label.Lines().glyphs.size(), std::strlen(typed)) << typed;
    }

    label.SetText("A text that is far too long for a single line");
    EXPECT_GT(label.Lines().size.x, 300);
    TextStyle style;
    style.wrap = true;
    label.SetStyle(style);
    EXPECT_LE(label.Lines().size.x, 300);
    EXPECT_GE(label.Lines().size.y, 2 * style.size);
    RectOf(object).SetSize({300, 50});
    // The text may now shrink down to size 8 to fit the lower box.
    style.smallest = 8;
    label.SetStyle(style);
    EXPECT_LE(label.Lines().size.y, 50.01f);
    EXPECT_EQ(driver.Text("Text"), label.Text());

    style.wrap = false;
    // At 30 or more the single line can't fit, so its glyphs are cut at the box while the size
    // still tells the full width.
    style.smallest = 30;
    label.SetStyle(style);
    EXPECT_GT(label.Lines().size.x, 300); // as if it were whole
    const TextLayout::Glyph end = label.Lines().glyphs.back();
    EXPECT_LE(end.place.x + end.advance, 300.01f);
}

TEST_F(UiTest, TypingGoesToTheTappedField)
{
    InputField& field = *Content::Get<Template>("InputWidget")->Instantiate(&canvas).Find<InputField>();
    driver.Type("Input", "Dizé");
    EXPECT_EQ(field.Text(), "Dizé");
    const Input& input = world.System<Input>();
    // True only if the key counts as held and also moves the axes. The key is released again in a
    // second frame, so that one check doesn't leak into the next.
    const auto walks = [&](Key way) {
        world.System<Input>().AddKey(way, true);
        world.Frame();
        const bool isDown = input.IsDown(way), isHeard = input.Axes() != Vec2(0);
        world.System<Input>().AddKey(way, false);
        world.Frame();
        return isDown && isHeard;
    };
    EXPECT_FALSE(walks(Key::D)) << "it writes";
    EXPECT_FALSE(walks(Key::Right)) << "it moves the caret";
    const auto key = [this](Key pressed) {
        world.System<Input>().AddKey(pressed, true);
        world.Frame();
        world.System<Input>().AddKey(pressed, false);
        world.Frame();
    };
    // Backspace takes é as one character, leaving "Diz". Home and Delete then remove the D, and
    // the typed L goes in at the front.
    key(Key::Backspace);
    key(Key::Home);
    key(Key::Delete);
    world.System<Input>().AddText("L");
    world.Frame();
    EXPECT_EQ(field.Text(), "Liz");
    EXPECT_EQ(field.Caret(), 1u);
    world.System<Input>().AddText("<");
    world.Frame();
    // The label shows the typed < as plain text, not as the start of a tag, and a bar at the
    // caret. Neither is part of the field's own text.
    EXPECT_EQ(driver.Text("Input/Text"), "L" + PlainText("<") + "|iz");
    key(Key::Backspace);
    // Enter ends the typing: later text goes nowhere, and the keys move the player again.
    key(Key::Enter);
    world.System<Input>().AddText("nobody hears this");
    world.Frame();
    EXPECT_EQ(field.Text(), "Liz");
    EXPECT_TRUE(walks(Key::D));
}

TEST_F(UiTest, ParticlesFlyToTheirTargetAndEnd)
{
    UiParticles& coins = Box(canvas, "Coins", {100, 100}, {10, 10}, false).AddComponent<UiParticles>();
    coins.Play();
    // Stopping game time before the first frame shows that the particles don't depend on it.
    world.GetTime().SetScale(0);
    world.Frame();
    EXPECT_EQ(coins.Count(), 12u);
    int frames = 0;
    // The cap of 200 keeps the test from hanging if the particles never end; the check below then
    // fails.
    while (!coins.IsStopped() && frames < 200) {
        world.Frame();
        ++frames;
    }
    EXPECT_LT(frames, 80) << "time for the interface passes while the game stands";
}
