/*
 * Turns a song into a time-sorted list of notes when constructed, then mixes them into 16-bit
 * stereo samples, one slice for each call of Play. Notes that start within the slice are rendered
 * or taken from the cache and added whole to three buffers: direct, echo and room. Finish runs the
 * slice through echo and room, stores it and cuts it off the front, so index 0 of these buffers
 * stands for frame `done_` and the tails of notes wait there. Calls must therefore keep to the
 * same Samples.
 */
#include "engine/audio/SongPlayer.h"

#include "engine/audio/Notation.h"
#include "engine/audio/Samples.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr size_t Slice = SampleRate / 2;
constexpr size_t MostRendered = 60 * SampleRate; // frames kept for notes that come again

template <class Container> void DropFront(Container& values, size_t count)
{
    values.erase(values.begin(), values.begin() + static_cast<std::ptrdiff_t>(count));
}

// The tone of this name that lies within the octave from `lowest` on.
int Within(int tone, int lowest)
{
    // % keeps the sign of a negative difference, hence the second round: tone 7 from 60 on is -53,
    // then -5, then 7, which gives 67.
    return lowest + ((tone - lowest) % 12 + 12) % 12;
}

} // namespace

SongPlayer::SongPlayer(const Song& song)
    : tempo_(song.tempo_), swing_(song.swing_), gain_(std::pow(10.0f, song.level_ / 20)), swung_(song.swung_),
      walls_(song.roomTime_, song.echoBeats_ * 60 / song.tempo_, song.echoFeedback_)
{
    // Voices keep the order of the tracks, since Write uses a track's index as its voice. Without
    // an instrument a voice has no layers and stays silent.
    for (const auto& [name, track] : song.tracks_) {
        if (track.instrument)
            voices_.push_back({track, track.instrument->layers, track.instrument->strum});
        else
            voices_.push_back({track, {}, 0});
        voices_.back().track.instrument = nullptr; // assets belong to the game's thread
    }
    Write(song);
}

void SongPlayer::Write(const Song& song)
{
    int bar = 0;
    for (const std::string& name : song.order_) {
        const Song::Section& section = *song.Find(name);
        const auto chords = ReadChords(section.chords);
        const auto bars = static_cast<int>(chords.size());
        for (const auto& [trackName, text] : section.parts) {
            const auto track = std::find_if(song.tracks_.begin(), song.tracks_.end(),
                                            [&name = trackName](const auto& t) { return t.first == name; });
            const auto voice = static_cast<size_t>(track - song.tracks_.begin());
            const int lowest = 12 * (track->second.octave + 1);
            const Part part = ReadPart(text);
            // A part of 2 bars in a section of 5 begins at 0, 2 and 4; what the last round has
            // from bar 5 on is dropped. The break relies on notes in order of their start, the
            // loop on a part of at least one bar.
            for (int first = 0; first < bars; first += part.bars)
                for (const PartNote& written : part.notes) {
                    const double start = first + written.start;
                    if (start >= bars)
                        break;
                    const Chord& chord = chords[static_cast<size_t>(start)];
                    const double time = TimeOf(bar + start);
                    Note note{time, voice, written.pitch, 0, written.strength};
                    // Both ends go through TimeOf, so swing changes the length too. A quarter of a
                    // bar at 120 beats, unswung, is 0.5 s, held for 0.45 s at a length of 0.9.
                    note.hold = static_cast<float>((TimeOf(bar + start + written.length) - time) *
                                                   track->second.length);
                    if (written.kind == PartNote::Kind::Hit) {
                        if (trackName == song.kick_)
                            kicks_.push_back(time);
                        float delay = 0;
                        for (const int tone : chord.tones) {
                            note.pitch = Within(chord.root + tone, lowest);
                            note.time = time + delay;
                            delay += voices_[voice].strum;
                            notes_.push_back(note);
                            if (track->second.octave == 0) // a drum has no chords
                                break;
                        }
                        continue;
                    }
                    if (written.kind == PartNote::Kind::Degree) {
                        const int root = written.pitch == 1 ? chord.bass : chord.root;
                        note.pitch = Within(root, lowest) + chord.Degree(written.pitch) + 12 * written.octave;
                    }
                    notes_.push_back(note);
                }
        }
        bar += bars;
    }
    // Parts were written one after the other, but Play stops at the first note that is too late
    // and MakeWay searches the kicks, so both need rising times.
    std::stable_sort(notes_.begin(), notes_.end());
    std::sort(kicks_.begin(), kicks_.end());
}

// Swing moves the middle of each pair and stretches the halves to fit. With a swing of 0.5,
// sixteenths and 120 beats, 1/16 of a bar is half a pair, becomes 0.75 of it and comes at 0.1875 s
// instead of 0.125.
double SongPlayer::TimeOf(double bars) const
{
    const double pair = bars * swung_ / 2; // pairs of swung notes
    // The tiny addition lets a pair that rounding left just below a whole number count as
    // complete; max then catches the negative rest.
    const double whole = std::floor(pair + 1e-9), part = std::max(0.0, pair - whole);
    const double swung = part < 0.5 ? part * (1 + swing_) : 1 - (1 - part) * (1 - swing_);
    return (whole + swung) * 2 / swung_ * 4 * 60 / tempo_;
}

const StereoBuffer& SongPlayer::Render(const Note& note)
{
    const Voice& voice = voices_[note.voice];
    const bool isDrum = voice.track.octave == 0;
    // A drum has one rendering for all its notes; others share one when pitch and whole
    // milliseconds of hold agree. Strength stays out of the key, since Sound applies it
    // afterwards.
    const Key key{note.voice, isDrum ? 0 : note.pitch, isDrum ? 0 : static_cast<int>(note.hold * 1000)};
    const auto [found, isNew] = rendered_.try_emplace(key);
    StereoBuffer& sound = found->second;
    if (isNew) {
        const float pitch = isDrum ? 1 : 440 * std::exp2(static_cast<float>(note.pitch - 69) / 12);
        uint32_t seed = static_cast<uint32_t>(note.pitch) * 31 + static_cast<uint32_t>(note.voice) * 1009;
        for (const SoundLayer& layer : voice.layers)
            RenderLayer(layer, pitch, isDrum ? layer.Hold() : note.hold, 1, seed++, sound, 0);
        renderedFrames_ += sound.left.size();
    }
    return sound;
}

// Others go down when the kick comes, and up again within a quarter of a second.
float SongPlayer::MakeWay(double time, float pump) const
{
    // The last kick at or before `time` is the one ahead of `next`. With a pump of 0.8 the volume
    // is 0.2 on the kick and 0.8 an eighth of a second later.
    const auto next = std::upper_bound(kicks_.begin(), kicks_.end(), time);
    if (next == kicks_.begin())
        return 1;
    const auto since = static_cast<float>((time - *(next - 1)) / 0.25);
    return since >= 1 ? 1 : 1 - pump * (1 - since) * (1 - since);
}

void SongPlayer::Sound(const Note& note)
{
    // Emptied before Render, not after, because the reference it returns points into the map.
    if (renderedFrames_ > MostRendered) {
        rendered_.clear();
        renderedFrames_ = 0;
    }
    const StereoBuffer& sound = Render(note);
    const Song::Track& track = voices_[note.voice].track;
    const auto start = static_cast<size_t>(std::lround(note.time * SampleRate));
    // Relative to `done_`, where the buffers begin; min keeps the unsigned difference from
    // wrapping.
    const size_t at = start - std::min(start, done_);
    const size_t frames = sound.left.size();
    direct_.Grow(at + frames);
    echo_.Grow(at + frames);
    room_.resize(std::max(room_.size(), at + frames));

    const float volume = track.volume * note.strength * gain_;
    constexpr size_t Step = 64;
    for (size_t from = 0; from < frames; from += Step) {
        const float way =
            track.pump > 0 ? MakeWay(note.time + static_cast<double>(from) / SampleRate, track.pump) : 1;
        // The squares of both sides have the same sum at any pan from -1 to 1, so a sound keeps
        // its power wherever it is placed.
        const float left = volume * way * std::sqrt(1 - track.pan),
                    right = volume * way * std::sqrt(1 + track.pan);
        for (size_t i = from; i < std::min(from + Step, frames); ++i) {
            const float a = sound.left[i] * left, b = sound.right[i] * right;
            direct_.left[at + i] += a;
            direct_.right[at + i] += b;
            room_[at + i] += (a + b) * track.room;
            echo_.left[at + i] += a * track.echo;
            echo_.right[at + i] += b * track.echo;
        }
    }
}

bool SongPlayer::Play(Samples& samples)
{
    if (done_ == 0)
        samples.Allocate();
    const size_t frames = std::min(Slice, samples.frames - done_);
    const double end = static_cast<double>(done_ + frames) / SampleRate;
    for (; next_ < notes_.size() && notes_[next_].time < end; ++next_)
        Sound(notes_[next_]);
    Finish(samples, frames);
    return done_ >= samples.frames;
}

void SongPlayer::Finish(Samples& samples, size_t frames)
{
    // A slice without notes may leave the buffers short, yet the loop and DropFront need `frames`
    // values.
    direct_.Grow(frames);
    echo_.Grow(frames);
    room_.resize(std::max(room_.size(), frames));
    const auto store = [&samples](size_t index, float value) {
        const float over = std::abs(value) - 0.8f; // rounded off rather than cut
        // Up to 0.8 nothing changes; beyond, the value nears 0.98 and never passes it, so it fits
        // 16 bits: 1.0 becomes about 0.945.
        if (over > 0)
            value = std::copysign(0.8f + 0.18f * std::tanh(over / 0.18f), value);
        samples.data[index] = static_cast<int16_t>(value * 32767);
    };
    for (size_t i = 0; i < frames; ++i) {
        const Room::Stereo echo = walls_.RunEcho(echo_.left[i], echo_.right[i]);
        const Room::Stereo room = walls_.RunRoom(room_[i] + 0.2f * (echo.left + echo.right));
        store(2 * (done_ + i), direct_.left[i] + echo.left + room.left);
        store(2 * (done_ + i) + 1, direct_.right[i] + echo.right + room.right);
    }
    done_ += frames;
    // Released after the data is written, so a thread that acquires this count finds the frames
    // below it complete.
    samples.ready.store(done_, std::memory_order_release);
    for (auto* values : {&direct_.left, &direct_.right, &echo_.left, &echo_.right, &room_})
        DropFront(*values, frames);
}

} // namespace Engine
