#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Tovak {

// Keeps the whole log of this run in the data folder's "log.txt", and can mail it.
class LogUtil : public Engine::Component
{
public:
    void OnCreated() override;
    void OnDestroyed() override;

    // From any thread; entries never mix.
    void LogHandler(const std::string& condition, const std::string& stackTrace, const std::string& type);
    void SendLogToMail(const std::string& subject) const;
    // By the account that the environment names: TOVAK_MAIL_HOST, _SENDER, _RECIPIENT, _USER and _PASSWORD.
    // Waits until it is sent; only over a line that is encrypted.
    static void Email(const std::string& body, const std::string& subject);

private:
    std::string path;
    bool isReporting = false; // that an entry failed: those lines aren't for the file
    int listener = 0;
};

} // namespace Tovak
