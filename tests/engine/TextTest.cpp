/*
 * Checks number patterns, translated texts and saved settings. The latter two tests write files
 * into a TempFolder, load them and read the values back. Localization and Settings keep their
 * state between calls without any object, so the steps within a test build on each other.
 */
#include "engine/content/Content.h"
#include "engine/files/Files.h"
#include "engine/settings/Settings.h"
#include "engine/text/Localization.h"
#include "engine/text/Numbers.h"
#include "tests/engine/TempFolder.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(Numbers, FollowTheirPattern)
{
    // Semicolons part the patterns for positive, negative and zero. 0.35f is stored just below
    // 0.35 and must still round up to 0.4, and -0.04 loses its sign once it rounds to zero.
    const struct
    {
        float value;
        const char *pattern, *shown;
    } cases[] = {
        {12.5f, "#.#", "12.5"},
        {3, "#.#", "3"},
        {0.5f, "#.#", ".5"},
        {0, "#.#", ""},
        {15, "+#.##;-#.##;0", "+15"},
        {0, "+#.##;-#.##;0", "0"},
        {-7.5f, "+#.##;-#.##;0", "-7.5"},
        {14.6f, "0", "15"},
        {7.5f, "0.0", "7.5"},
        {0.35f, "0.0", "0.4"},
        {9.96f, "0.0", "10.0"},
        {-0.04f, "0.0", "0.0"},
        {0.05f, "+#.##%;-#.##%;0%", "+.05%"},
        {7, "00", "07"},
    };
    for (const auto& [value, pattern, shown] : cases)
        EXPECT_EQ(FormatNumber(value, pattern), shown) << value << " by " << pattern;
    EXPECT_EQ(FormatNumber(150.0f), "150");
    EXPECT_EQ(FormatNumber(12.5f), "12.5");
}

TEST(Localization, FillsArgumentsAndGapsAndReportsChanges)
{
    const TempFolder folder;
    folder.Write("locales.json", R"({"en": "English", "fr": "Français"})");
    folder.Write("en.json",
                 R"({"hub": {"level": "Level {0}", "range": "{1:0.0} m of {0} {x}", "only": "Only here"}})");
    folder.Write("fr/hub.json", R"({"hub": {"level": "Niveau {0}"}, "numbers": {"decimal point": ","}})");
    Localization::Load(folder.Path());
    Localization::Select("en"); // an earlier test's choice outlives its texts
    EXPECT_EQ(LocalizedText("hub/level").Get({4}), "Level 4");
    // 2.25 is an exact tie and rounds up to 2.3. {x} names no argument, so it stays as written.
    EXPECT_EQ(Localization::Text("hub/range", {std::string("Diz"), 2.25f}), "2.3 m of Diz {x}");

    struct Listener : Trackable
    {
        int changes = 0;
        void Hear() { ++changes; }
    } listener;
    Localization::Changed().Add(&listener, &Listener::Hear);
    EXPECT_TRUE(Localization::Select("fr"));
    // Choosing the current language again succeeds without being a change, so three calls give one
    // event.
    EXPECT_TRUE(Localization::Select("fr"));
    EXPECT_FALSE(Localization::Select("xx"));
    EXPECT_EQ(listener.changes, 1);
    EXPECT_EQ(LocalizedText("hub/level").Get({4}), "Niveau 4");
    EXPECT_EQ(LocalizedText("hub/only").Get(), "Only here");
    // The words fall back to English, but the decimal comma is still the French one.
    EXPECT_EQ(Localization::Text("hub/range", {std::string("Diz"), 2.25f}), "2,3 m of Diz {x}");
    EXPECT_EQ(LocalizedText("hub/none").Get(), "hub/none");
    EXPECT_EQ(LocalizedText().Get(), "");

    folder.Write("fr/hub.json", R"({"hub": {"level": 3}})");
    // The number 3 is no text, so the load throws and the texts from before stay in use.
    EXPECT_THROW(Localization::Load(folder.Path()), ContentError);
    EXPECT_EQ(LocalizedText("hub/level").Get({4}), "Niveau 4");
}

TEST(Settings, SurviveARestartAndADamagedFile)
{
    const TempFolder folder;
    Files::SetDataFolder(folder.Path());
    Settings::Reload();
    Settings::SetInt("a", 5);
    Settings::SetFloat("b", 0.25f);
    Settings::SetText("c", "é");
    EXPECT_TRUE(Settings::Flush());
    Settings::Reload();
    EXPECT_EQ(Settings::GetInt("a"), 5);
    EXPECT_EQ(Settings::GetFloat("b"), 0.25f);
    EXPECT_EQ(Settings::GetText("c"), "é");
    EXPECT_EQ(Settings::GetInt("c", 7), 7);

    // Another game keeps its own in the same file.
    folder.Write("settings.json", R"({"a": 6, "b": 0.5, "d": 1})");
    // Flush merges its own changes into what the file holds now: a turns from 6 to 7, b goes and d
    // stays.
    Settings::SetInt("a", 7);
    Settings::Remove("b");
    EXPECT_TRUE(Settings::Flush());
    Settings::Reload();
    EXPECT_EQ(Settings::GetInt("a"), 7);
    EXPECT_FALSE(Settings::Has("b"));
    EXPECT_EQ(Settings::GetInt("d"), 1);

    // Without its closing brace the file can't be read: defaults apply, and its contents are kept
    // under another name.
    folder.Write("settings.json", R"({"a": 5)");
    Settings::Reload();
    EXPECT_EQ(Settings::GetInt("a", 9), 9);
    EXPECT_EQ(Files::Read(folder.Path() + "/settings.json.damaged"), R"({"a": 5)");
}
