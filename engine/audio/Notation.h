// How songs are written down.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// "Am7", "F#", "Bb/D", "Esus4".
struct Chord
{
    int root = 0;           // semitones above C
    int bass = 0;           // lowest note, the root unless a slash says otherwise
    std::vector<int> tones; // semitones above the root, the root included

    int Degree(int number) const; // 1, 3, 5, 7 are its own tones; 8 is the octave
};
Chord ReadChord(std::string_view text);
std::vector<Chord> ReadChords(std::string_view text); // one a bar, with spaces between

// One note of a part, or one hit.
struct PartNote
{
    enum class Kind
    {
        Hit,    // a drum, or the whole chord
        Degree, // a tone of the bar's chord
        Note
    };
    Kind kind;
    int pitch;    // of a Note: semitones, 60 is the middle C; of a Degree: its number
    int octave;   // added to a Degree
    double start; // bars
    double length;
    float strength; // 0 … 1
};

// A part of some bars, "|" between them. The tokens of a bar share it evenly: "." rests, "-" holds what
// sounds, "x" hits ("X" harder, "o" softer), "1" "3" "5" are tones of the chord ("5'" an octave up, "5,"
// down), "G#4" is a note; "!" behind a tone makes it harder. Hits alone need no spaces: "x..x..x.".
struct Part
{
    std::vector<PartNote> notes;
    int bars = 0;
};
Part ReadPart(std::string_view text);

// All of them raise std::invalid_argument with what they can't read.

} // namespace Engine
