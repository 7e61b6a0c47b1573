#pragma once

#include "backend/ErrorCode.h"

#include <cstdint>
#include <filesystem>
#include <map>
#include <mutex>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

namespace Backend {

// The database can't do it now: the file is locked, the disk full, the file damaged. The code tells callers
// whether trying again may help.
struct DatabaseError : std::runtime_error
{
    DatabaseError(ErrorCode code, const std::string& fault) : std::runtime_error(fault), code(code) {}
    ErrorCode code;
};

// The rows a query found; holds its statement until destroyed.
class Rows
{
public:
    Rows(sqlite3* database, sqlite3_stmt* statement) : database(database), statement(statement) {}
    ~Rows();
    Rows(const Rows&) = delete;
    Rows& operator=(const Rows&) = delete;

    bool Next();
    std::string Text(int column) const; // empty for NULL
    std::int64_t Number(int column) const;

private:
    sqlite3* database;
    sqlite3_stmt* statement;
};

// An SQLite file, used by one thread at a time. A change is on the disk when it was committed.
class Database
{
public:
    explicit Database(const std::filesystem::path& file);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    template <class... Values> Rows Select(std::string_view sql, const Values&... values)
    {
        sqlite3_stmt* statement = Prepare(sql);
        int index = 0;
        (Bind(statement, ++index, values), ...);
        return Rows(database, statement);
    }

    // Returns how many rows it changed.
    template <class... Values> int Change(std::string_view sql, const Values&... values)
    {
        Select(sql, values...).Next();
        return ChangedRows();
    }

    void Run(const char* statements);
    bool InTransaction() const;
    void RequireSound(); // raises when anything in the file is damaged; SQLite itself believes what it reads

private:
    sqlite3_stmt* Prepare(std::string_view sql);
    void Bind(sqlite3_stmt* statement, int index, std::string_view text);
    void Bind(sqlite3_stmt* statement, int index, std::int64_t number);
    int ChangedRows() const;

    sqlite3* database = nullptr;
    std::map<std::string, sqlite3_stmt*, std::less<>> statements;
};

// Several changes that are stored together or not at all. Takes the right to write at once, since one that
// begins by reading could fail half-way.
class Transaction
{
public:
    explicit Transaction(Database& database);
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;

    void Commit();

private:
    std::unique_lock<std::mutex> turn;
    Database& database;
};

} // namespace Backend
