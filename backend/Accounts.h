#pragma once

#include "backend/Requests.h"

namespace Backend {

class Database;

// The players, the identities that they sign in with, and their display names.
class Accounts
{
public:
    explicit Accounts(Database& database) : database(database) {}

    struct Account
    {
        std::string playerId;
        bool newlyCreated = false;
    };

    // Both find the account of an identity or, if asked to, create it.
    Account FindPlatform(const std::string& platformPlayerId, bool create);
    Account FindDevice(const std::string& deviceId, bool create);

    // None for an unknown address.
    std::optional<Account> FindEmail(const std::string& email, const std::string& password);

    // Hashing takes its time: it comes first, so that others can write meanwhile.
    std::string CheckAndHashPassword(const std::string& password);
    Account Register(const RegisterUserRequest& request, const std::string& passwordHash);

    // The platform player whose code it is. Each code is good for one use.
    std::string UseAuthCode(const std::string& authCode, Time now);

    bool Exists(const std::string& playerId);
    AccountInfo Info(const std::string& playerId);
    void LinkPlatform(const std::string& playerId, const std::string& platformPlayerId);
    void LinkDevice(const std::string& playerId, const LinkDeviceRequest& request);
    void UnlinkDevice(const std::string& playerId, const std::string& deviceId);
    std::string SetDisplayName(const std::string& playerId, const std::string& displayName);
    void Delete(const std::string& playerId);

private:
    Account Find(const char* select, const char* insert, const std::string& identity, bool create);

    Database& database;
};

} // namespace Backend
