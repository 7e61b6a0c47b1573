#pragma once

#include "engine/audio/Instrument.h"
#include "engine/audio/Room.h"
#include "engine/audio/Song.h"

#include <map>
#include <tuple>

namespace Engine {

// Plays a song into its samples, half a second at a time.
class SongPlayer
{
public:
    explicit SongPlayer(const Song& song);
    bool Play(Samples& samples); // true when the song is done

private:
    struct Voice // a track with its instrument, both copied
    {
        Song::Track track;
        std::vector<SoundLayer> layers;
        float strum;
    };
    struct Note
    {
        double time; // seconds
        size_t voice;
        int pitch;
        float hold, strength;
        bool operator<(const Note& other) const { return time < other.time; }
    };
    using Key = std::tuple<size_t, int, int>; // voice, pitch, held milliseconds

    void Write(const Song& song);
    double TimeOf(double bars) const;
    void Sound(const Note& note);
    const StereoBuffer& Render(const Note& note);
    float MakeWay(double time, float pump) const;
    void Finish(Samples& samples, size_t frames);

    float tempo_, swing_, gain_;
    int swung_;
    std::vector<Voice> voices_;
    std::vector<Note> notes_;
    std::vector<double> kicks_;
    size_t next_ = 0;

    // What sounds from the frame `done_` on: as it is, for the room, for the echo.
    StereoBuffer direct_, echo_;
    std::vector<float> room_;
    size_t done_ = 0;
    Room walls_;
    std::map<Key, StereoBuffer> rendered_; // notes come again and again
    size_t renderedFrames_ = 0;
};

} // namespace Engine
