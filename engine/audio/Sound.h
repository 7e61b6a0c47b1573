#pragma once

#include "engine/content/Asset.h"

#include <functional>
#include <memory>

namespace Engine {

struct Samples;

// Something to hear: an effect or a song. Its length is known at once; the sound itself is made on a
// worker thread when it is first needed, and never in a silent run.
class Sound : public Asset
{
public:
    // All of it, what rings on included.
    virtual double Seconds() const = 0;
    // After this long a looped sound begins again, over what still rings.
    virtual double LoopSeconds() const { return Seconds(); }

    // How far, in semitones, it may be heard higher or lower than written, so that a burst of shots or
    // blows doesn't rattle. Its length stays as stated.
    virtual float Variation() const { return 0; }

    virtual bool IsMusic() const { return false; }

    // Being made from the first call on, and kept for as long as somebody holds it.
    std::shared_ptr<const Samples> GetSamples() const; // to be heard now
    std::shared_ptr<const Samples> Prepare() const;    // in good time

    // Makes the sound piece by piece: each call does some milliseconds' work, the last returns true.
    // It outlives the asset and runs on another thread, so it holds copies of what it needs.
    virtual int Channels() const { return 1; }
    using Rendering = std::function<bool(Samples&)>;
    virtual Rendering BeginRendering() const = 0;

private:
    mutable std::weak_ptr<const Samples> samples_;
};

} // namespace Engine
