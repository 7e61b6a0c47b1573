#pragma once

#include "game/platform/Analytics.h"

#include <filesystem>

namespace Platform {

// Events go nowhere but into a file of the player's data folder, one a line, and only with his consent.
class DesktopAnalytics : public Analytics
{
public:
    explicit DesktopAnalytics(std::filesystem::path file) : file_(std::move(file)) {}

    void SetManualSessions(bool) override {}
    void SetSubmission(bool on) override { submits_ = on; }
    void SetAdvertisingTracking(bool) override {}
    void Initialize() override {}
    void StartSession() override;
    void EndSession() override;
    void SendDesignEvent(const std::string& name, std::optional<double> value) override;
    void SendProgressionEvent(Progression progression, const std::string& name) override;

private:
    void Add(const std::string& event, std::optional<double> value = {});

    std::filesystem::path file_;
    bool submits_ = false;
};

} // namespace Platform
