/*
 * Reads commands line by line, finds the function for each first word in a shared table and gives
 * back its answer as text. Word objects fill the table through AddWord during static
 * initialization, here and in other rooms. Run reads a script and passes each command to Do, which
 * splits it and calls Answer; advance and until are handled there, ahead of the table, since they
 * make frames pass. The last answer, or the text of a refusal, stays in last_ for the "=" lines to
 * compare. A refusal travels as std::runtime_error.
 */
#include "engine/driver/Driver.h"

#include "engine/driver/Peers.h"
#include "engine/scene/World.h"

#include <chrono>
#include <iostream>
#include <sstream>
#include <thread>

namespace Engine {

namespace {

struct Known
{
    std::string use, purpose;
    Driver::Word word;
};

// Read when a cheat is called, not when it is registered, so a change applies at once to all
// cheats.
bool areCheatsAllowed = true;

std::map<std::string, Known>& Words()
{
    // Local to the function, so that it exists as soon as the first word is added. Words in other
    // source files may register before this file's own globals are set up.
    static std::map<std::string, Known> words;
    return words;
}

// Words are divided by spaces; quotes keep a path with spaces together.
Driver::Arguments Split(const std::string& line)
{
    Driver::Arguments words;
    std::istringstream in(line);
    // std::ws reaches the end of the stream after trailing spaces, and the check for eof then
    // keeps an empty word from being added.
    for (std::string word; in >> std::ws && !in.eof();) {
        // A quote counts only at the start of a word: tap "Main Menu/Play" gives the two words tap
        // and Main Menu/Play. Without a closing quote the word runs to the end of the line.
        if (in.peek() == '"') {
            in.get();
            std::getline(in, word, '"');
        } else
            in >> word;
        words.push_back(word);
    }
    return words;
}

// The pattern must cover the whole text. A star tries every length from nothing to all that is
// left, so "1 0 4.5" fits "* * 4.5" with the stars standing for 1 and 0. An empty pattern fits
// only an empty text.
bool Matches(std::string_view text, std::string_view pattern)
{
    if (pattern.empty())
        return text.empty();
    if (pattern.front() != '*')
        return !text.empty() && text.front() == pattern.front() && Matches(text.substr(1), pattern.substr(1));
    for (size_t skipped = 0; skipped <= text.size(); ++skipped)
        if (Matches(text.substr(skipped), pattern.substr(1)))
            return true;
    return false;
}

std::string Joined(Driver::Arguments::const_iterator from, Driver::Arguments::const_iterator to)
{
    std::string joined;
    for (; from != to; ++from)
        joined += (joined.empty() ? "" : " ") + *from;
    return joined;
}

// Keeps at most three decimals, so that scripts can compare answers as text: 4.49996 becomes 4.5.
std::string Rounded(float value)
{
    std::ostringstream out;
    out << std::round(value * 1000) / 1000 + 0.0f; // no "-0"
    return out.str();
}

SceneObject& Named(const Driver::Arguments& arguments)
{
    if (arguments.empty())
        throw std::runtime_error("which object?");
    // Loaded scenes come before the persistent one, so where both have an object of that name, the
    // loaded scene's is meant.
    for (Scene* scene : World::Get().Scenes())
        if (SceneObject* found = scene->FindObject(arguments[0]))
            return *found;
    if (SceneObject* found = World::Get().PersistentScene().FindObject(arguments[0]))
        return *found;
    throw std::runtime_error("there is no object " + arguments[0]);
}

const DriverWord position("position OBJECT", "where an object stands: x y z", [](const auto& arguments) {
    const Vec3 at = Named(arguments).Position();
    return Rounded(at.x) + " " + Rounded(at.y) + " " + Rounded(at.z);
});

const DriverWord active("active OBJECT", "whether an object is active", [](const auto& arguments) {
    return std::string(Named(arguments).IsActive() ? "yes" : "no");
});

const DriverWord children("children OBJECT", "the names of an object's children", [](const auto& arguments) {
    std::string names;
    for (const SceneObject* child : Named(arguments).Children())
        names += (names.empty() ? "" : " ") + child->Name();
    return names;
});

const DriverWord scenes("scenes", "the loaded scenes, with their numbers of objects", [](const auto&) {
    std::string names;
    for (const Scene* scene : World::Get().Scenes())
        names += (names.empty() ? "" : " ") + scene->Name() + ":" + std::to_string(scene->CountObjects());
    return names;
});

// FNV-1a, over the bits of whatever it is given.
class Fingerprint
{
public:
    void Add(const void* data, size_t size)
    {
        for (size_t i = 0; i < size; ++i)
            number_ = (number_ ^ static_cast<const unsigned char*>(data)[i]) * 0x100000001B3u;
    }
    // Goes depth first through the children in their order, with local values. Renaming,
    // reordering or the smallest move therefore changes the number, even where Rounded would show
    // no difference.
    void Add(const SceneObject& object)
    {
        Add(object.Name().data(), object.Name().size());
        const bool active = object.IsActive();
        const Vec3 place = object.LocalPosition(), scale = object.LocalScale();
        const Quat turn = object.LocalRotation();
        Add(&active, sizeof active);
        Add(&place, sizeof place);
        Add(&turn, sizeof turn);
        Add(&scale, sizeof scale);
        for (size_t i = 0; i < object.ChildCount(); ++i)
            Add(object.Child(i));
    }
    uint64_t Number() const { return number_; }

private:
    uint64_t number_ = 0xCBF29CE484222325u;
};

const DriverWord fingerprint("fingerprint", "a number for how everything stands, to the bit",
                             [](const auto&) {
                                 Fingerprint all;
                                 for (const Scene* scene : World::Get().Scenes())
                                     for (const SceneObject* root : scene->Roots())
                                         all.Add(*root);
                                 for (const SceneObject* root : World::Get().PersistentScene().Roots())
                                     all.Add(*root);
                                 // The next draw stands for the state of the generator: two games
                                 // that look alike but would draw differently get different
                                 // numbers. Drawing from the world's own generator would change
                                 // the game by asking.
                                 Random chance = World::Get().GetRandom(); // a copy, which may be drawn from
                                 const uint32_t next = chance.Bits();
                                 all.Add(&next, sizeof next);
                                 return std::to_string(all.Number());
                             });

const DriverWord timeScale("timescale", "how fast game time passes",
                           [](const auto&) { return Rounded(World::Get().GetTime().Scale()); });

// A missing argument makes at() throw and a word that is no number makes stoull throw; both are
// std::logic_error, which Answer turns into the usage text.
const DriverWord seed("seed NUMBER", "sets the source of chance", [](const auto& arguments) {
    World::Get().GetRandom().Seed(std::stoull(arguments.at(0)));
    return std::string("ok");
});

const DriverWord pause("background yes|no", "puts the game into the background or back",
                       [](const auto& arguments) {
                           World::Get().Pause(arguments.at(0) == "yes");
                           return std::string("ok");
                       });

const DriverWord focus("focus yes|no", "gives the game the player's attention or takes it away",
                       [](const auto& arguments) {
                           World::Get().Focus(arguments.at(0) == "yes");
                           return std::string("ok");
                       });

// Others are on the line, and live at the pace of real time.
bool isLive = false;

const DriverWord live("live yes|no", "lets time pass as it does for players: in matches with other programs",
                      [](const auto& arguments) {
                          isLive = arguments.at(0) == "yes";
                          return std::string("ok");
                      });

void KeepPace()
{
    using namespace std::chrono;
    // The time is kept from frame to frame, so that one late frame is made up by shorter sleeps.
    // The debt is held to 100 ms: after a halt of two seconds about six frames run without sleep,
    // and then the pace of 60 a second returns.
    static steady_clock::time_point due;
    due = std::max(due + microseconds(16667), steady_clock::now() - milliseconds(100));
    std::this_thread::sleep_until(due);
}

const DriverWord quit("quit", "closes the game as its window would", [](const auto&) {
    World::Get().Pause(true);
    World::Get().Quit();
    return std::string("ok");
});

const DriverWord help("help", "lists these words", [](const auto&) {
    // Comes in alphabetical order, as the map is sorted by name. advance and until are not in the
    // table and so not in this list.
    std::string all;
    for (const auto& [name, known] : Words())
        all += (all.empty() ? "" : "; ") + known.use + ": " + known.purpose;
    return all;
});

} // namespace

// Wraps the word in a check that runs at each call. Without arguments the call passes even when
// cheats are off, so a cheat's function must change nothing when it gets none.
DriverCheat::DriverCheat(std::string use, std::string purpose, Driver::Word word)
{
    const auto unlessRefused = [word = std::move(word)](const Driver::Arguments& arguments) {
        if (!areCheatsAllowed && !arguments.empty())
            throw std::runtime_error("not on a server of others, unless in a development build");
        return word(arguments);
    };
    Driver::AddWord(std::move(use), std::move(purpose), unlessRefused);
}

void Driver::AllowCheats(bool allow)
{
    areCheatsAllowed = allow;
}

void Driver::AddWord(std::string use, std::string purpose, Word word)
{
    // Taken before `use` is moved from. "tap PATH" gives tap; a use without a space is the name
    // itself.
    const std::string name = use.substr(0, use.find(' '));
    // A second word of the same name is a mistake in the program. Thrown from a global DriverWord,
    // this ends the program at its start.
    if (!Words().emplace(name, Known{std::move(use), std::move(purpose), std::move(word)}).second)
        throw std::logic_error("the driver has the word " + name + " twice");
}

Driver::Driver(std::function<void()> frame) : frame_(std::move(frame))
{
    if (!frame_)
        frame_ = Peers::Frame;
}

void Driver::Frame() const
{
    if (isLive)
        KeepPace();
    frame_();
}

// An empty line leaves the last answer as it was, and so does a refusal, which leaves by
// exception; Run then stores its text.
std::string Driver::Do(const std::string& line)
{
    const Arguments words = Split(line);
    return words.empty() ? "" : last_ = Answer(words);
}

// Needs at least one word. Do checks this for a line, WaitUntil for its question.
std::string Driver::Answer(const Arguments& words)
{
    const Arguments arguments(words.begin() + 1, words.end());
    if (words[0] == "advance")
        return Advance(arguments);
    if (words[0] == "until")
        return WaitUntil(arguments);
    const auto known = Words().find(words[0]);
    if (known == Words().end())
        throw std::runtime_error("unknown word " + words[0] + "; try help");
    try {
        return known->second.word(arguments);
    } catch (const std::logic_error&) { // a number or an argument that is none
        throw std::runtime_error("usage: " + known->second.use);
    }
}

// Counts 60 frames to the second: 1.5 gives 90. No argument, or one that is no number, counts as 0
// and still lets one frame pass.
std::string Driver::Advance(const Arguments& arguments)
{
    const double seconds = arguments.empty() ? 0 : std::atof(arguments[0].c_str());
    const int frames = std::max(1, static_cast<int>(std::lround(seconds * 60)));
    for (int i = 0; i < frames && !World::Get().IsQuitting(); ++i)
        Frame();
    return "ok";
}

std::string Driver::WaitUntil(const Arguments& arguments)
{
    // atoi gives 0 for a word that is no number. In "until 200 position Hero = * * 4.5" the 200 is
    // skipped, the question is "position Hero" and the expected answer "* * 4.5"; without the 200
    // the limit is 60 seconds. The "=" must be a word of its own.
    const int seconds = arguments.empty() ? 0 : std::atoi(arguments[0].c_str());
    const auto start = arguments.begin() + (seconds > 0 ? 1 : 0);
    const auto equals = std::find(start, arguments.end(), "=");
    if (equals == start || equals == arguments.end())
        throw std::runtime_error("usage: until [SECONDS] QUESTION = ANSWER");
    const Arguments question(start, equals);
    const int longest = seconds > 0 ? seconds : 60;
    const std::string expected = Joined(equals + 1, arguments.end());
    std::string answer;
    // Asks before the first frame passes, so an answer that already fits costs no time. A limit of
    // 1 second asks up to 61 times.
    for (int frame = 0; frame <= longest * 60; ++frame) {
        try {
            answer = Answer(question);
        } catch (const std::runtime_error& refused) { // what it asks for may yet appear
            // The refusal is matched like an answer, so a script can also wait for "there is no
            // object Hero".
            answer = refused.what();
        }
        if (Matches(answer, expected))
            return answer;
        if (World::Get().IsQuitting())
            throw std::runtime_error("still " + answer + " when the game ended");
        Frame();
    }
    throw std::runtime_error("still " + answer + " after " + std::to_string(longest) + " seconds");
}

bool Driver::Run(std::istream& in, std::ostream& out, bool strict)
{
    bool fine = true;
    int number = 0;
    // getline comes last, so that no further line is taken from the input once the run is to end.
    for (std::string line; (fine || !strict) && !World::Get().IsQuitting() && std::getline(in, line);) {
        ++number;
        if (line.empty() || line[0] == '#')
            continue;
        if (line[0] == '=') {
            // A bare "=" finds nothing after it, and min turns npos into the line's length: the
            // expected answer is then empty. Unlike in until, the text is not split into words, so
            // its inner and trailing spaces count.
            const std::string expected = line.substr(std::min(line.find_first_not_of(' ', 1), line.size()));
            if (!Matches(last_, expected)) {
                out << "line " << number << ": expected " << expected << ", but it was " << last_
                    << std::endl;
                fine = false;
            }
            continue;
        }
        try {
            // endl flushes, so whoever reads the output sees each answer before the next command
            // runs.
            out << Do(line) << std::endl;
        } catch (const std::runtime_error& refused) {
            // Kept so that a following "=" line can check the refusal's text; the run still counts
            // as failed.
            last_ = refused.what();
            out << "line " << number << ": " << line << ": " << last_ << std::endl;
            fine = false;
        }
    }
    return fine;
}

} // namespace Engine
