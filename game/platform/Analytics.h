#pragma once

#include <optional>
#include <string>

namespace Platform {

enum class Progression
{
    Start,
    Complete,
    Fail
};

// Where facts about play are reported. Events made while submission is off are dropped.
class Analytics
{
public:
    virtual ~Analytics() = default;

    virtual void SetManualSessions(bool on) = 0;
    virtual void SetSubmission(bool on) = 0;
    virtual void SetAdvertisingTracking(bool on) = 0;
    virtual void Initialize() = 0;
    virtual void StartSession() = 0;
    virtual void EndSession() = 0;

    virtual void SendDesignEvent(const std::string& name, std::optional<double> value = {}) = 0;
    virtual void SendProgressionEvent(Progression progression, const std::string& name) = 0;
};

} // namespace Platform
