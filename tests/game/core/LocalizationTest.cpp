#include "engine/text/Localization.h"
#include "engine/content/Content.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/settings/Settings.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiDriver.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/popups/LocalizationElementUIController.h"
#include "tests/common/SourceFolder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

using namespace Tovak;

namespace {

// Three flags, of which the game speaks two.
struct LocalizationTest : testing::Test
{
    LocalizationTest()
    {
        folder = std::filesystem::temp_directory_path() / ("languages-" + std::to_string(getpid()));
        std::filesystem::create_directories(folder / "templates");
        Engine::Files::SetDataFolder(folder / "data");
        Engine::Settings::Reload();
        std::ofstream(folder / "templates" / "Flags.json") << R"({"name": "Flags",
            "components": [{"type": "Rect"}, {"type": "Canvas"}],
            "children": [)" << Flag("en", -300) << "," << Flag("fr", 0)
                                                           << "," << Flag("xx", 300) << "]}";
        std::filesystem::create_directories(folder / "assets");
        std::ofstream(folder / "assets" / "flags.json") << R"({"Flags of all": {"type": "LocaleFlagsDB"}})";
        Engine::Content::Load(folder);
        Engine::Localization::Load(SourceFolder() + "/content/texts");
        Engine::Localization::Select("en");
        world.AddScene("Main");
        world.SetActiveScene(*world.FindScene("Main"));
        flags = &Engine::Instantiate("Flags");
        world.Frame();
    }
    ~LocalizationTest() override
    {
        Engine::Content::Unload();
        std::filesystem::remove_all(folder);
    }
    static std::string Flag(const std::string& locale, int x)
    {
        return R"({"name": ")" + locale + R"(", "components": [
            {"type": "Rect", "size": [200, 200], "position": [)" +
               std::to_string(x) + R"(, 0]},
            {"type": "Image"}, {"type": "ButtonWithFeedbacks"},
            {"type": "LocalizationElementUIController", "localeId": ")" +
               locale + R"(", "flagsDB": "Flags of all",
             "activeBorderImage": "Tick", "activeTickImage": "Tick"}],
            "children": [{"name": "Tick", "components": [{"type": "Rect", "size": [10, 10]}, {"type": "Image"}]}]})";
    }
    bool IsTicked(const char* locale) const
    {
        return flags->FindChild(std::string(locale) + "/Tick")->IsActive();
    }

    std::filesystem::path folder;
    Engine::World world;
    Engine::UiDriver driver{world};
    Engine::SceneObject* flags;
};

} // namespace

TEST_F(LocalizationTest, AFlagSelectsItsLanguageAndRemembersIt)
{
    EXPECT_TRUE(IsTicked("en"));
    EXPECT_FALSE(IsTicked("fr"));
    EXPECT_EQ(flags->FindChild("xx")->Find<ButtonWithFeedbacks>(), nullptr); // not spoken
    driver.Tap("fr");
    EXPECT_EQ(Engine::Localization::Selected().code, "fr");
    EXPECT_TRUE(IsTicked("fr"));
    EXPECT_FALSE(IsTicked("en"));
    Engine::Settings::Reload();
    EXPECT_EQ(Engine::Settings::GetText("selected-locale-custom"), "fr");
    EXPECT_EQ(Engine::Settings::GetInt("has_selected_loca"), 1);

    std::string chosen; // a panel keeps the choice itself
    for (auto* flag : world.FindAll<LocalizationElementUIController>())
        flag->OnSelected = [&chosen](const std::string& code) { chosen += code; };
    driver.Tap("fr"); // selected already
    driver.Tap("en");
    EXPECT_EQ(chosen, "en");
    Engine::Settings::Reload();
    EXPECT_EQ(Engine::Settings::GetText("selected-locale-custom"), "fr");
}
