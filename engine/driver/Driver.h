#pragma once

#include <functional>
#include <iosfwd>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// Plays the game by written commands, one a line, and answers each with one line:
//   advance 1.5                        lets seconds pass
//   until position Hero = * * 4.5      lets time pass until a question has this answer: at most 60 s, or
//                                      as many as are said first: until 200 position ...
//   = 0 0 1.5                          what the last answer must have been; * stands for anything
//   # a remark
// "help" lists the words. Rooms of the engine and the game add words of their own.
class Driver
{
public:
    using Arguments = std::vector<std::string>;
    // Raise std::runtime_error to refuse a command; the text becomes the answer.
    using Word = std::function<std::string(const Arguments&)>;

    // `use` shows how it is written: "tap PATH".
    static void AddWord(std::string use, std::string purpose, Word word);
    static void AllowCheats(bool allow); // see DriverCheat

    // How a frame passes; a window draws in between. Peers::Frame by default.
    explicit Driver(std::function<void()> frame = {});

    std::string Do(const std::string& line);
    // Answers go to `out`. False when an expectation was not met or a command was refused; with
    // `strict` the run ends there.
    bool Run(std::istream& in, std::ostream& out, bool strict);

private:
    void Frame() const;
    std::string Answer(const Arguments& words);
    std::string Advance(const Arguments& arguments);
    std::string WaitUntil(const Arguments& arguments);

    std::function<void()> frame_;
    std::string last_;
};

// Adds a word when the program starts.
struct DriverWord
{
    DriverWord(std::string use, std::string purpose, Driver::Word word)
    {
        Driver::AddWord(std::move(use), std::move(purpose), std::move(word));
    }
};

// The same for one that gives players what they would have to earn, or plays for them. Without arguments it
// only tells.
struct DriverCheat
{
    DriverCheat(std::string use, std::string purpose, Driver::Word word);
};

} // namespace Engine
