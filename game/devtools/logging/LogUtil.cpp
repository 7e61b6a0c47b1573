/*
 * Appends log entries to a file that starts empty with each run, and can mail that file through
 * libcurl. OnCreated prepares the file before it adds the listener, which sorts entries by kind
 * and passes them to LogHandler. SendLogToMail reads the file back and hands it to Email, where
 * Send builds the letter and throws on failure. Email turns such failures into log entries.
 */
#include "game/devtools/logging/LogUtil.h"

#include "engine/files/Files.h"
#include "engine/log/Log.h"
#include "engine/log/Trace.h"
#include "game/online/save/Base64.h"

#include <cerrno>
#include <cstring>
#include <ctime>
#include <curl/curl.h>
#include <filesystem>
#include <fstream>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<LogUtil> registration("LogUtil");

std::string Setting(const char* name)
{
    // An unset variable gives null, from which no std::string may be built, so it reads as empty.
    const char* const value = std::getenv(name);
    return value ? value : "";
}

// An address must not begin another header.
std::string OneLine(std::string text)
{
    std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
    return text;
}

std::string Now()
{
    const std::time_t now = std::time(nullptr);
    std::tm time{};
    char text[40];
    // UTC matches the fixed +0000. A text such as "Thu, 01 Jan 1970 00:00:00 +0000" has 31
    // characters and fits.
    return {text, std::strftime(text, sizeof text, "%a, %d %b %Y %H:%M:%S +0000", gmtime_r(&now, &time))};
}

struct Letter
{
    std::string text;
    size_t sent = 0;
};

// libcurl calls this until it returns 0. The copy stops at the end of the text, so sent never
// passes it, and the call after the last part returns 0.
size_t Read(char* buffer, size_t size, size_t count, void* from)
{
    Letter& letter = *static_cast<Letter*>(from);
    const size_t part = letter.text.copy(buffer, size * count, letter.sent);
    letter.sent += part;
    return part;
}

// Mail carries plain ASCII in short lines. A log is neither.
std::string Encoded(std::string_view text)
{
    std::string lines;
    // 57 bytes become 76 characters, the longest line MIME allows for base64. As 57 divides by 3,
    // padding can occur only in the last line: 120 bytes are cut into 57, 57 and 6.
    for (; !text.empty(); text.remove_prefix(std::min<size_t>(57, text.size())))
        lines += Base64::Encode(text.substr(0, 57)) + "\r\n";
    return lines;
}

void Send(const std::string& body, const std::string& subject)
{
    const std::string sender = OneLine(Setting("TOVAK_MAIL_SENDER"));
    const std::string recipient = OneLine(Setting("TOVAK_MAIL_RECIPIENT"));
    const std::string host = Setting("TOVAK_MAIL_HOST");
    if (sender.empty() || recipient.empty() || host.empty())
        throw std::runtime_error("a mail needs TOVAK_MAIL_HOST, TOVAK_MAIL_SENDER and TOVAK_MAIL_RECIPIENT");
    // Encoding the subject keeps its line breaks and non-ASCII characters out of the header. The
    // empty line ends the headers.
    Letter letter{"Date: " + Now() + "\r\nFrom: <" + sender + ">\r\nTo: <" + recipient +
                  ">\r\nSubject: =?utf-8?B?" + Base64::Encode(subject) +
                  "?=\r\nMIME-Version: 1.0\r\nContent-Type: text/plain; charset=utf-8\r\n"
                  "Content-Transfer-Encoding: base64\r\n\r\n" +
                  Encoded(body)};
    const std::unique_ptr<CURL, void (*)(CURL*)> curl(curl_easy_init(), curl_easy_cleanup);
    // libcurl doesn't copy this list, so it must live until the transfer is over.
    const std::unique_ptr<curl_slist, void (*)(curl_slist*)> recipients(
        curl_slist_append(nullptr, ("<" + recipient + ">").c_str()), curl_slist_free_all);
    if (!curl || !recipients)
        throw std::bad_alloc();
    // curl_easy_setopt is variadic and converts nothing, so numbers must be passed as long.
    const auto set = [&curl](CURLoption option, auto value) { curl_easy_setopt(curl.get(), option, value); };
    // A host without a port gets the mail submission port: "relay" becomes "relay:587", while
    // "relay:25" stays.
    const std::string address = "smtp://" + host + (host.find(':') == std::string::npos ? ":587" : "");
    const std::string from = "<" + sender + ">", user = Setting("TOVAK_MAIL_USER"),
                      password = Setting("TOVAK_MAIL_PASSWORD");
    set(CURLOPT_URL, address.c_str());
    set(CURLOPT_USE_SSL, static_cast<long>(CURLUSESSL_ALL));
    set(CURLOPT_USERNAME, user.c_str());
    set(CURLOPT_PASSWORD, password.c_str());
    set(CURLOPT_MAIL_FROM, from.c_str());
    set(CURLOPT_MAIL_RCPT, recipients.get());
    set(CURLOPT_READFUNCTION, &Read);
    set(CURLOPT_READDATA, static_cast<void*>(&letter));
    set(CURLOPT_UPLOAD, 1L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_TIMEOUT, 30L); // seconds
    if (const CURLcode result = curl_easy_perform(curl.get()); result != CURLE_OK)
        throw std::runtime_error(curl_easy_strerror(result));
}

} // namespace

void LogUtil::OnCreated()
{
    path = Files::DataFolder() + "/log.txt";
    std::error_code failure;
    // The error code keeps a missing file, as on a first run, from throwing.
    std::filesystem::remove(path, failure);
    std::ofstream(path, std::ios::app).close();
    listener = Log::AddListener([this](Log::Level level, const std::string& text) {
        const std::string trace = Log::Trace();
        // A trace outranks the level: even a warning with a trace is an "Exception".
        const char* const type = !trace.empty()                 ? "Exception"
                                 : level == Log::Level::Error   ? "Error"
                                 : level == Log::Level::Warning ? "Warning"
                                                                : "Log";
        LogHandler(text, trace, type);
    });
}

// The log calls one listener at a time, whatever the thread.
void LogUtil::LogHandler(const std::string& condition, const std::string& stackTrace, const std::string& type)
{
    // The errors logged below come back through the listener; without this flag a failed write
    // would report itself endlessly.
    if (isReporting)
        return;
    // Cleared so that the reason below isn't left over from an earlier call.
    errno = 0;
    std::ofstream file(path, std::ios::app);
    file << "~~ start \n" << type << '\n' << condition << "\n~\n" << stackTrace << "\n~~ end\n";
    // Closing writes out the buffer, so a full disk may show only now; test the stream after it.
    file.close();
    if (file)
        return;
    const std::string reason = path + ": " + std::strerror(errno);
    isReporting = true;
    Log::Error("FAILED TO LOG!");
    Log::Error(reason);
    isReporting = false;
}

void LogUtil::SendLogToMail(const std::string& subject) const
{
    if (const auto text = Files::Read(path))
        Email(*text, subject);
    else
        Log::Error("cannot read " + path);
}

void LogUtil::Email(const std::string& body, const std::string& subject)
{
    try {
        Send(body, subject);
    } catch (const std::exception& error) {
        Log::Error("FAILED TO SEND MAIL!");
        Log::Failure("Sending a mail", std::current_exception());
        Log::Error(error.what());
    }
}

void LogUtil::OnDestroyed()
{
    // The listener captures this and must not outlive the component.
    Log::RemoveListener(listener);
}

} // namespace Tovak
