// A process that dies in the middle of its writes loses none that was acknowledged, and leaves no half of
// one.
#include "tests/backend/World.h"

#include "backend/Operator.h"
#include "backend/Service.h"

#include <csignal>
#include <gtest/gtest.h>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

using namespace Backend;

namespace {

constexpr int keyCount = 4;

SignedIn SignIn(Service& service)
{
    Reply reply;
    EXPECT_EQ(service.Answer({{}, 0, SignInWithDeviceRequest{"phone", true}}, reply).code, Success);
    return std::get<SignedIn>(reply);
}

// Every write puts its number into all keys, with a length of its own, and now and then removes one key.
UpdatePlayerDataRequest MakeWrite(int number)
{
    UpdatePlayerDataRequest write;
    for (int key = 0; key < keyCount; ++key)
        write.values["save_" + std::to_string(key)] =
            std::to_string(number) + ' ' + std::string(std::size_t(number * 37 % 2900), 'x');
    if (number % 5 == 0) {
        write.values.erase("save_3");
        write.removedKeys = {"save_3"};
    }
    return write;
}

// Runs in the process that is killed: reports each acknowledged write.
[[noreturn]] void WriteForEver(const std::filesystem::path& file, int first, int report)
{
    Service service(file);
    const std::string ticket = SignIn(service).sessionTicket;
    for (int number = first;; ++number) {
        Reply reply;
        if (!service.Answer({ticket, number, MakeWrite(number)}, reply).Succeeded())
            _exit(1);
        if (write(report, &number, sizeof number) != sizeof number)
            _exit(2);
    }
}

TEST(DurabilityTest, SurvivesSuddenDeath)
{
    const TemporaryFolder folder;
    const std::filesystem::path file = folder.path / "backend.db";
    std::mt19937 random(7);
    int acknowledged = 0;
    for (int deaths = 0; acknowledged < 1000 || deaths < 30; ++deaths) {
        int pipeEnds[2];
        ASSERT_EQ(pipe(pipeEnds), 0);
        const pid_t writer = fork();
        if (writer == 0) {
            close(pipeEnds[0]);
            WriteForEver(file, acknowledged + 1, pipeEnds[1]);
        }
        close(pipeEnds[1]);
        // Some die while they open the file, most in the middle of writing.
        const int wanted = acknowledged + int(random() % 60);
        const auto read = [&] { return ::read(pipeEnds[0], &acknowledged, sizeof acknowledged) > 0; };
        while (acknowledged < wanted && read()) {
        }
        usleep(random() % 2000);
        kill(writer, SIGKILL);
        while (read()) {
        }
        int status = 0;
        waitpid(writer, &status, 0);
        close(pipeEnds[0]);
        ASSERT_TRUE(WIFSIGNALED(status)) << "the writer failed by itself: " << status;

        Service service(file);
        Reply reply;
        const std::string ticket = SignIn(service).sessionTicket;
        ASSERT_TRUE(service.Answer({ticket, 0, GetPlayerDataRequest{}}, reply).Succeeded());
        const Texts stored = std::get<DataEntries>(reply).values;
        const int last = stored.empty() ? 0 : std::stoi(stored.begin()->second);
        // The last one may have been stored without having been acknowledged.
        ASSERT_GE(last, acknowledged);
        ASSERT_LE(last, acknowledged + 1);
        ASSERT_EQ(stored, last == 0 ? Texts() : MakeWrite(last).values);
        acknowledged = last;
    }
}

TEST(DurabilityTest, SurvivesAnotherProcessThatLooks)
{
    const TemporaryFolder folder;
    const std::filesystem::path file = folder.path / "backend.db";
    int told[2], asked[2];
    ASSERT_EQ(pipe(told) + pipe(asked), 0);
    const pid_t writer = fork();
    if (writer == 0) {
        Service service(file);
        const Service another(file); // a server has several, once requests come at the same moment
        Reply reply;
        const std::string ticket = SignIn(service).sessionTicket;
        char word = 0;
        if (write(told[1], &word, 1) == 1 && read(asked[0], &word, 1) == 1 &&
            service.Answer({ticket, 1, MakeWrite(1)}, reply).Succeeded()) [[maybe_unused]]
            const auto size = write(told[1], &word, 1);
        pause();
        _exit(1);
    }
    close(told[1]);
    char word = 0;
    ASSERT_EQ(read(told[0], &word, 1), 1);
    EXPECT_EQ(Operator(file).ListPlayers().size(), 1u);
    ASSERT_EQ(write(asked[1], &word, 1), 1);
    EXPECT_EQ(read(told[0], &word, 1), 1);
    kill(writer, SIGKILL);
    waitpid(writer, nullptr, 0);
    for (const int end : {told[0], asked[0], asked[1]})
        close(end);

    Service service(file);
    Reply reply;
    const std::string ticket = SignIn(service).sessionTicket;
    ASSERT_TRUE(service.Answer({ticket, 0, GetPlayerDataRequest{}}, reply).Succeeded());
    EXPECT_EQ(std::get<DataEntries>(reply).values, MakeWrite(1).values);
}

} // namespace
