/*
 * Describes a song as tracks, named sections and the order they are played in, and works out its
 * length. Describe checks the notation and the names that refer to each other, then counts the
 * bars; both lengths rest on that count, so they hold only after it. The sound itself comes from a
 * SongPlayer made for each rendering.
 */
#include "engine/audio/Song.h"

#include "engine/audio/Instrument.h"
#include "engine/audio/Notation.h"
#include "engine/audio/SongPlayer.h"
#include "engine/content/Fields.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {

const RegisterAsset<Song> registration("Song");

namespace {

constexpr double RingingOut = 2.5; // seconds after the last bar

// Runs a reader only to see whether it throws; its result is dropped. Unreadable notation becomes
// a failed check on the given key, with the reader's own message, while other exceptions pass
// through.
template <class Read> void CheckReadable(Fields& fields, std::string_view key, Read read)
{
    try {
        read();
    } catch (const std::invalid_argument& fault) {
        fields.Check(false, key, std::string("readable notation: ") + fault.what());
    }
}

} // namespace

void Song::Track::Describe(Fields& fields)
{
    fields("instrument", instrument)("volume", volume)("pan", pan)("octave", octave)("length", length);
    fields("room", room)("echo", echo)("pump", pump);
}

void Song::Section::Describe(Fields& fields)
{
    fields("chords", chords)("parts", parts);
    CheckReadable(fields, "chords", [this] { ReadChords(chords); });
    for (const auto& [track, part] : parts)
        CheckReadable(fields, "parts", [&part = part] { ReadPart(part); });
}

void Song::Describe(Fields& fields)
{
    fields("tempo", tempo_)("swing", swing_)("swung", swung_)("level", level_)("roomTime", roomTime_);
    fields("echoBeats", echoBeats_)("echoFeedback", echoFeedback_)("kick", kick_);
    fields("tracks", tracks_)("sections", sections_)("order", order_);

    fields.Check(tempo_ >= 40 && tempo_ <= 300, "tempo", "40 … 300 beats a minute");
    fields.Check(swung_ == 8 || swung_ == 16, "swung", "8 or 16");
    for (const std::string& name : order_)
        fields.Check(Find(name), "order", "names of sections, not \"" + name + "\"");
    for (const auto& [name, section] : sections_)
        for (const auto& [track, part] : section.parts)
            fields.Check(std::any_of(tracks_.begin(), tracks_.end(),
                                     [&track = track](const auto& known) { return known.first == track; }),
                         "sections", "parts of known tracks, not \"" + track + "\"");
    // Comes last, as it needs the order and the sections already filled in.
    bars_ = CountBars();
}

// The pointer leads into the list of sections and holds only as long as that list isn't changed.
const Song::Section* Song::Find(const std::string& name) const
{
    const auto found = std::find_if(sections_.begin(), sections_.end(),
                                    [&name](const auto& section) { return section.first == name; });
    return found == sections_.end() ? nullptr : &found->second;
}

// The chords set a section's length, one bar each; its parts don't count. A section named twice in
// the order counts twice, and an unknown name adds nothing.
int Song::CountBars() const
{
    int bars = 0;
    for (const std::string& name : order_)
        if (const Section* section = Find(name))
            bars += static_cast<int>(ReadChords(section->chords).size());
    return bars;
}

double Song::LoopSeconds() const
{
    // Every bar has four beats: 8 bars at tempo 120 last 8 · 4 · 60 / 120 = 16 seconds.
    return bars_ * 4 * 60.0 / tempo_;
}

double Song::Seconds() const
{
    // Those 8 bars take 18.5 seconds in full; the loop leaves out the ringing.
    return LoopSeconds() + RingingOut;
}

// Copies of the returned function share one player, so they go on with the same state instead of
// each starting anew.
Sound::Rendering Song::BeginRendering() const
{
    // Functions must be copyable, the player needn't be.
    return [player = std::make_shared<SongPlayer>(*this)](Samples& samples) { return player->Play(samples); };
}

} // namespace Engine
