#include "engine/log/Log.h"

#include <gtest/gtest.h>

#include <cstdlib>

using namespace Engine;

namespace {

// Prints what was logged only when a test fails. LOG=info prints everything as it comes.
class QuietLog : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override
    {
        Log::SetPrinted(Log::Level::Nothing);
        listener_ = Log::AddListener([this](Log::Level, const std::string& line) { lines_ += line + '\n'; });
    }
    void OnTestEnd(const testing::TestInfo& test) override
    {
        Log::RemoveListener(listener_);
        if (test.result()->Failed())
            std::fputs(lines_.c_str(), stderr);
        lines_.clear();
    }

    std::string lines_; // the log's lock guards it
    int listener_ = 0;
};

const bool isListening = [] {
    if (!std::getenv("LOG"))
        testing::UnitTest::GetInstance()->listeners().Append(new QuietLog);
    return true;
}();

} // namespace
