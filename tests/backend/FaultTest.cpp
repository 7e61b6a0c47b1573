// How calls fail: on request, and when the data or the server is out of reach.
#include "backend/Call.h"
#include "tests/backend/World.h"

#include <csignal>
#include <fstream>
#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/resource.h>

using namespace Backend;

namespace {

// Gives each test a file of its own and a client already signed in as a new player. The client is
// declared last, so it is closed before its folder goes.
struct FaultTest : testing::Test
{
    TemporaryFolder folder;
    std::filesystem::path file = folder.path / "backend.db";
    std::unique_ptr<Client> client = Client::Embedded(file);

    FaultTest() { Ask(*client, SignInWithDeviceRequest{"phone", true}); }

    // Returns the value of the first key in order, or an empty text if there is none. That is
    // enough here, since save_1 is the first key wherever this is used.
    std::string Stored()
    {
        const Texts values = Ask(*client, GetPlayerDataRequest{}).reply.values;
        return values.empty() ? "" : values.begin()->second;
    }
};

TEST_F(FaultTest, BefallsTheCallsAskedFor)
{
    // A fault names an operation, or none to befall whichever comes first, then how many calls it
    // befalls and the code they get. The last flag lets the call do its work and loses only the
    // answer: "first" is stored although the caller hears ServiceUnavailable.
    const struct
    {
        const char* what;
        Fault fault;
        int firstCode;
        int secondCode;
        const char* storedByFirst;
    } cases[] = {
        {"refused once",
         {OperationOf<UpdatePlayerDataRequest>, 1, ServiceUnavailable},
         ServiceUnavailable,
         Success,
         ""},
        {"refused twice", {OperationOf<UpdatePlayerDataRequest>, 2, 4711}, 4711, 4711, ""},
        {"any operation", {{}, 1, ServiceUnavailable}, ServiceUnavailable, Success, ""},
        {"another operation",
         {OperationOf<GetTitleDataRequest>, 1, ServiceUnavailable},
         Success,
         Success,
         "first"},
        {"lost answer",
         {OperationOf<UpdatePlayerDataRequest>, 1, Success, true},
         ServiceUnavailable,
         Success,
         "first"},
    };
    for (const auto& [what, fault, firstCode, secondCode, storedByFirst] : cases) {
        SCOPED_TRACE(what);
        // Done before the fault is injected, so that it isn't used up here, and so that an empty
        // value afterwards proves the first update wasn't applied.
        Ask(*client, UpdatePlayerDataRequest{{}, {"save_1"}});
        client->Inject(fault);
        EXPECT_EQ(Ask(*client, UpdatePlayerDataRequest{{{"save_1", "first"}}, {}}), firstCode);
        EXPECT_EQ(Stored(), storedByFirst);
        EXPECT_EQ(Ask(*client, UpdatePlayerDataRequest{{{"save_1", "second"}}, {}}), secondCode);
        // The fault for another operation was never met and would otherwise reach into the next
        // case.
        client->ClearFaults();
    }
}

TEST_F(FaultTest, HoldsAnAnswerBackForSomeFrames)
{
    // A delay of 3 means that three polls pass the answer over and the fourth delivers it. Answers
    // to later requests aren't held up behind it.
    client->Inject({.operation = OperationOf<GetTitleDataRequest>, .delay = 3});
    std::string heard;
    client->Send(GetTitleDataRequest{}, [&](const Result&, const DataEntries&) { heard += "late "; });
    client->Send(GetPlayerDataRequest{}, [&](const Result&, const DataEntries&) { heard += "prompt "; });
    client->Wait();
    client->Poll();
    EXPECT_EQ(heard, "prompt ");
    client->Poll();
    client->Poll();
    EXPECT_EQ(heard, "prompt ");
    client->Poll();
    EXPECT_EQ(heard, "prompt late ");
}

TEST_F(FaultTest, KeepsTheOtherAnswersWhenAListenerThrows)
{
    int heard = 0;
    client->Send(GetTitleDataRequest{},
                 [](const Result&, const DataEntries&) { throw std::runtime_error("listener"); });
    client->Send(GetTitleDataRequest{}, [&](const Result&, const DataEntries&) { ++heard; });
    client->Wait();
    // The exception comes out of Poll, and the answer behind it stays queued for the next call.
    EXPECT_THROW(client->Poll(), std::runtime_error);
    client->Poll();
    EXPECT_EQ(heard, 1);
}

TEST_F(FaultTest, StoresWhatWasSentBeforeTheEnd)
{
    for (int i = 0; i <= 20; ++i)
        client->Send(UpdatePlayerDataRequest{{{"save_1", std::to_string(i)}}, {}});
    // Nothing was waited for or polled, so closing the client has to finish all 21 updates; the
    // last one wrote 20.
    client.reset();
    client = Client::Embedded(file);
    Ask(*client, SignInWithDeviceRequest{"phone", true});
    EXPECT_EQ(Stored(), "20");
}

TEST_F(FaultTest, ReportsALockedFile)
{
    ASSERT_EQ(Ask(*client, UpdatePlayerDataRequest{{{"save_1", "old"}}, {}}), Success);
    sqlite3* other = nullptr;
    ASSERT_EQ(sqlite3_open(file.c_str(), &other), SQLITE_OK);
    // Takes SQLite's write lock and keeps it. Writes by the client fail meanwhile, but reading
    // goes on, as the old value shows.
    ASSERT_EQ(sqlite3_exec(other, "BEGIN IMMEDIATE", nullptr, nullptr, nullptr), SQLITE_OK);
    EXPECT_EQ(Ask(*client, UpdatePlayerDataRequest{{{"save_1", "new"}}, {}}), ServiceUnavailable);
    EXPECT_EQ(Stored(), "old");
    // Closing the connection rolls its open transaction back and frees the lock.
    sqlite3_close(other);
    EXPECT_EQ(Ask(*client, UpdatePlayerDataRequest{{{"save_1", "new"}}, {}}), Success);
}

// A limit on the size of files stands in for the end of the disk.
TEST_F(FaultTest, ReportsAFullDisk)
{
    ASSERT_EQ(Ask(*client, UpdatePlayerDataRequest{{{"save_1", "old"}}, {}}), Success);
    // Writing past the limit raises this signal, which would end the process by default. Ignored,
    // it lets the write fail with an error instead.
    const auto earlierHandler = std::signal(SIGXFSZ, SIG_IGN);
    rlimit unlimited;
    getrlimit(RLIMIT_FSIZE, &unlimited);
    // Leaves the write-ahead log room for 6000 more bytes, while the update carries four values of
    // 3000, 12000 in all. Only the soft limit is lowered, so it can be raised again.
    const rlimit full = {std::filesystem::file_size(file.string() + "-wal") + 6000, unlimited.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    Texts big;
    for (const char* key : {"save_1", "save_2", "save_3", "save_4"})
        big.emplace(key, std::string(3000, 'n'));
    const int code = Ask(*client, UpdatePlayerDataRequest{big, {}});
    const std::string stored = Stored();
    // The limit holds for the whole process, so it is lifted before anything is checked or
    // reported.
    setrlimit(RLIMIT_FSIZE, &unlimited);
    std::signal(SIGXFSZ, earlierHandler);

    EXPECT_EQ(code, DiskFull);
    EXPECT_EQ(stored, "old");
    // The same client recovers once there is room, without being opened again.
    EXPECT_EQ(Ask(*client, UpdatePlayerDataRequest{big, {}}), Success);
    EXPECT_EQ(Ask(*client, GetPlayerDataRequest{}).reply.values, big);
}

TEST_F(FaultTest, LeavesADamagedFileAlone)
{
    const std::filesystem::path damaged = folder.path / "damaged.db";
    const std::string text(5000, '?');
    std::FILE* stream = std::fopen(damaged.c_str(), "w");
    std::fwrite(text.data(), 1, text.size(), stream);
    std::fclose(stream);
    const auto other = Client::Embedded(damaged);
    EXPECT_EQ(Ask(*other, SignInWithDeviceRequest{"phone", true}).code, DataDamaged);
    // The unreadable file must not be replaced by a fresh database, which would have another size.
    EXPECT_EQ(std::filesystem::file_size(damaged), text.size());
}

// The search by a device would find nobody, and begin anew over what is stored.
TEST_F(FaultTest, NoticesADamagedIndex)
{
    const std::filesystem::path damaged = folder.path / "index.db";
    // The client is a temporary, so the file is closed again before it is altered.
    EXPECT_EQ(Ask(*Client::Embedded(damaged), SignInWithDeviceRequest{"the-phone", true}).code, Success);
    std::fstream stream(damaged, std::ios::in | std::ios::out | std::ios::binary);
    const std::string content{std::istreambuf_iterator<char>(stream), {}};
    // SQLite keeps the device both in the table's row and in the index; the first and the last
    // occurrence are taken for these two.
    const size_t inTable = content.find("the-phone"), inIndex = content.rfind("the-phone");
    ASSERT_NE(inTable, inIndex);
    stream.seekp(static_cast<std::streamoff>(inIndex));
    // Overwrites seven of nine characters, which makes "anotherne". The length stays the same, so
    // only the content of the index disagrees with the table.
    stream << "another" << std::flush;
    EXPECT_EQ(Ask(*Client::Embedded(damaged), SignInWithDeviceRequest{"the-phone", true}).code, DataDamaged);
}

TEST_F(FaultTest, TellsWhyAFileStaysClosed)
{
    // A folder is given where a file is needed, so opening it fails.
    EXPECT_EQ(Ask(*Client::Embedded(folder.path), SignInWithDeviceRequest{"phone", true}).code, DataClosed);
    const std::filesystem::path newer = folder.path / "newer.db";
    sqlite3* other = nullptr;
    ASSERT_EQ(sqlite3_open(newer.c_str(), &other), SQLITE_OK);
    // SQLite keeps this number in the file for the application's use; 99 marks a layout that the
    // backend doesn't know.
    ASSERT_EQ(sqlite3_exec(other, "PRAGMA user_version = 99", nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(other);
    EXPECT_EQ(Ask(*Client::Embedded(newer), SignInWithDeviceRequest{"phone", true}).code, DataOfOtherVersion);
}

TEST(RemoteFaultTest, ReportsAServerThatIsOutOfReach)
{
    TemporaryFolder folder;
    // The server is a temporary that ends with this statement; only its port number remains.
    const int port = RunningServer(folder.path / "backend.db").port; // nobody listens there any more
    const auto client = Client::Remote("http://127.0.0.1:" + std::to_string(port));
    EXPECT_EQ(Ask(*client, SignInWithDeviceRequest{"phone", true}).code, ServiceUnavailable);
    // An address that makes no sense is reported like a server that is down, through the answer
    // and not by an exception.
    EXPECT_EQ(Ask(*Client::Remote("nonsense://"), GetPlayerDataRequest{}).code, ServiceUnavailable);
}

} // namespace
