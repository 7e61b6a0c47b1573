#include "backend/Accounts.h"

#include "backend/AuthCode.h"
#include "backend/Database.h"
#include "backend/Refusal.h"
#include "backend/Secrets.h"

#include <algorithm>
#include <cctype>

namespace Backend {

namespace {

constexpr std::size_t longestIdentity = 256;
constexpr std::size_t longestPassword = 256;
constexpr std::size_t longestDisplayName = 64; // bytes: 16 characters even where each takes four

// How far a player's clock may be off.
constexpr auto authCodeLife = std::chrono::minutes(15);

std::string CreatePlayerId()
{
    return RandomText(8);
}

std::string WithoutOuterBlanks(const std::string& text)
{
    constexpr const char* blanks = " \t\r\n";
    const std::size_t first = text.find_first_not_of(blanks);
    if (first == std::string::npos)
        return {};
    return text.substr(first, text.find_last_not_of(blanks) + 1 - first);
}

// Whether it has a character that can be seen. Blanks, and the marks that steer writing, can't.
bool IsVisible(const std::string& text)
{
    constexpr std::string_view invisible[] = {
        " ",      "\t",     "\r",     "\n",     "\u00A0", "\u00AD", "\u034F", "\u061C", "\u115F", "\u1160",
        "\u1680", "\u17B4", "\u17B5", "\u180B", "\u180C", "\u180D", "\u180E", "\u2000", "\u2001", "\u2002",
        "\u2003", "\u2004", "\u2005", "\u2006", "\u2007", "\u2008", "\u2009", "\u200A", "\u200B", "\u200C",
        "\u200D", "\u200E", "\u200F", "\u2028", "\u2029", "\u202A", "\u202B", "\u202C", "\u202D", "\u202E",
        "\u202F", "\u205F", "\u2060", "\u2061", "\u2062", "\u2063", "\u2064", "\u2066", "\u2067", "\u2068",
        "\u2069", "\u2800", "\u3000", "\u3164", "\uFE0E", "\uFE0F", "\uFEFF", "\uFFA0"};
    for (std::string_view rest = text; !rest.empty();) {
        const auto blank = std::find_if(std::begin(invisible), std::end(invisible),
                                        [rest](std::string_view one) { return rest.starts_with(one); });
        if (blank == std::end(invisible))
            return true;
        rest.remove_prefix(blank->size());
    }
    return false;
}

std::string LowerLettersOf(const std::string& text)
{
    std::string letters;
    for (const unsigned char character : text)
        if (std::isalpha(character))
            letters += char(std::tolower(character));
    return letters;
}

void RequireEmail(const std::string& email)
{
    RequireText("email", email, longestIdentity);
    const std::size_t at = email.find('@');
    if (at == 0 || at == std::string::npos || at + 1 == email.size())
        throw Refusal("email", std::string("isn't an address"));
}

} // namespace

Accounts::Account Accounts::Find(const char* select, const char* insert, const std::string& identity,
                                 bool create)
{
    {
        Rows rows = database.Select(select, identity);
        if (rows.Next())
            return {rows.Text(0), false};
    }
    if (!create)
        throw Refusal(AccountNotFound, "No account exists for this identity");
    const std::string playerId = CreatePlayerId();
    database.Change(insert, playerId, identity);
    return {playerId, true};
}

Accounts::Account Accounts::FindPlatform(const std::string& platformPlayerId, bool create)
{
    return Find("SELECT id FROM players WHERE platform_id = ?",
                "INSERT INTO players (id, platform_id) VALUES (?, ?)", platformPlayerId, create);
}

Accounts::Account Accounts::FindDevice(const std::string& deviceId, bool create)
{
    RequireText("deviceId", deviceId, longestIdentity);
    return Find("SELECT id FROM players WHERE device_id = ?",
                "INSERT INTO players (id, device_id) VALUES (?, ?)", deviceId, create);
}

std::optional<Accounts::Account> Accounts::FindEmail(const std::string& email, const std::string& password)
{
    RequireEmail(email);
    RequireText("password", password, longestPassword);
    std::string playerId;
    std::string hash;
    {
        Rows rows = database.Select("SELECT id, password_hash FROM players WHERE email = ?", email);
        if (!rows.Next())
            return std::nullopt;
        playerId = rows.Text(0);
        hash = rows.Text(1);
    }
    if (!IsPassword(password, hash))
        throw Refusal(InvalidCredentials, "The password is wrong");
    return Account{playerId, false};
}

std::string Accounts::CheckAndHashPassword(const std::string& password)
{
    RequireText("password", password, longestPassword);
    return HashPassword(password);
}

Accounts::Account Accounts::Register(const RegisterUserRequest& request, const std::string& passwordHash)
{
    RequireEmail(request.email);
    if (request.userName.size() > longestIdentity)
        throw Refusal("userName", std::string("is too long"));
    if (database
            .Select("SELECT 1 FROM players WHERE email = ? OR user_name = ?", request.email, request.userName)
            .Next())
        throw Refusal(IdentityAlreadyLinked, "The address or the user name belongs to another account");
    const std::string playerId = CreatePlayerId();
    database.Change(
        "INSERT INTO players (id, email, user_name, password_hash) VALUES (?, ?, NULLIF(?, ''), ?)", playerId,
        request.email, request.userName, passwordHash);
    if (!request.displayName.empty())
        SetDisplayName(playerId, request.displayName);
    return {playerId, true};
}

std::string Accounts::UseAuthCode(const std::string& authCode, Time now)
{
    const std::optional<AuthCode> code = AuthCode::Read(authCode);
    if (!code || code->created < now - authCodeLife || code->created > now + authCodeLife)
        throw Refusal(InvalidCredentials, "The auth code isn't valid");

    database.Change("DELETE FROM used_auth_codes WHERE expires <= ?", now.time_since_epoch().count());
    const Time forgotten = code->created + authCodeLife + std::chrono::seconds(1);
    if (database.Change("INSERT OR IGNORE INTO used_auth_codes VALUES (?, ?)", HashOf(authCode),
                        forgotten.time_since_epoch().count()) == 0)
        throw Refusal(InvalidCredentials, "The auth code was used before");
    return code->platformPlayerId;
}

bool Accounts::Exists(const std::string& playerId)
{
    return database.Select("SELECT 1 FROM players WHERE id = ?", playerId).Next();
}

AccountInfo Accounts::Info(const std::string& playerId)
{
    Rows rows =
        database.Select("SELECT display_name, platform_id, device_id FROM players WHERE id = ?", playerId);
    rows.Next();
    return {rows.Text(0), rows.Text(1), rows.Text(2)};
}

void Accounts::LinkPlatform(const std::string& playerId, const std::string& platformPlayerId)
{
    const std::string linked = Info(playerId).platformPlayerId;
    if (linked == platformPlayerId)
        return;
    if (!linked.empty() ||
        database.Select("SELECT 1 FROM players WHERE platform_id = ?", platformPlayerId).Next())
        throw Refusal(IdentityAlreadyLinked, "One of both accounts is linked to another one");
    database.Change("UPDATE players SET platform_id = ? WHERE id = ?", platformPlayerId, playerId);
}

void Accounts::LinkDevice(const std::string& playerId, const LinkDeviceRequest& request)
{
    RequireText("deviceId", request.deviceId, longestIdentity);
    const std::string linked = Info(playerId).deviceId;
    if (linked == request.deviceId)
        return;
    if (request.force)
        database.Change("UPDATE players SET device_id = NULL WHERE device_id = ?", request.deviceId);
    else if (!linked.empty() ||
             database.Select("SELECT 1 FROM players WHERE device_id = ?", request.deviceId).Next())
        throw Refusal(IdentityAlreadyLinked, "The device or the account is linked already");
    database.Change("UPDATE players SET device_id = ? WHERE id = ?", request.deviceId, playerId);
}

void Accounts::UnlinkDevice(const std::string& playerId, const std::string& deviceId)
{
    if (database.Change("UPDATE players SET device_id = NULL WHERE id = ? AND device_id = ?", playerId,
                        deviceId) == 0)
        throw Refusal("deviceId", std::string("isn't linked to this account"));
}

std::string Accounts::SetDisplayName(const std::string& playerId, const std::string& displayName)
{
    const std::string name = WithoutOuterBlanks(displayName);
    RequireText("displayName", name, longestDisplayName);
    if (!IsVisible(name))
        throw Refusal("displayName", std::string("is blank"));
    for (const unsigned char character : name)
        if (std::iscntrl(character))
            throw Refusal("displayName", std::string("contains a control character"));
    if (database.Select("SELECT 1 FROM refused_words WHERE instr(?, word) > 0", LowerLettersOf(name)).Next())
        throw Refusal(ProfaneDisplayName, "This display name is refused");
    if (database.Select("SELECT 1 FROM players WHERE display_name = ? AND id <> ?", name, playerId).Next())
        throw Refusal(NameNotAvailable, "This display name is taken");
    database.Change("UPDATE players SET display_name = ? WHERE id = ?", name, playerId);
    return name;
}

void Accounts::Delete(const std::string& playerId)
{
    database.Change("DELETE FROM players WHERE id = ?", playerId);
}

} // namespace Backend
