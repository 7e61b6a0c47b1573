/*
 * Checks what the two log components write and how they behave when writing fails. LogUtil puts
 * entries in log.txt as they come, while Logger's file is read after its object has been destroyed
 * and a frame has passed. Both get their lines from the shared Log, and so does Heard, which
 * counts the complaints about failed writing or mailing. Files go to a temporary data folder, set
 * before a component is added.
 */
#include "engine/files/Files.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/devtools/logging/LogUtil.h"
#include "game/devtools/logging/Logger.h"
#include "tests/devtools/DeafServer.h"
#include "tests/engine/TempFolder.h"

#include <gtest/gtest.h>

#include <csignal>
#include <sys/resource.h>
#include <thread>

using namespace Engine;
using namespace Tovak;

namespace {

struct LoggingTest : testing::Test
{
    LoggingTest() { Files::SetDataFolder(folder.Path()); }
    std::string Text(const std::string& file) const
    {
        return Files::Read(folder.Path() + "/" + file).value_or("(none)");
    }
    // Really throws, because current_exception has something to return only inside a handler.
    static void Fail()
    {
        try {
            throw std::runtime_error("no wind");
        } catch (...) {
            Log::Failure("the mill", std::current_exception());
        }
    }

    TempFolder folder;
    World world;
};

// Counts the lines that begin so.
struct Heard
{
    explicit Heard(std::string beginning)
        : number(
              Log::AddListener([this, beginning = std::move(beginning)](Log::Level, const std::string& text) {
                  count += text.starts_with(beginning);
              }))
    {
    }
    ~Heard() { Log::RemoveListener(number); }
    // Declared before number, whose initialiser registers the listener: the count is zero before
    // the first line can arrive. The listener holds this object's address, so the destructor must
    // remove it.
    int count = 0;
    const int number;
};

} // namespace

TEST_F(LoggingTest, EachRunHasAFileOfItsOwn)
{
    folder.Write("log.txt", "yesterday");
    SceneObject& object = world.AddObject("Log");
    object.AddComponent<LogUtil>();
    Log::Warning("slow disk");
    // Comparing the whole file shows that yesterday's text is gone. The empty line before the end
    // mark is where an exception has its trace.
    EXPECT_EQ(Text("log.txt"), "~~ start \nWarning\nslow disk\n~\n\n~~ end\n");

    Fail();
    const std::string text = Text("log.txt");
    const std::string expected = "~~ start \nException\nthe mill failed: no wind\n~\n";
    const size_t place = text.find(expected);
    ASSERT_NE(place, text.npos) << text;
    // Looks at the character right after the closing "~": a line break there would be the empty
    // line that a warning leaves.
    EXPECT_NE(text[place + expected.size()], '\n') << "no trace";

    object.Destroy();
    Log::Warning("nobody writes this down");
    EXPECT_EQ(Text("log.txt"), text);
}

TEST_F(LoggingTest, EntriesOfSeveralThreadsNeverMix)
{
    world.AddObject("Log").AddComponent<LogUtil>();
    std::vector<std::thread> threads;
    for (int i = 0; i < 4; ++i)
        threads.emplace_back([] {
            for (int line = 0; line < 50; ++line)
                Log::Info("tick");
        });
    for (std::thread& thread : threads)
        thread.join();
    std::string expected;
    // Four threads with 50 lines each make 200 equal entries, so their order doesn't matter, but
    // one entry written into another would break the comparison.
    for (int i = 0; i < 200; ++i)
        expected += "~~ start \nLog\ntick\n~\n\n~~ end\n";
    EXPECT_EQ(Text("log.txt"), expected);
}

TEST_F(LoggingTest, AnEntryThatCannotBeWrittenSaysSoOnce)
{
    SceneObject& object = world.AddObject("Log");
    object.AddComponent<LogUtil>();
    std::filesystem::remove(folder.Path() + "/log.txt");
    // A folder of the same name makes it impossible to open the log for writing.
    std::filesystem::create_directory(folder.Path() + "/log.txt");
    const Heard complaints("FAILED TO LOG!");
    Log::Info("one");
    Log::Info("two");
    // One complaint for each of the two entries. A complaint passes through the log as well, so if
    // it led to another one the count would go past 2.
    EXPECT_EQ(complaints.count, 2);
    object.Destroy();
}

TEST_F(LoggingTest, AFullDiskIsToldOfOnceUntilItHasRoomAgain)
{
    // Writing past the size limit raises SIGXFSZ, which would end the program; when it is ignored,
    // the write fails with an error instead.
    signal(SIGXFSZ, SIG_IGN);
    rlimit files{};
    getrlimit(RLIMIT_FSIZE, &files);
    const auto leaveRoomFor = [&files](rlim_t bytes) {
        // Lowers the soft limit and keeps the hard one, so that the old value can be set again
        // afterwards.
        const rlimit less{bytes, files.rlim_max};
        setrlimit(RLIMIT_FSIZE, &less);
    };
    SceneObject& object = world.AddObject("Server's log");
    object.AddComponent<Logger>();
    const Heard complaints("FAILED TO LOG!");
    const std::string more(20000, 'x'); // than is kept back until the end
    for (int time = 1; time <= 2; ++time) {
        leaveRoomFor(0);
        // The long lines are too big to be held back, so they meet the full disk at once. Three
        // lines still make one complaint: the count is 1 after the first round and 2 after the
        // second.
        for (const std::string& line : {more, std::string("short"), more})
            Log::Info(line);
        EXPECT_EQ(complaints.count, time);
        leaveRoomFor(files.rlim_cur);
        // A line that gets through ends the trouble, so the next full disk is reported anew.
        Log::Info("room again");
    }
    object.Destroy();
    world.Frame();
    EXPECT_NE(Text("logs/serverlog.txt").find("room again"), std::string::npos);
}

TEST_F(LoggingTest, TheServersLogIsWrittenWhenItEnds)
{
    folder.Write("logs/serverlog.txt", "yesterday");
    SceneObject& object = world.AddObject("Log");
    object.AddComponent<Logger>();
    Log::Info("hello");
    // Joined before the failure is logged, so the order is fixed. The file must nevertheless go
    // from "hello" straight to the failure, without this line between them.
    std::thread([] { Log::Info("from elsewhere"); }).join();
    Fail();
    object.Destroy();
    world.Frame();
    const std::string text = Text("logs/serverlog.txt");
    EXPECT_TRUE(text.starts_with("hello\n~~~\nthe mill failed: no wind\n")) << text;
    EXPECT_TRUE(text.ends_with("\n~~~\n")) << text;

    // A plain file now stands where the data folder should be, so no log can be created beneath
    // it.
    folder.Write("blocked", "");
    Files::SetDataFolder(folder.Path() + "/blocked");
    const Ref<SceneObject> without(world.AddObject("Log"));
    without->AddComponent<Logger>();
    EXPECT_FALSE(without) << "a log without a file should remove itself";
}

TEST_F(LoggingTest, MailNeverLeavesInClear)
{
    const Heard complaints("FAILED TO SEND MAIL!");
    LogUtil::Email("the body", "without an account");
    EXPECT_EQ(complaints.count, 1);

    const Tovak::Test::DeafServer server; // understands mail, but no encryption
    const std::string host = "127.0.0.1:" + std::to_string(server.Port());
    const std::pair<const char*, const char*> settings[] = {{"TOVAK_MAIL_HOST", host.c_str()},
                                                            {"TOVAK_MAIL_SENDER", "me@example.org"},
                                                            {"TOVAK_MAIL_RECIPIENT", "you@example.org"},
                                                            {"TOVAK_MAIL_USER", "me"},
                                                            {"TOVAK_MAIL_PASSWORD", "secret"}};
    for (const auto& [name, value] : settings)
        setenv(name, value, 1);
    LogUtil::Email("the body", "in clear");
    for (const auto& [name, value] : settings)
        unsetenv(name);
    // One complaint came from the attempt before the settings existed, the second from the server
    // that offers no encryption.
    EXPECT_EQ(complaints.count, 2);
    const std::string received = server.Received();
    EXPECT_NE(received.find("EHLO"), received.npos) << received;
    // Received holds the visitor's words alone, so the AUTH in the server's own greeting doesn't
    // count. After EHLO the client must have sent neither a login nor an address.
    for (const char* word : {"AUTH", "MAIL FROM", "DATA", "example.org"})
        EXPECT_EQ(received.find(word), received.npos) << received;
}
