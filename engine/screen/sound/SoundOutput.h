#pragma once

#include <cstdint>
#include <memory>

namespace Engine {

class Audio;
class VoiceMixer;

// Lets the game be heard on the machine's sound device for as long as it stands. Without a device the
// game goes on in silence.
class SoundOutput
{
public:
    explicit SoundOutput(Audio& audio);
    ~SoundOutput();
    SoundOutput(const SoundOutput&) = delete;
    bool IsOpen() const { return device_ != 0; }

private:
    Audio& audio_;
    std::shared_ptr<VoiceMixer> mixer_;
    uint32_t device_ = 0;
};

} // namespace Engine
