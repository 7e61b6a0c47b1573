#include "engine/screen/sound/SoundOutput.h"

#include "engine/audio/Audio.h"
#include "engine/audio/VoiceMixer.h"
#include "engine/log/Log.h"

#include <SDL.h>

namespace Engine {

SoundOutput::SoundOutput(Audio& audio) : audio_(audio), mixer_(std::make_shared<VoiceMixer>())
{
    SDL_AudioSpec wanted{};
    wanted.freq = SampleRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512; // 11 ms: a hit is heard with the frame that shows it
    wanted.userdata = mixer_.get();
    wanted.callback = [](void* mixer, Uint8* stream, int bytes) {
        static_cast<VoiceMixer*>(mixer)->Mix(reinterpret_cast<float*>(stream),
                                             static_cast<size_t>(bytes) / (2 * sizeof(float)));
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
        device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device_ == 0) {
        Log::Info(std::string("No sound: ") + SDL_GetError());
        return;
    }
    audio_.SetOutput(mixer_);
    SDL_PauseAudioDevice(device_, 0);
}

SoundOutput::~SoundOutput()
{
    if (device_ != 0) {
        SDL_CloseAudioDevice(device_); // waits for the callback
        audio_.SetOutput(nullptr);
    }
    if (SDL_WasInit(SDL_INIT_AUDIO))
        SDL_QuitSubSystem(SDL_INIT_AUDIO); // takes a moment: not while the game starts
}

} // namespace Engine
