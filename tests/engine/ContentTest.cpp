/*
 * Runs the content system on JSON files written to a temporary folder: assets, templates and
 * scenes, and at the end compact records without files. The test classes list their fields in
 * Describe and are registered under type names, which is how the JSON can name them. A test writes
 * its files, calls Load, and then looks at the assets and objects made from them or collects the
 * text of a ContentError with FaultsOf. Content is reached through static functions, so the
 * fixture unloads it after each test.
 */
#include "engine/content/Content.h"
#include "engine/content/Asset.h"
#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "engine/content/JsonReader.h"
#include "engine/content/SceneLoading.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/World.h"
#include "tests/engine/TempFolder.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::HasSubstr;

namespace {

enum class Metal
{
    // The order counts for records: JsonRecord writes the position, so GOLD becomes 1 there, while
    // assets give the name.
    IRON,
    GOLD
};

struct Bomb : Asset
{
    int fuse = 3;
    float blast = 1.5f;
    Metal metal = Metal::IRON;
    std::shared_ptr<Bomb> next;
    // Written in JSON as whole objects in place, whereas next is given by the name of another
    // asset.
    std::vector<Inline<Bomb>> parts;
    // Not listed in Describe, so JSON cannot set it; it counts the calls of OnEnabled, of which
    // loading must make exactly one.
    int enabled = 0;
    void Describe(Fields& f) override
    {
        f("fuse", fuse)("blast", blast)("metal", metal)("next", next)("parts", parts);
        // The last argument ends the fault text: a fuse of -1 gives ".fuse is -1, expected 0 or
        // more".
        f.Check(fuse >= 0, "fuse", "0 or more");
    }
    void OnEnabled() override { ++enabled; }
};
// Adds nothing to Bomb; it exists so that tests can see whether a copy or a lookup respects the
// actual class.
struct BigBomb : Bomb
{
};
const RegisterAsset<Bomb> bomb("Bomb");
const RegisterAsset<BigBomb> bigBomb("BigBomb");

class Holder : public Component
{
public:
    Ref<Holder> other;
    Ref<SceneObject> thing;
    Vec3 point{0};
    std::shared_ptr<Bomb> bomb;
    // Written only in OnCreated, so it tells whether the references had already been filled in
    // when that call came.
    bool sawOther = false;
    void Describe(Fields& f) override { f("other", other)("thing", thing)("point", point)("bomb", bomb); }
    void OnCreated() override { sawOther = static_cast<bool>(other); }
};
const RegisterComponent<Holder> holder("Holder");

// Holds on to the world in every way there is.
class Guest : public Component
{
public:
    // Static, so it outlives each World; a subscriber left over from an unloaded scene would still
    // be seen here.
    static inline Event<> rang;
    void OnEnabled() override
    {
        rang.Add(this, &Guest::Hear);
        StartRoutine(Stay());
    }
    void Hear() {}
    // Waits far longer than the test plays, so the routine cannot end by itself and only unloading
    // can bring the count of routines to 0.
    Routine Stay() { co_await Seconds(1000); }
};
const RegisterComponent<Guest> guest("Guest");

struct ContentTest : testing::Test
{
    TempFolder folder;
    World world;
    // The body runs before the members are destroyed, so content is unloaded while world and
    // folder still exist.
    ~ContentTest() override { Content::Unload(); }

    // Gives "none" if the action completes. Only ContentError is caught; another exception goes on
    // to the test and fails it.
    std::string FaultsOf(const std::function<void()>& action)
    {
        try {
            action();
        } catch (const ContentError& error) {
            return error.what();
        }
        return "none";
    }
    void Load() { Content::Load(folder.Path()); }
};

} // namespace

TEST_F(ContentTest, AssetsNameEachOtherAndAreCopiedWithTheirClass)
{
    folder.Write("assets/a.json", R"({"A": {"type": "BigBomb", "next": "B", "metal": "GOLD", "blast": 2,
                                              "parts": [{"type": "Bomb", "fuse": 1}, {"type": "BigBomb"}]}})");
    folder.Write("assets/deep/b.json", R"({"B": {"type": "Bomb", "next": "A"}})");
    Load();
    const auto a = Content::Get<Bomb>("A");
    // A names B and B names A across two files, one in a subfolder, so two steps along next must
    // return to the very same object.
    EXPECT_EQ(a->next->next, a);
    EXPECT_EQ(a->metal, Metal::GOLD);
    EXPECT_EQ(a->parts[0]->fuse, 1);
    EXPECT_EQ(a->enabled, 1);
    // Copied through a Bomb reference although the object is a BigBomb: the copy must keep that
    // class, have its own fuse, and share the asset that next points to.
    const auto copy = CopyOf(*a);
    copy->fuse = 9;
    EXPECT_NE(dynamic_cast<BigBomb*>(copy.get()), nullptr);
    EXPECT_EQ(copy->next, a->next);
    EXPECT_EQ(a->fuse, 3);
    // A counts as a Bomb through its base class. The two parts written inside it are not assets of
    // their own, so the number is 2 and not 4.
    EXPECT_EQ(Content::All<Bomb>().size(), 2u);
    EXPECT_THROW(Content::Get<BigBomb>("B"), ContentError);
}

TEST_F(ContentTest, EveryFaultOfTheAssetsIsNamedWithItsPlace)
{
    folder.Write("assets/a.json",
                 R"({"A": {"type": "Bomb", "fuze": 2, "blast": "big", "fuse": 1.5, "next": "Nobody"},
        "B": {"type": "Bomb", "metal": "TIN", "fuse": -1, "parts": [{"type": "Bomb", "blast": []}]},
        "C": {"type": "Ghost"}, "C": {"type": "Bomb"}})");
    // All the expected texts must stand in a single error, so loading has to go on past the first
    // fault and past the first bad asset.
    const std::string faults = FaultsOf([this] { Load(); });
    for (const char* expected :
         {"a.json: A:  has the unknown key \"fuze\", expected one of: fuse, blast, metal, next, parts",
          "A: .blast is \"big\", expected a number", "A: .fuse is 1.5, expected a whole number",
          "A: .next is \"Nobody\", expected the name of a Bomb; there is no asset of this name",
          "B: .metal is \"TIN\", expected one of: IRON, GOLD", "B: .fuse is -1, expected 0 or more",
          "B: .parts[0].blast is [], expected a number", "the name \"C\" is used twice"})
        EXPECT_THAT(faults, HasSubstr(expected));
}

TEST_F(ContentTest, TemplatesAreMadeFromTemplates)
{
    folder.Write("assets/a.json", R"({"Small": {"type": "Bomb"}})");
    // A path beginning with "/" starts at the root of the template it is written in. Once Arm
    // stands inside Body as Left, "/Hand" must still find Left's own Hand, and "/" must find Left,
    // not Body.
    folder.Write("templates/Arm.json",
                 R"({"components": [{"type": "Holder", "thing": "/Hand", "bomb": "Small"}],
                                            "children": [{"name": "Hand", "components": [{"type": "Holder", "other": "/"}]}]})");
    // The Holder given for Left alters the one from Arm instead of adding another: point becomes
    // 4, 5, 6 while thing and bomb stay. Under "changes", the key names an object inside Arm,
    // whose rotation is set and which gets a new child.
    folder.Write("templates/Body.json",
                 R"({"children": [{"template": "Arm", "name": "Left", "position": [1, 2, 3],
                     "components": [{"type": "Holder", "point": [4, 5, 6]}],
                     "changes": {"Hand": {"rotation": [0, 90, 0], "children": [{"name": "Ring"}]}}}]})");
    folder.Write("templates/Plain.json", "{}");
    // Plain has no Holder that could be altered, so each of the two entries adds one.
    folder.Write("templates/Twins.json",
                 R"({"template": "Plain", "components": [{"type": "Holder"}, {"type": "Holder"}]})");
    Load();
    CheckAllContent();
    SceneObject& body = Instantiate("Body");
    SceneObject& left = *body.FindChild("Left");
    const Holder& holder = *left.Find<Holder>();
    EXPECT_EQ(holder.thing, left.FindChild("Hand"));
    EXPECT_EQ(holder.bomb->Name(), "Small");
    EXPECT_EQ(holder.point, Vec3(4, 5, 6));
    EXPECT_EQ(left.FindChild("Hand")->Find<Holder>()->other, &holder);
    EXPECT_TRUE(left.FindChild("Hand")->Find<Holder>()->sawOther);
    // The 90 degrees about y swing Hand's forward direction to +x, and Ring, added below Hand,
    // inherits that.
    EXPECT_NEAR(left.FindChild("Hand/Ring")->Forward().x, 1, 1e-5);
    EXPECT_EQ(Instantiate("Twins").FindAll<Holder>().size(), 2u);
}

TEST_F(ContentTest, FaultsOfTemplatesAndScenes)
{
    // A is based on B and B has A as a child, so the circle runs through both kinds of link and
    // has to be found across them.
    folder.Write("templates/A.json", R"({"template": "B"})");
    folder.Write("templates/B.json", R"({"children": [{"template": "A"}]})");
    folder.Write("templates/C.json",
                 R"({"components": [{"type": "Holder", "other": "../Nowhere"}, {"type": "Ghost"}]})");
    folder.Write("scenes/S.json", R"({"objects": [{"template": "Missing"}]})");
    Load();
    const std::string faults = FaultsOf([] { CheckAllContent(); });
    EXPECT_THAT(faults, HasSubstr("made from itself: A → B → A"));
    EXPECT_THAT(faults, HasSubstr(".other is \"../Nowhere\", expected the path of an object"));
    EXPECT_THAT(faults, HasSubstr("unknown component type \"Ghost\""));
    EXPECT_THAT(faults, HasSubstr(".template is \"Missing\", expected the name of a template"));
    // Checking must leave no scene behind in the world that is running.
    EXPECT_EQ(world.Scenes().size(), 0u);
}

// Whatever stands in place of a value: it is reported with its file, or it was right after all.
TEST_F(ContentTest, NoMisplacedValueGoesUnnoticedOrBreaksTheReader)
{
    const std::string asset = R"({"A": {"type": "Bomb", "fuse": 1, "parts": [{"type": "Bomb"}]}})";
    const std::string base = R"({"name": "Base", "children": [{"name": "Hand", "active": true}]})";
    const std::string tree =
        R"({"template": "Base", "components": [{"type": "Holder", "enabled": false, "point": [1, 2, 3]}],
            "changes": {"Hand": {"children": [{"name": "Ring"}], "components": [{"type": "Holder"}]}}})";
    // Writes all three files anew on each call, so nothing spoiled by an earlier round remains,
    // then loads and checks them.
    const auto faultsWith = [&](const std::string& assets, const std::string& under,
                                const std::string& over) {
        folder.Write("assets/a.json", assets);
        folder.Write("templates/Base.json", under);
        folder.Write("scenes/S.json", R"({"objects": [)" + over + "]}");
        return FaultsOf([this] {
            Load();
            CheckAllContent();
        });
    };
    // The unspoiled files must pass first, or a fault reported later would say nothing about the
    // wrong value.
    ASSERT_EQ(faultsWith(asset, base, tree), "none");
    for (const std::string& original : {asset, base, tree}) {
        // flatten gives pairs of a path and a plain value, such as /A/parts/0/type. pop_back then
        // climbs from there to each container above, /A/parts/0, /A/parts and /A, and stops before
        // the root. So whole objects and lists are replaced as well as single values.
        const Json right = Json::parse(original).flatten();
        for (const auto& [path, value] : right.items())
            for (Json::json_pointer place(path); !place.empty(); place.pop_back())
                for (const Json& wrong : {Json(7), Json("seven"), Json::array({7}), Json({{"seven", 7}})}) {
                    Json changed = right.unflatten();
                    // A plain value of the same kind can be valid: 7 may stand for a fuse of 1,
                    // and "seven" for the name "Hand". Such a case need not be reported, but must
                    // still load without another exception. For "active": true, 7 differs in
                    // is_number, so a fault is required. This has to be worked out before
                    // changed[place] is overwritten.
                    const bool mayBeRight = !wrong.is_structured() &&
                                            wrong.is_string() == changed[place].is_string() &&
                                            wrong.is_number() == changed[place].is_number();
                    changed[place] = wrong;
                    const std::string text = changed.dump();
                    const std::string faults =
                        faultsWith(original == asset ? text : asset, original == base ? text : base,
                                   original == tree ? text : tree);
                    if (!mayBeRight) {
                        EXPECT_THAT(faults, HasSubstr(".json: ")) << text;
                    }
                }
    }
}

TEST_F(ContentTest, ASceneLoadsOverFramesWhileAnotherPlays)
{
    std::string objects;
    for (int i = 0; i < 200; ++i)
        objects +=
            std::string(i ? "," : "") +
            R"({"name": "O", "components": [{"type": "Holder", "thing": "/O"}, {"type": "Guest"}, {"type": "BoxCollider"}]})";
    folder.Write("scenes/Map.json", R"({"objects": [)" + objects + "]}");
    folder.Write("scenes/Main.json", R"({"objects": [{"name": "Root"}]})");
    Load();
    Scene& main = LoadScene("Main");
    const auto load = BeginLoadingScene("Map");
    int frames = 0;
    for (; !load->IsDone(); ++frames)
        world.Frame();
    // Loading moves on with the world's frames. The 200 objects take three of them, so a change in
    // how much is done per frame shows here.
    EXPECT_EQ(frames, 3);
    EXPECT_EQ(load->Loaded()->CountObjects(), 200u);
    // Each object brings one Holder, one Guest with its routine and one collider, so these counts
    // must all be 200.
    EXPECT_EQ(world.FindAll<Holder>().size(), 200u);
    EXPECT_EQ(world.GetRoutines().Count(), 200u);
    EXPECT_EQ(world.System<PhysicsWorld>().Count(), 200u);
    const Ref<SceneObject> root(main.Roots().front());
    world.UnloadScene(*load->Loaded());
    world.Frame();
    EXPECT_TRUE(root);
    EXPECT_EQ(world.FindAll<Holder>(true).size(), 0u);
    EXPECT_EQ(world.GetRoutines().Count(), 0u);
    EXPECT_EQ(world.System<PhysicsWorld>().Count(), 0u);
    EXPECT_FALSE(Guest::rang.HasSubscribers());
    // The handle outlives the scene it loaded and must then give null, not a pointer to a
    // destroyed scene.
    EXPECT_EQ(load->Loaded(), nullptr);

    // A scene that does not exist ends the load without an exception, so callers have to look at
    // Loaded as well as IsDone.
    const auto missing = BeginLoadingScene("Nowhere");
    world.Frame();
    EXPECT_TRUE(missing->IsDone());
    EXPECT_EQ(missing->Loaded(), nullptr);
}

namespace {

struct Entry
{
    // Sixteen bits hold at most 65535, which is why a GUID of 65536 makes Read fail below.
    uint16_t guid = 0;
    bool operator==(const Entry&) const = default;
    void Describe(Fields& f) { f("GUID", guid); }
};
struct Record
{
    int dollars = 0;
    float part = 0;
    std::string name;
    Metal metal = Metal::IRON;
    std::vector<Entry> entries;
    bool operator==(const Record&) const = default;
    void Describe(Fields& f)
    {
        f("dollars", dollars)("part", part)("name", name)("metal", metal)("entries", entries);
    }
};

} // namespace

TEST(JsonRecord, IsCompactInOrderAndForgivesWhatItDoesNotKnow)
{
    // Widened to double, 0.1f would print as 0.10000000149011612. The text must have the short
    // form and still read back as the same float; the quotation mark in the name tests the
    // escaping.
    const Record record{5, 0.1f, "\"ä", Metal::GOLD, {{7}, {8}}};
    const std::string text = JsonRecord::Write(record);
    EXPECT_EQ(text, R"({"dollars":5,"part":0.1,"name":"\"ä","metal":1,"entries":[{"GUID":7},{"GUID":8}]})");
    Record read;
    EXPECT_TRUE(JsonRecord::Read(text, read));
    EXPECT_EQ(read, record);
    // Neither a key that Describe does not list nor a null in place of a list makes the read fail.
    EXPECT_TRUE(JsonRecord::Read(R"({"new": 1, "dollars": 6, "entries": null})", read));
    EXPECT_EQ(read.dollars, 6);
    for (const char* damaged :
         {"", "{", "[]", R"({"dollars": 1, "entries": [{"GUID": 65536}]})", R"({"name": 3})"})
        EXPECT_FALSE(JsonRecord::Read(damaged, read)) << damaged;
    // One of the damaged texts has a good dollars of 1 ahead of its bad GUID. That 6 still stands
    // shows that a failed Read did not store it.
    EXPECT_EQ(read.dollars, 6);
}
