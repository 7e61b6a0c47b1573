#pragma once

#include "engine/audio/SoundLayer.h"
#include "engine/content/Asset.h"

namespace Engine {

// What a song's notes are played on.
class Instrument : public Asset
{
public:
    void Describe(Fields& fields) override;

    std::vector<SoundLayer> layers;
    float strum = 0; // seconds from one string of a chord to the next
};

} // namespace Engine
