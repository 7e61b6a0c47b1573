#pragma once

#include "engine/content/Asset.h"

#include <memory>
#include <string>
#include <vector>

namespace Engine {

// Sounds whose volume is set together.
class MixerGroup : public Asset
{
public:
    void Describe(Fields& fields) override;

    std::shared_ptr<MixerGroup> parent;
    float decibels = 0;

    float Gain() const; // of this group and all above it; −144 dB and less are silent
};

// The groups' volumes under the names that the game sets them by.
class Mixer : public Asset
{
public:
    static constexpr float Silence = -144, Loudest = 20; // decibels

    void Describe(Fields& fields) override;

    // False for an unknown name. The value is kept within Silence and Loudest.
    bool SetParameter(std::string_view name, float decibels);
    float Parameter(std::string_view name) const; // Silence for an unknown name

private:
    MixerGroup* Find(std::string_view name) const;
    std::vector<std::pair<std::string, std::shared_ptr<MixerGroup>>> parameters_;
};

} // namespace Engine
