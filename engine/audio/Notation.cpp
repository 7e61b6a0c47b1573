/*
 * Reads chords and parts of songs from text. The text is cut into views, first at bars or slashes,
 * then into words and single signs, and each token becomes a chord or a note with its time in
 * bars. Whatever doesn't fit is refused by an exception that quotes it. The views point into the
 * caller's text, which must outlive the reading; the results own their data.
 */
#include "engine/audio/Notation.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace Engine {

namespace {

[[noreturn]] void Refuse(std::string_view text, const char* expected)
{
    throw std::invalid_argument("\"" + std::string(text) + "\" is not " + expected);
}

// Keeps empty pieces: "a||b" gives three, and an empty text gives one. So the result has at least
// one part, which ReadChord and ReadPart rely on.
std::vector<std::string_view> Split(std::string_view text, char separator)
{
    std::vector<std::string_view> parts;
    while (true) {
        const size_t end = text.find(separator);
        parts.push_back(text.substr(0, end));
        if (end == std::string_view::npos)
            return parts;
        text.remove_prefix(end + 1);
    }
}

std::vector<std::string_view> Words(std::string_view text)
{
    auto words = Split(text, ' ');
    // Several spaces in a row, or spaces at the ends, leave empty pieces that are no words.
    std::erase_if(words, [](std::string_view word) { return word.empty(); });
    return words;
}

// Takes a letter with its sharp or flat off the text; −1 when there is none.
int TakeTone(std::string_view& text)
{
    constexpr std::array<int, 7> tones{9, 11, 0, 2, 4, 5, 7}; // A … G
    if (text.empty() || text.front() < 'A' || text.front() > 'G')
        return -1;
    int tone = tones[static_cast<size_t>(text.front() - 'A')];
    text.remove_prefix(1);
    if (text.starts_with('#') || text.starts_with('b')) {
        tone += text.front() == '#' ? 1 : -1;
        text.remove_prefix(1);
    }
    // Wraps around the octave: Cb is 0 − 1, which becomes 11, and B# is 11 + 1, which becomes 0.
    return (tone + 12) % 12;
}

PartNote ReadTone(std::string_view token)
{
    PartNote note{PartNote::Kind::Note, 0, 0, 0, 0, 0.8f};
    std::string_view text = token;
    // The mark is taken off first, since it may follow a note as well as a tone of the chord.
    if (text.ends_with('!')) {
        note.strength = 1;
        text.remove_suffix(1);
    }
    const int tone = TakeTone(text);
    if (tone >= 0) {
        if (text.size() != 1 || text.front() < '0' || text.front() > '8')
            Refuse(token, "a note such as G#4");
        // C4 is 12 · 5 + 0 = 60, and G#4 is 68.
        note.pitch = 12 * (text.front() - '0' + 1) + tone;
        return note;
    }
    note.kind = PartNote::Kind::Degree;
    // Stops once the number has two digits, so long input can't overflow: of "100" the last 0 is
    // left over and gets refused below.
    while (!text.empty() && text.front() >= '0' && text.front() <= '9' && note.pitch < 10) {
        note.pitch = 10 * note.pitch + text.front() - '0';
        text.remove_prefix(1);
    }
    for (; text.starts_with('\'') || text.starts_with(','); text.remove_prefix(1))
        note.octave += text.front() == '\'' ? 1 : -1;
    // Two octaves of seven steps are allowed; this also keeps Degree from ever getting a number
    // below 1 from here.
    if (note.pitch < 1 || note.pitch > 14 || !text.empty())
        Refuse(token, "a note, a tone of the chord or a hit");
    return note;
}

} // namespace

// Odd steps within an octave take the chord's own tones in order, the rest comes from a scale with
// a flat seventh. In a minor chord 3 gives 3 semitones, 10 gives 12 + 3 = 15, and 7 falls back to
// 10 if the chord has only three tones. The number must be 1 or more.
int Chord::Degree(int number) const
{
    constexpr std::array<int, 7> scale{0, 2, 4, 5, 7, 9, 10};
    const int octave = (number - 1) / 7, step = (number - 1) % 7;
    const auto own = static_cast<size_t>(step / 2);
    const bool isOwn = step % 2 == 0 && own < tones.size();
    return 12 * octave + (isOwn ? tones[own] : scale[static_cast<size_t>(step)]);
}

Chord ReadChord(std::string_view text)
{
    // The first kind, with an empty name, is what a bare letter such as "C" means: major.
    static const std::vector<std::pair<std::string_view, std::vector<int>>> kinds{
        {"", {0, 4, 7}},          {"m", {0, 3, 7}},          {"7", {0, 4, 7, 10}},
        {"m7", {0, 3, 7, 10}},    {"maj7", {0, 4, 7, 11}},   {"6", {0, 4, 7, 9}},
        {"m6", {0, 3, 7, 9}},     {"sus4", {0, 5, 7}},       {"sus2", {0, 2, 7}},
        {"5", {0, 7, 12}},        {"dim", {0, 3, 6}},        {"aug", {0, 4, 8}},
        {"9", {0, 4, 7, 10, 14}}, {"m9", {0, 3, 7, 10, 14}}, {"add9", {0, 4, 7, 14}},
        {"7sus4", {0, 5, 7, 10}}};
    std::string_view rest = text;
    Chord chord;
    chord.root = chord.bass = TakeTone(rest);
    const auto parts = Split(rest, '/');
    const auto kind =
        std::find_if(kinds.begin(), kinds.end(), [&](const auto& known) { return known.first == parts[0]; });
    // A failed root is noticed only here, which is harmless, as TakeTone then leaves the text
    // untouched.
    if (chord.root < 0 || kind == kinds.end() || parts.size() > 2)
        Refuse(text, "a chord such as Am7");
    chord.tones = kind->second;
    if (parts.size() == 2) {
        std::string_view bass = parts[1];
        chord.bass = TakeTone(bass);
        // Nothing may follow the bass tone: "F/A" passes, "F/Am" doesn't.
        if (chord.bass < 0 || !bass.empty())
            Refuse(text, "a chord such as F/A");
    }
    return chord;
}

std::vector<Chord> ReadChords(std::string_view text)
{
    std::vector<Chord> chords;
    for (const std::string_view word : Words(text))
        chords.push_back(ReadChord(word));
    return chords;
}

Part ReadPart(std::string_view text)
{
    Part part;
    // It lives outside the loop over the bars, so a note can be held across a bar line.
    bool sounds = false; // what a "-" goes on with
    for (const std::string_view bar : Split(text, '|')) {
        auto tokens = Words(bar);
        // A lone word made only of these signs is cut into single ones: "x..x" becomes four tokens
        // of a quarter bar each. With spaces between, the signs are tokens already.
        if (tokens.size() == 1 && tokens[0].find_first_not_of("xXo.-") == std::string_view::npos) {
            const std::string_view hits = tokens[0];
            tokens.clear();
            for (size_t i = 0; i < hits.size(); ++i)
                tokens.push_back(hits.substr(i, 1));
        }
        // Refusing here also keeps the division below from meeting 0. A "|" at the very end makes
        // such an empty bar.
        if (tokens.empty())
            Refuse(text, "a part: a bar is empty");
        const double length = 1.0 / static_cast<double>(tokens.size());
        for (size_t i = 0; i < tokens.size(); ++i) {
            const std::string_view token = tokens[i];
            if (token == ".")
                sounds = false;
            else if (token == "-") {
                // After a rest, or at the very start, there is nothing to hold and the token only
                // takes up time. In "5 - | - ." the note lasts 1.5 bars.
                if (sounds)
                    part.notes.back().length += length;
            } else {
                PartNote note = token == "x"   ? PartNote{PartNote::Kind::Hit, 0, 0, 0, 0, 0.8f}
                                : token == "X" ? PartNote{PartNote::Kind::Hit, 0, 0, 0, 0, 1}
                                : token == "o" ? PartNote{PartNote::Kind::Hit, 0, 0, 0, 0, 0.45f}
                                               : ReadTone(token);
                // The third of four tokens in the second bar starts at 1 + 2 · 0.25 = 1.5.
                note.start = part.bars + static_cast<double>(i) * length;
                note.length = length;
                part.notes.push_back(note);
                sounds = true;
            }
        }
        ++part.bars;
    }
    return part;
}

} // namespace Engine
