#pragma once

#include "backend/Requests.h"

#include <filesystem>
#include <memory>

namespace Backend {

class Database;

// What only the one who runs the backend may write. Works on the file of the data, also while a server or a
// game uses it. Throws std::exception with the reason when something can't be written.
class Operator
{
public:
    explicit Operator(const std::filesystem::path& databaseFile);
    ~Operator();

    // "ANDROID_VERSION" is the newest version of the game; "MP" opens online matches with "1".
    void SetTitleData(const std::string& key, const std::string& value);

    // "ban_data" bans a player from online matches. An empty value removes the key.
    void SetReadOnlyData(const std::string& playerId, const std::string& key, const std::string& value);

    // The data is JSON, for example {"RankName":"MP_RANK_1V1","Tier":2}.
    void SetObject(const std::string& playerId, const std::string& name, const std::string& data);

    void AddPoints(const std::string& playerId, const std::string& statisticName, int points);
    int ReadPoints(const std::string& playerId, const std::string& statisticName);

    // The next reset comes then, and from there on as often as before.
    void SetNextReset(const std::string& statisticName, Time time);

    // A new key for a match server, in place of the one of this name. It is stored nowhere: note it.
    std::string CreateServerKey(const std::string& name);
    void RemoveServerKey(const std::string& name);

    // Which mode a queue leads to, with how many players at once, and after a while with how few.
    void SetQueue(const std::string& name, const std::string& mode, int fewest, int most);

    struct Player
    {
        std::string playerId;
        std::string displayName;
    };
    std::vector<Player> ListPlayers();

private:
    void RequirePlayer(const std::string& playerId);

    std::unique_ptr<Database> database;
};

} // namespace Backend
