/*
 * Writes and reads the backend's tables directly, without going through the Service. The
 * constructor opens the file and prepares the tables, and every other method relies on that.
 * Methods that concern one player check first that he exists, and failures reach the caller as
 * exceptions with a text he can read.
 */
#include "backend/Operator.h"

#include "backend/Database.h"
#include "backend/Leaderboards.h"
#include "backend/Refusal.h"
#include "backend/Schema.h"
#include "backend/Secrets.h"
#include "backend/Service.h"

namespace Backend {

Operator::Operator(const std::filesystem::path& databaseFile)
    : database(std::make_unique<Database>(databaseFile))
{
    PrepareTables(*database, SystemTime());
}

// Defined here because the header only declares Database, and unique_ptr needs the whole type to
// delete it.
Operator::~Operator() = default;

void Operator::SetTitleData(const std::string& key, const std::string& value)
{
    database->Change("INSERT OR REPLACE INTO title_data VALUES (?, ?)", key, value);
}

void Operator::SetReadOnlyData(const std::string& playerId, const std::string& key, const std::string& value)
{
    RequirePlayer(playerId);
    // Removing a key that isn't there is no error.
    if (value.empty())
        database->Change("DELETE FROM read_only_data WHERE player = ? AND key = ?", playerId, key);
    else
        database->Change("INSERT OR REPLACE INTO read_only_data VALUES (?, ?, ?)", playerId, key, value);
}

void Operator::SetObject(const std::string& playerId, const std::string& name, const std::string& data)
{
    RequirePlayer(playerId);
    {
        // The database itself checks the JSON before anything is stored. The inner block ends the
        // life of the rows before the write that follows.
        Rows rows = database->Select("SELECT json_valid(?)", data);
        rows.Next();
        if (rows.Number(0) == 0)
            throw std::runtime_error("The data isn't JSON: " + data);
    }
    database->Change("INSERT OR REPLACE INTO objects VALUES (?, ?, ?)", playerId, name, data);
}

void Operator::AddPoints(const std::string& playerId, const std::string& statisticName, int points)
{
    RequirePlayer(playerId);
    try {
        Leaderboards(*database).Add({statisticName, playerId, points, {}}, SystemTime());
    } catch (const Refusal& refusal) {
        // Turned into a std::exception, as the header promises, with the name of the statistic
        // added.
        throw std::runtime_error(refusal.result.message + ": " + statisticName);
    }
}

int Operator::ReadPoints(const std::string& playerId, const std::string& statisticName)
{
    RequirePlayer(playerId);
    Rows rows =
        database->Select("SELECT value FROM scores WHERE player = ? AND ladder = ?", playerId, statisticName);
    // A player without a score reads as 0, just like one who has 0 points.
    return rows.Next() ? int(rows.Number(0)) : 0;
}

void Operator::SetNextReset(const std::string& statisticName, Time time)
{
    // Change returns how many rows it changed; none means that the name is unknown.
    if (database->Change("UPDATE ladders SET next_reset = ? WHERE name = ?", time.time_since_epoch().count(),
                         statisticName) == 0)
        throw std::runtime_error("No such leaderboard: " + statisticName);
}

std::string Operator::CreateServerKey(const std::string& name)
{
    // The key itself leaves only through the return value, while the table gets its hash. A lost
    // key can't be read back, only replaced, and then the old one of this name is no longer
    // accepted.
    std::string key = RandomText(32);
    database->Change("INSERT OR REPLACE INTO server_keys VALUES (?, ?)", name, HashOf(key));
    return key;
}

void Operator::RemoveServerKey(const std::string& name)
{
    if (database->Change("DELETE FROM server_keys WHERE name = ?", name) == 0)
        throw std::runtime_error("No such server key: " + name);
}

void Operator::SetQueue(const std::string& name, const std::string& mode, int fewest, int most)
{
    // 1 to 1 is allowed, while 0 to 4 or 4 to 2 is refused.
    if (fewest < 1 || most < fewest)
        throw std::runtime_error("A match can't have " + std::to_string(fewest) + " to " +
                                 std::to_string(most) + " players");
    database->Change("INSERT OR REPLACE INTO queues VALUES (?, ?, ?, ?)", name, mode, fewest, most);
}

std::vector<Operator::Player> Operator::ListPlayers()
{
    std::vector<Player> players;
    // The id settles the order of players who share a display name.
    Rows rows = database->Select("SELECT id, display_name FROM players ORDER BY display_name, id");
    while (rows.Next())
        players.push_back({rows.Text(0), rows.Text(1)});
    return players;
}

void Operator::RequirePlayer(const std::string& playerId)
{
    if (!database->Select("SELECT 1 FROM players WHERE id = ?", playerId).Next())
        throw std::runtime_error("No such player: " + playerId);
}

} // namespace Backend
