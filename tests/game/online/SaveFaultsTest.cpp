/*
 * Brings trouble to a game at each step of signing in, loading and saving, and checks what the
 * next start finds. PlayThrough stores the value 1, meets one trouble at one moment while going on
 * to 2, and leaves the verdict to ExpectProgress, which opens a fresh game on the same folder. The
 * second test does the same with a real process that is killed at various times. The wallet and
 * the level are given the same value by Play, so a difference between them means that parts of two
 * saves were mixed.
 */
#include "tests/engine/TempFolder.h"
#include "tests/game/online/OnlineGame.h"

#include <csignal>
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Tovak;
using namespace Tovak::Test;

// Progress is never lost: whatever fails, and whenever, a player who comes back has his last
// acknowledged state or a newer one, in one piece.

namespace {

// Each write waits for the disk. Memory answers at once, and keeps its files as well when a game is killed.
struct SaveFaults : testing::Test
{
    // Runs before the test body, so TMPDIR is set before a TempFolder is made there. It stays set
    // for the rest of the process.
    SaveFaults()
    {
        if (access("/dev/shm", W_OK) == 0)
            setenv("TMPDIR", "/dev/shm", 1);
    }
};

// The order counts: PlayThrough takes what is less than Save as a moment before playing.
enum class Moment
{
    SignIn,
    Load,
    Save,
    Retry // of a save that failed before
};

// Every write to a file fails, as on a full disk.
class FullDisk
{
public:
    // With a limit of 0, writing to a regular file fails. The system also sends SIGXFSZ, which
    // would end the process if it were not ignored. Only the soft limit is lowered: the hard one
    // stays, so that the destructor may raise it again without privileges.
    FullDisk()
    {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before_);
        const rlimit full{0, before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }

private:
    rlimit before_;
};

struct Trouble
{
    const char* name;
    std::optional<Backend::Fault> fault;
    bool isDiskFull = false;
};

Backend::Fault Refusal(int code)
{
    Backend::Fault fault;
    // Meant to outlast the retries within one step; During clears what is left over.
    fault.calls = 100;
    fault.code = code;
    return fault;
}

Backend::Fault LostAnswers()
{
    Backend::Fault fault;
    fault.calls = 100;
    fault.answerLost = true;
    return fault;
}

Backend::Fault Delay()
{
    Backend::Fault fault;
    fault.calls = 100;
    fault.delay = 90;
    return fault;
}

const Trouble Troubles[] = {{"backend unavailable", Refusal(Backend::ServiceUnavailable)},
                            {"session ended", Refusal(Backend::NotAuthenticated)},
                            {"request refused", Refusal(Backend::InvalidRequest)},
                            {"credentials refused", Refusal(Backend::InvalidCredentials)},
                            {"no such account", Refusal(Backend::AccountNotFound)},
                            {"lost answers", LostAnswers()},
                            {"slow answers", Delay()},
                            {"full disk", std::nullopt, true}};

// Lets the trouble happen during the step.
template <class Step> void During(OnlineGame& game, const Trouble& trouble, Step step)
{
    // Declared outside the condition so that the limit lasts through the step. It is lifted when
    // the function returns, and the faults are cleared before that, so the following steps meet no
    // trouble.
    std::optional<FullDisk> disk;
    if (trouble.isDiskFull)
        disk.emplace();
    if (trouble.fault)
        game.Client().Inject(*trouble.fault);
    step();
    game.Client().ClearFaults();
}

// What a player does in the main menu, pressing retry as often as it takes.
LoadOperationResult Enter(OnlineGame& game)
{
    // Stops at the first sign-in that returns 0, or after three attempts.
    for (int attempt = 0; attempt < 3 && game.SignIn() != 0; ++attempt) {
    }
    // Up to four loads in all. A load without any outcome is not FAIL, so it ends the loop and is
    // turned into FAIL only at the return.
    auto outcome = game.Load();
    for (int attempt = 0; attempt < 3 && outcome == LoadOperationResult::FAIL; ++attempt)
        outcome = game.Load();
    return outcome.value_or(LoadOperationResult::FAIL);
}

void ExpectProgress(const std::string& folder, int from, int to, const std::string& after)
{
    OnlineGame game(folder);
    EXPECT_EQ(Enter(game), LoadOperationResult::SUCCESS) << after;
    // A range, because a save whose answer never came may have been stored or not.
    EXPECT_GE(game.wallet.save.value, from) << after;
    EXPECT_LE(game.wallet.save.value, to) << after;
    EXPECT_EQ(game.wallet.save.value, game.level.save.value) << after << ": a mixture";
}

void PlayThrough(const Trouble& trouble, Moment moment, bool quitsAtOnce)
{
    const std::string what = std::string(trouble.name) + " at moment " +
                             std::to_string(static_cast<int>(moment)) + (quitsAtOnce ? ", then quits" : "");
    const TempFolder folder;
    {
        OnlineGame game(folder.Path());
        ASSERT_EQ(Enter(game), LoadOperationResult::NOT_EXISTING);
        game.Play(1);
        ASSERT_EQ(game.Save(), SaveOperationResult::SUCCESS);
    }
    // The value that the player was told is stored. It rises to 2 only on SUCCESS. With lost
    // answers and a quit at Save it stays 1, and both 1 and 2 are then accepted.
    int acknowledged = 1;
    {
        OnlineGame game(folder.Path());
        if (moment == Moment::SignIn)
            During(game, trouble, [&game] { game.SignIn(); });
        if (moment == Moment::Load) {
            game.SignIn();
            During(game, trouble, [&game] { game.Load(); });
        }
        // Quitting during sign-in or load means that nothing new is played, so the progress of the
        // first game has to be found.
        const bool ends = quitsAtOnce && moment < Moment::Save;
        if (!ends) {
            ASSERT_EQ(Enter(game), LoadOperationResult::SUCCESS) << what;
            game.Play(2);
            std::optional<SaveOperationResult> saved;
            // A first save fails here, so that the trouble strikes the attempt after it.
            if (moment == Moment::Retry)
                During(game, {"", Refusal(Backend::ServiceUnavailable)}, [&game] { game.Save(); });
            if (moment == Moment::Save || moment == Moment::Retry)
                During(game, trouble, [&game, &saved] { saved = game.Save(); });
            // Also makes the ordinary save after trouble at SignIn or Load, where saved is still
            // empty.
            if (!quitsAtOnce && saved != SaveOperationResult::SUCCESS)
                saved = game.Save();
            EXPECT_TRUE(quitsAtOnce || saved == SaveOperationResult::SUCCESS) << what;
            if (saved == SaveOperationResult::SUCCESS)
                acknowledged = 2;
        }
    }
    ExpectProgress(folder.Path(), acknowledged, 2, what);
}

TEST_F(SaveFaults, EveryTroubleAtEveryMomentLeavesTheProgressWhole)
{
    // Eight troubles, four moments and two ways to go on make 64 runs. A failed ASSERT in
    // PlayThrough leaves only that run, and the next one still takes place.
    for (const Trouble& trouble : Troubles)
        for (const Moment moment : {Moment::SignIn, Moment::Load, Moment::Save, Moment::Retry})
            for (const bool quitsAtOnce : {false, true})
                PlayThrough(trouble, moment, quitsAtOnce);
}

// A game that plays and saves until it is killed, and tells what was acknowledged.
[[noreturn]] void PlayUntilKilled(const std::string& folder, int from, int acknowledgements)
{
    OnlineGame game(folder);
    Enter(game);
    for (int value = from;; ++value) {
        // A value goes into the pipe only after its save succeeded and before the next is played.
        // So at most one value more than the last one told can be stored.
        game.Play(value);
        if (game.Save() == SaveOperationResult::SUCCESS &&
            write(acknowledgements, &value, sizeof value) != sizeof value)
            _exit(1);
    }
}

TEST_F(SaveFaults, AKilledGameComesBackWithItsLastAcknowledgedSave)
{
    const TempFolder folder;
    {
        // Closed before the first fork, so that the child does not inherit an open game.
        OnlineGame game(folder.Path());
        Enter(game);
        game.Play(1);
        ASSERT_EQ(game.Save(), SaveOperationResult::SUCCESS);
    }
    int acknowledged = 1;
    const auto killAfter = [&](int milliseconds, bool aSave) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        const pid_t child = fork();
        if (child == 0)
            PlayUntilKilled(folder.Path(), acknowledged + 1, pipes[1]);
        // As long as the parent held this end open, the reading loop below would never see the end
        // of the pipe and would wait forever.
        close(pipes[1]);
        int value;
        // Waits for a first acknowledged save, so that the time until the kill is counted from
        // there and not from the start.
        if (aSave && read(pipes[0], &value, sizeof value) == sizeof value)
            acknowledged = value;
        usleep(static_cast<useconds_t>(milliseconds) * 1000);
        kill(child, SIGKILL);
        // The child must be gone before another game opens its folder.
        waitpid(child, nullptr, 0);
        // Takes what the child told before it died; the pipe keeps it after the kill.
        while (read(pipes[0], &value, sizeof value) == sizeof value)
            acknowledged = value;
        close(pipes[0]);
        ExpectProgress(folder.Path(), acknowledged, acknowledged + 1,
                       "killed after " + std::to_string(milliseconds) + " ms");
    };
    for (const int milliseconds : {1, 3, 6, 10, 20, 35}) { // while it signs in or loads
        killAfter(milliseconds, false);
        killAfter(milliseconds / 3, true); // in the midst of a later save
    }
    // Six of the twelve kills wait for a save, and each of these raises the value by at least one:
    // 1 + 6 = 7.
    EXPECT_GE(acknowledged, 7);
}

} // namespace
