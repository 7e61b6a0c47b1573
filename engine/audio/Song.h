#pragma once

#include "engine/audio/Sound.h"

#include <string>
#include <utility>
#include <vector>

namespace Engine {

class Instrument;

// Music, written in the notation of Notation.h: sections with a chord for each bar and a part for each
// track, played in the stated order.
class Song : public Sound
{
public:
    void Describe(Fields& fields) override;
    double Seconds() const override;
    double LoopSeconds() const override;
    int Channels() const override { return 2; }
    bool IsMusic() const override { return true; }
    Rendering BeginRendering() const override;

    struct Track
    {
        void Describe(Fields& fields);
        std::shared_ptr<Instrument> instrument;
        float volume = 1, pan = 0;
        int octave = 4;      // where tones of the chord begin: 4 is the octave of the middle C
        float length = 0.9f; // of its time that a note is held
        float room = 0.15f, echo = 0;
        float pump = 0; // 0 … 1: how far it makes way for the kick
    };
    struct Section
    {
        void Describe(Fields& fields);
        std::string chords;
        std::vector<std::pair<std::string, std::string>> parts; // by track; one too short is repeated
    };

private:
    friend class SongPlayer;
    int CountBars() const;
    const Section* Find(const std::string& name) const;

    float tempo_ = 120; // beats a minute, four a bar
    float swing_ = 0;   // 0 … 0.6: how late every second of the `swung` notes comes
    int swung_ = 16;    // sixteenths or eighths
    float level_ = 0;   // decibels
    float roomTime_ = 1.4f, echoBeats_ = 0.75f, echoFeedback_ = 0.4f;
    std::string kick_ = "kick"; // the track that others pump with
    std::vector<std::pair<std::string, Track>> tracks_;
    std::vector<std::pair<std::string, Section>> sections_;
    std::vector<std::string> order_;
    int bars_ = 0;
};

} // namespace Engine
