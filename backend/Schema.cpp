#include "backend/Schema.h"

#include "backend/Database.h"

namespace Backend {

namespace {

constexpr int version = 3;

constexpr const char* tables = R"sql(
CREATE TABLE players (
    id TEXT PRIMARY KEY,
    display_name TEXT UNIQUE COLLATE NOCASE,
    platform_id TEXT UNIQUE,
    device_id TEXT UNIQUE,
    email TEXT UNIQUE COLLATE NOCASE,
    user_name TEXT UNIQUE COLLATE NOCASE,
    password_hash TEXT
);
CREATE TABLE tickets (
    hash TEXT PRIMARY KEY,
    player TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    expires INTEGER NOT NULL,
    last_update INTEGER NOT NULL DEFAULT 0
) WITHOUT ROWID;
CREATE INDEX tickets_by_player ON tickets (player);
CREATE TABLE used_auth_codes (hash TEXT PRIMARY KEY, expires INTEGER NOT NULL) WITHOUT ROWID;
CREATE TABLE networking_tokens (
    hash TEXT PRIMARY KEY,
    player TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    application TEXT NOT NULL,
    expires INTEGER NOT NULL
) WITHOUT ROWID;
CREATE INDEX networking_tokens_by_player ON networking_tokens (player);

CREATE TABLE player_data (
    player TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    key TEXT NOT NULL,
    value TEXT NOT NULL,
    PRIMARY KEY (player, key)
);
CREATE TABLE read_only_data (
    player TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    key TEXT NOT NULL,
    value TEXT NOT NULL,
    PRIMARY KEY (player, key)
);
CREATE TABLE title_data (key TEXT PRIMARY KEY, value TEXT NOT NULL);
CREATE TABLE objects (
    player TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    name TEXT NOT NULL,
    data TEXT NOT NULL,
    PRIMARY KEY (player, name)
);

CREATE TABLE ladders (name TEXT PRIMARY KEY, next_reset INTEGER NOT NULL, days INTEGER NOT NULL);
CREATE TABLE scores (
    ladder TEXT NOT NULL REFERENCES ladders ON DELETE CASCADE,
    player TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    value INTEGER NOT NULL,
    reached INTEGER NOT NULL,
    PRIMARY KEY (ladder, player)
) WITHOUT ROWID;
CREATE INDEX scores_by_value ON scores (ladder, value DESC, reached, player);
CREATE INDEX scores_by_player ON scores (player);
-- Who stood on which positions (from 0) when a ladder was reset is rewarded with which tier.
CREATE TABLE tiers (tier INTEGER PRIMARY KEY, first INTEGER NOT NULL, last INTEGER NOT NULL);

-- A display name must not contain them, whatever stands between their letters. Short words would also
-- refuse decent names that happen to contain them.
CREATE TABLE refused_words (word TEXT PRIMARY KEY);
)sql";

constexpr const char* firstData = R"sql(
INSERT INTO title_data VALUES ('ANDROID_VERSION', '1'), ('MP', '1');
INSERT INTO tiers VALUES (1, 0, 0), (2, 1, 2), (3, 3, 9), (4, 10, 49), (5, 50, 99);
INSERT INTO refused_words VALUES ('fuck'), ('bullshit'), ('shithead'), ('asshole'), ('bitch'), ('whore'),
    ('nigger'), ('faggot');
)sql";

// New in version 2.
constexpr const char* matches = R"sql(
CREATE TABLE server_keys (name TEXT PRIMARY KEY, hash TEXT UNIQUE NOT NULL);
-- Which mode a queue leads to; how few players make a match after a while, and how many at once.
CREATE TABLE queues (name TEXT PRIMARY KEY, mode TEXT NOT NULL, fewest INTEGER NOT NULL, most INTEGER NOT NULL);
INSERT INTO queues VALUES ('Q_1v1', 'ONE_V_ONE', 2, 2), ('Q_3v3', 'THREE_V_THREE', 6, 6),
    ('Q_Free_For_All', 'FREE_FOR_ALL', 2, 8), ('Q_Survival', 'SURVIVAL', 2, 8),
    ('Q_1v1_TEST', 'ONE_V_ONE', 2, 2);
)sql";

// New in version 3.
constexpr const char* countedMatches = R"sql(
-- Whose rank points of which match have arrived: a server that heard no answer sends them again.
CREATE TABLE counted_matches (
    match TEXT NOT NULL,
    player TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    counted INTEGER NOT NULL,
    PRIMARY KEY (match, player)
) WITHOUT ROWID;
CREATE INDEX counted_matches_by_time ON counted_matches (counted);
CREATE INDEX counted_matches_by_player ON counted_matches (player);
-- As many as the modes are made for, unless the operator has decided otherwise.
UPDATE queues SET most = 6 WHERE name = 'Q_Free_For_All' AND fewest = 2 AND most = 8;
UPDATE queues SET fewest = 3 WHERE name = 'Q_Survival' AND fewest = 2 AND most = 8;
)sql";

constexpr const char* ladders[] = {"MP_RANK_1V1",      "MP_RANK_3V3",      "MP_RANK_FFO",
                                   "MP_RANK_SURVIVAL", "MP_RANK_MINECART", "MP_RANK_BOMBARDMENT"};

std::int64_t ReadVersion(Database& database)
{
    Rows rows = database.Select("PRAGMA user_version");
    rows.Next();
    return rows.Number(0);
}

} // namespace

void PrepareTables(Database& database, Time now)
{
    std::int64_t found = ReadVersion(database);
    if (found < version) {
        Transaction change(database);
        found = ReadVersion(database); // another process may have been faster
        if (found == 0) {
            database.Run(tables);
            database.Run(firstData);
            using namespace std::chrono;
            const sys_days today = floor<days>(now);
            const Time nextMonday = today + days(7) - (weekday(today) - Monday);
            for (const char* ladder : ladders)
                database.Change("INSERT INTO ladders VALUES (?, ?, 7)", ladder,
                                nextMonday.time_since_epoch().count());
        }
        if (found < 2)
            database.Run(matches);
        if (found < 3)
            database.Run(countedMatches);
        if (found < version) {
            database.Run(("PRAGMA user_version = " + std::to_string(version)).c_str());
            change.Commit();
            return;
        }
    }
    if (found != version)
        throw DatabaseError(DataOfOtherVersion, "The data was written by another version of the backend");
}

} // namespace Backend
