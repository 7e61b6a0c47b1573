/*
 * Checks saving from the text format up to the whole service. The SaveFormat tests take the
 * packing, the JSON bundle and the cutting into entries by themselves. The SaveService tests run
 * an OnlineGame with two records, wallet and level, and look behind the service with Stored and
 * Store, which read and change the backend's entries directly. A record is DIRTY from a change
 * until a save of it succeeded, and much here turns on when that mark may go. LocalSave puts the
 * same kind of records through the service that writes files.
 */
#include "backend/Call.h"
#include "engine/log/Log.h"
#include "game/online/save/CompressionUtils.h"
#include "game/online/save/InnerDataSave.h"
#include "game/online/save/LocalSaveService.h"
#include "game/online/save/SaveEntries.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/online/OnlineGame.h"

#include <gmock/gmock.h>

using namespace Tovak;
using namespace Tovak::Test;

namespace {

constexpr auto SUCCESS = SaveOperationResult::SUCCESS;
// The underscore keeps the name apart from GoogleTest's FAIL macro.
constexpr auto FAIL_ = SaveOperationResult::FAIL;

TEST(SaveFormat, ReadsWhatOtherWritersWrote)
{
    // Packed by another gzip, with a length that takes two bytes and letters that take two.
    const std::string text = CompressionUtils::DecompressString(
        "H4sIAAAAAAACA5vNWK1UnFiW6p1aWaxkFa0U5BrsHxrk7BqspKPk7+MSH+Tq7B/kAuT4uIa5+ijF6oBVuySWJIJUV8copeTn5"
        "CQWFccoWRmaGhjoAAUyE3Pz81JAIiYgfkl+dmoeWN6oFmgOUEsiiANl5yXmpgK5MUpHd5dmK8TExCiZg4gYpVql2FoAPtIe6Z0A"
        "AAA=");
    InnerDataSave bundle;
    ASSERT_TRUE(Engine::JsonRecord::Read(text, bundle));
    // Writing what was read has to give the same text to the byte, so the order of fields and the
    // escaping are part of the format.
    EXPECT_EQ(Engine::JsonRecord::Write(bundle), text);
    // The text of a record is itself JSON inside a JSON string, so the quotes in the name are
    // escaped twice on the way.
    const std::map<SaveKey, std::string> known{
        {SaveKey::RESOURCES, R"({"dollars":1500,"diamonds":40,"tokens":12})"},
        {SaveKey::LEVEL, R"({"name":"Żuk \"7\""})"}};
    EXPECT_EQ(bundle.Records(), known);
}

TEST(SaveFormat, ReadsItselfAndNothingDamaged)
{
    // 127 and 128, and 16383 and 16384, lie on the two sides of 2^7 and 2^14, where a length
    // written with seven bits to a byte needs one byte more.
    for (const size_t length : {0, 1, 2, 127, 128, 16383, 16384, 200000}) {
        std::string text(length, 'x');
        for (size_t i = 0; i < length; i += 7)
            text[i] = static_cast<char>('a' + i % 26);
        std::string encoded = CompressionUtils::CompressString(text);
        EXPECT_EQ(CompressionUtils::DecompressString(encoded), text);
        // Four characters of Base64 hold up to three bytes, so this cuts off the end of the packed
        // data.
        EXPECT_ANY_THROW(CompressionUtils::DecompressString(encoded.substr(0, encoded.size() - 4)));
        // Always a real change, and always to a valid Base64 letter. Decoding the letters alone
        // can't notice it; the check of the contents has to.
        encoded[encoded.size() / 2] = encoded[encoded.size() / 2] == 'A' ? 'B' : 'A';
        EXPECT_ANY_THROW(CompressionUtils::DecompressString(encoded)) << length;
    }
    EXPECT_ANY_THROW(CompressionUtils::DecompressString("not Base64!!"));
}

TEST(SaveFormat, CutsAtTheEntriesLimitAndJoinsWhatBelongsTogether)
{
    // An entry takes 2996 characters of the bundle after the four of the mark, 3000 in all. So
    // 2997 needs a second entry, 5993 is one more than two hold, and 11984 fills four. One
    // character more can't be cut, which the 0 stands for.
    const struct
    {
        size_t length, entries;
    } cases[] = {{1, 1}, {2996, 1}, {2997, 2}, {5993, 3}, {11984, 4}, {11985, 0}};
    for (const auto& [length, expected] : cases) {
        const SaveEntries save{"0042", std::string(length, 'A')};
        const auto entries = save.Cut();
        ASSERT_EQ(entries.has_value(), expected > 0) << length;
        if (!entries)
            continue;
        // Entries that are not needed may be there with an empty text, so only the filled ones are
        // counted.
        const auto isFilled = [](const auto& entry) { return !entry.second.empty(); };
        EXPECT_EQ(std::count_if(entries->begin(), entries->end(), isFilled), expected) << length;
        EXPECT_EQ(entries->at("save_1").substr(0, 5), "0042A");
        EXPECT_EQ(SaveEntries::Join(*entries)->bundle, save.bundle) << length;
    }
    // Joining stops at the first entry with another mark: save_2 bears 0043, so save_3 is left out
    // too, although its mark fits.
    EXPECT_EQ(SaveEntries::Join({{"save_1", "0042AB"}, {"save_2", "0043CD"}, {"save_3", "0042EF"}})->bundle,
              "AB");
    // A mark with nothing after it is no save, and other keys of the player don't count.
    EXPECT_FALSE(SaveEntries::Join({{"save_1", "0042"}, {"device_id", "x"}}));
    EXPECT_FALSE(SaveEntries::Join({}));
}

struct SaveService : testing::Test
{
    TempFolder folder;

    // The entries as the backend keeps them.
    static Backend::Texts Stored(OnlineGame& game)
    {
        Backend::Texts values;
        bool isHere = false;
        // The callback holds references to the two locals, which is why the game is run until the
        // answer is here.
        game.Client().Send(Backend::GetPlayerDataRequest{},
                           [&](const Backend::Result&, const Backend::DataEntries& data) {
                               values = data.values;
                               isHere = true;
                           });
        game.RunUntil([&isHere] { return isHere; });
        return values;
    }
    static void Store(OnlineGame& game, const Backend::Texts& values)
    {
        // Goes past the save service, as a write from elsewhere would. Keys that are not in values
        // are not named in the request.
        game.Client().Send(Backend::UpdatePlayerDataRequest{values, {}});
        game.Pass(0.1);
    }
    void PlayOnce(int value)
    {
        // The game is gone at the end, so whoever comes next starts from what was stored.
        OnlineGame game(folder.Path());
        game.SignIn();
        game.Load();
        game.Play(value);
        EXPECT_EQ(game.Save(), SUCCESS);
    }
};

TEST_F(SaveService, WritesEveryRecordWhenOneChangedAndNothingOtherwise)
{
    OnlineGame game(folder.Path());
    game.SignIn();
    EXPECT_EQ(game.Load(), LoadOperationResult::NOT_EXISTING);
    // Without a change a save succeeds but leaves no entry behind.
    EXPECT_EQ(game.Save(), SUCCESS);
    EXPECT_FALSE(Stored(game).contains("save_1"));

    game.wallet.Set(7);
    EXPECT_EQ(game.Save(), SUCCESS);
    EXPECT_EQ(game.wallet.Status(), DirtyStatus::CLEAR);
    const auto first = Stored(game);
    const auto bundle = CompressionUtils::DecompressString(SaveEntries::Join(first)->bundle);
    // LEVEL is in the bundle although only the wallet was changed.
    EXPECT_TRUE(bundle.starts_with(R"({"saveKeys":["RESOURCES","LEVEL"],"saveData":["{\"value\":7,)"))
        << bundle;

    EXPECT_EQ(game.Save(), SUCCESS);
    // Compares all entries, so a repeated write with a new mark would show as well.
    EXPECT_EQ(Stored(game), first);

    // A shorter save leaves nothing of the longer one behind.
    game.wallet.padding = game.level.padding = 0;
    game.Play(8);
    EXPECT_EQ(game.Save(), SUCCESS);
    const auto second = Stored(game);
    // The entry is overwritten with an empty text.
    EXPECT_EQ(second.at("save_2"), "");
    // Each written save has a new mark, so that entries of two saves can't be joined.
    EXPECT_NE(second.at("save_1").substr(0, 4), first.at("save_1").substr(0, 4));
}

TEST_F(SaveService, ARetryAfterAnUnavailableBackendClosesThePopUpAndSettlesAll)
{
    OnlineGame game(folder.Path());
    game.SignIn();
    game.Load();
    game.Play(1);
    Backend::Fault fault;
    // Only writes of player data fail; signing in and reading still work.
    fault.operation = Backend::OperationOf<Backend::UpdatePlayerDataRequest>;
    fault.code = Backend::ServiceUnavailable;
    game.Client().Inject(fault);
    std::vector<SaveOperationResult> outcomes;
    // The same callback is called twice, with FAIL for the first attempt and later with SUCCESS
    // for the retry.
    game.save->Save([&outcomes](SaveOperationResult result) { outcomes.push_back(result); });
    ASSERT_TRUE(game.RunUntil([&game] { return game.popUp->isEnabled; }));
    EXPECT_EQ(game.wallet.Status(), DirtyStatus::DIRTY);

    game.popUp->first();
    EXPECT_FALSE(game.popUp->isFirstUsable);
    // The retry is settled between 1.9 and 2.2 after the press. Until then the pop-up's button
    // must be off.
    game.Pass(1.9);
    EXPECT_EQ(outcomes.size(), 1u);
    game.Pass(0.3);
    EXPECT_THAT(outcomes, testing::ElementsAre(FAIL_, SUCCESS));
    EXPECT_FALSE(game.popUp->isEnabled);
    EXPECT_EQ(game.wallet.Status(), DirtyStatus::CLEAR);

    // Nobody presses anything.
    game.Play(3);
    // The save takes the first failure and the retry that comes by itself the second. After 16 the
    // records are still dirty; the next 16 bring the retry that succeeds.
    fault.calls = 2;
    game.Client().Inject(fault);
    game.Save();
    const int showing = game.popUp->showing;
    game.Pass(16);
    EXPECT_EQ(game.wallet.Status(), DirtyStatus::DIRTY);
    // An equal count means that the failed retry kept the open pop-up instead of showing it again.
    EXPECT_TRUE(game.popUp->isEnabled && game.popUp->showing == showing);
    game.Pass(16);
    EXPECT_EQ(game.wallet.Status(), DirtyStatus::CLEAR);
    EXPECT_FALSE(game.popUp->isEnabled);

    // Somebody else's pop-up is none of its business.
    game.popUp->Show({}, {});
    game.Play(2);
    game.Save();
    game.Save();
    EXPECT_TRUE(game.popUp->isEnabled);
}

TEST_F(SaveService, TheNewestOfSeveralWritesDecides)
{
    OnlineGame game(folder.Path());
    game.SignIn();
    game.Load();
    std::string outcomes;
    // Collects the outcomes in one text, "+" for success and "-" for failure, so that their order
    // is compared too.
    const auto tell = [&outcomes](const char* who) {
        return [&outcomes, who](SaveOperationResult result) {
            outcomes += who + (result == SUCCESS ? "+ " : std::string("- "));
        };
    };
    game.Play(1);
    game.save->Save(tell("first"));
    // Changed while the first write is under way, so the success of that write must not mark the
    // wallet as clear.
    game.wallet.Set(2);
    Backend::Fault fault;
    fault.code = Backend::InvalidRequest;
    // The first write was already sent, so the fault meets the second.
    game.Client().Inject(fault);
    game.save->Save(tell("second"));
    game.save->Save(tell("joined")); // nothing new: it shares the fate of the one under way
    game.Pass(0.1);
    EXPECT_EQ(outcomes, "first+ second- joined- ");
    EXPECT_EQ(game.wallet.Status(), DirtyStatus::DIRTY);
    EXPECT_EQ(game.Save(), SUCCESS);
}

TEST_F(SaveService, NeverWritesOverASaveThatItCouldNotRead)
{
    PlayOnce(5);
    Backend::Texts stored;
    {
        OnlineGame game(folder.Path());
        game.SignIn();
        stored = Stored(game);
        auto damaged = stored;
        // Turns one bit in the second entry. The mark at its start stays right, so the entries
        // still join and only unpacking can notice it.
        damaged["save_2"][100] ^= 1;
        Store(game, damaged);
        // Gives the later save something to write, so that its refusal is not just a lack of
        // changes.
        game.wallet.Set(9);
        EXPECT_EQ(game.Load(), LoadOperationResult::FAIL);
        // No record is given anything from a save that can't be read as a whole.
        EXPECT_EQ(game.wallet.loads, 0);
        EXPECT_EQ(game.Save(), FAIL_);
        EXPECT_EQ(Stored(game), damaged);
        // Puts the good entries back for the next game.
        Store(game, stored);
    }
    OnlineGame game(folder.Path());
    game.SignIn();
    EXPECT_EQ(game.Load(), LoadOperationResult::SUCCESS);
    EXPECT_EQ(game.wallet.save.value, 5);

    // Another account's progress is not this one's.
    game.services.device.identifier = "another device";
    game.services.gameServices.authenticated = false;
    game.services.gameServices.status = Platform::SignInStatus::Canceled;
    EXPECT_EQ(game.SignIn(), 0);
    game.wallet.Set(6);
    EXPECT_EQ(game.Save(), FAIL_);
    EXPECT_FALSE(Stored(game).contains("save_1"));
}

// The player went on elsewhere while this game lay open.
TEST_F(SaveService, NeverWritesOverWhatAnotherGameSavedSince)
{
    PlayOnce(5);
    OnlineGame game(folder.Path());
    game.SignIn();
    game.Load();
    game.Play(6);
    Backend::Fault fault;
    fault.operation = Backend::OperationOf<Backend::UpdatePlayerDataRequest>;
    // The write arrives and only its answer is missing. The next save finds an identifier that the
    // game didn't get confirmed but has to know as its own.
    fault.answerLost = true;
    game.Client().Inject(fault);
    EXPECT_EQ(game.Save(), FAIL_);
    EXPECT_EQ(game.Save(), SUCCESS); // its own writes it knows, answered or not

    auto stored = Stored(game);
    // Only the identifier changes; the progress below it is still that of value 6.
    stored["save_id"] = "another game-1.";
    Store(game, stored);
    game.Play(7);
    EXPECT_EQ(game.Save(), FAIL_);
    EXPECT_EQ(Stored(game), stored);
    EXPECT_TRUE(game.popUp->isEnabled);

    // Loading takes over what is stored and gives up the 7 that was played meanwhile. After that
    // saving is allowed again.
    EXPECT_EQ(game.Load(), LoadOperationResult::SUCCESS);
    EXPECT_EQ(game.wallet.save.value, 6);
    game.Play(8);
    EXPECT_EQ(game.Save(), SUCCESS);
}

TEST_F(SaveService, WhatARecordCannotReadStaysStoredUntilItChanges)
{
    PlayOnce(5);
    {
        OnlineGame game(folder.Path());
        Progress stranger(SaveKey::STATS);
        game.save->Unregister(game.level); // nobody asks for its text in this run
        game.save->Register(stranger);
        // One record that can't read its text doesn't make the whole load fail.
        game.wallet.cannotLoad = true;
        game.SignIn();
        EXPECT_EQ(game.Load(), LoadOperationResult::SUCCESS);
        // Only this record changes. The write still has to carry the stored texts of the wallet
        // and the level, which the next game checks.
        stranger.Set(1);
        EXPECT_EQ(game.Save(), SUCCESS);
    }
    {
        OnlineGame game(folder.Path());
        game.SignIn();
        game.Load();
        EXPECT_EQ(game.wallet.save.value, 5);
        EXPECT_EQ(game.level.save.value, 5);
    }
    OnlineGame game(folder.Path());
    game.wallet.cannotLoad = true;
    game.SignIn();
    game.Load();
    // From here on the text that could not be read would be replaced, so it has to be set aside in
    // a file first.
    game.wallet.Set(6);
    // Makes a folder where the new file should go, so that writing it fails. The save must then
    // fail before it touches the backend.
    folder.Write("RESOURCES.json.new/in the way", ""); // as a full disk
    const auto stored = Stored(game);
    EXPECT_EQ(game.Save(), FAIL_);
    EXPECT_EQ(Stored(game), stored);
    EXPECT_TRUE(game.popUp->isEnabled);
    std::filesystem::remove_all(folder.Path() + "/RESOURCES.json.new");
    EXPECT_EQ(game.Save(), SUCCESS);
    // The old text with the value 5 was kept.
    EXPECT_THAT(*Engine::Files::Read(folder.Path() + "/RESOURCES.json.damaged"),
                testing::StartsWith(R"({"value":5)"));
}

TEST_F(SaveService, ATooLongSaveIsAFailureAndChangesNothing)
{
    PlayOnce(5);
    OnlineGame game(folder.Path());
    game.SignIn();
    game.Load();
    const auto stored = Stored(game);
    // Makes the bundle longer than the entries can hold.
    game.wallet.padding = 20000;
    game.Play(6);
    EXPECT_EQ(game.Save(), FAIL_);
    // The level would have fitted, but the records are saved together or not at all.
    EXPECT_EQ(game.level.Status(), DirtyStatus::DIRTY);
    EXPECT_EQ(Stored(game), stored);
    game.wallet.padding = 10;
    game.Play(7);
    // The failure doesn't last: a shorter bundle goes through in the same game.
    EXPECT_EQ(game.Save(), SUCCESS);
}

TEST_F(SaveService, TheFirstOfTwoEqualRecordsStays)
{
    OnlineGame game(folder.Path());
    // Has the key of the game's own wallet, which was registered before it.
    Progress twin(SaveKey::RESOURCES);
    game.save->Register(twin);
    game.SignIn();
    game.Load();
    EXPECT_EQ(twin.loads, 0);
    EXPECT_EQ(game.wallet.loads, 1);
}

TEST(LocalSave, RewritesACategoryAndLosesNothing)
{
    const TempFolder folder;
    Engine::Files::SetDataFolder(folder.Path());
    const std::string file = folder.Path() + "/saves/RESOURCES.save";
    {
        LocalSaveService save;
        Progress wallet(SaveKey::RESOURCES), level(SaveKey::LEVEL);
        save.Register(wallet);
        save.Register(level);
        save.Load({});
        wallet.Set(3);
        std::optional<SaveOperationResult> outcome;
        const auto keep = [&outcome](SaveOperationResult result) { outcome = result; };
        // A folder with the name of the new file makes writing fail. create_directory makes no
        // parents, so the saves folder has to exist by now.
        std::filesystem::create_directory(folder.Path() + "/saves/RESOURCES.save.new"); // in the way
        save.Save(keep);
        EXPECT_EQ(outcome, FAIL_);
        EXPECT_EQ(wallet.Status(), DirtyStatus::DIRTY);
        std::filesystem::remove(folder.Path() + "/saves/RESOURCES.save.new");
        save.Save(keep);
        EXPECT_EQ(outcome, SUCCESS);
        EXPECT_EQ(wallet.Status(), DirtyStatus::CLEAR);
        // The level gets its file too, although nobody changed it.
        EXPECT_TRUE(std::filesystem::exists(folder.Path() + "/saves/LEVEL.save"));
    }
    const std::string stored = *Engine::Files::Read(file);
    // An unreadable wallet that stays unchanged leaves its file as it was. Once it is changed, the
    // old text has to be found in the .damaged file.
    for (const bool changes : {false, true}) {
        LocalSaveService save;
        Progress wallet(SaveKey::RESOURCES), level(SaveKey::LEVEL);
        save.Register(wallet);
        save.Register(level);
        wallet.cannotLoad = true;
        EXPECT_NO_THROW(save.Load({}));
        // A change elsewhere makes sure that there is something to save in both rounds.
        level.Set(1);
        if (changes)
            wallet.Set(4);
        save.Save({});
        EXPECT_EQ(*Engine::Files::Read(changes ? file + ".damaged" : file), stored);
    }
    // A file with nothing but white space must not stop loading; the record is still asked to load
    // once.
    folder.Write("saves/LEVEL.save", " \n");
    LocalSaveService save;
    Progress level(SaveKey::LEVEL);
    save.Register(level);
    save.Load({});
    EXPECT_EQ(level.loads, 1);
    // Only the level is registered here, so the file of the wallet stays.
    save.DeleteSave({});
    EXPECT_FALSE(std::filesystem::exists(folder.Path() + "/saves/LEVEL.save"));
    EXPECT_TRUE(std::filesystem::exists(file));
}

} // namespace
