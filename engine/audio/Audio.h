#pragma once

#include "engine/math/Math.h"
#include "engine/scene/System.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Engine {

class AudioSource;
class MixerGroup;
class Sound;
struct Samples;
class VoiceMixer;

// What sounds at the moment. It runs the same with and without an output, so that clips end when they
// would be heard to end.
class Audio : public System
{
public:
    int Order() const override { return 100; }
    void BeginFrame() override;
    void Draw() override;

    float ListenerVolume() const { return listenerVolume_; }
    void SetListenerVolume(float volume) { listenerVolume_ = volume; } // of everything; 0 is silent

    // Where sources belong that name no group of their own.
    void SetDefaultGroup(std::shared_ptr<MixerGroup> group) { defaultGroup_ = std::move(group); }

    // Where the sound goes; without one nothing is ever made audible. From here on the content's effects
    // are made ready, so that none of them comes late.
    void SetOutput(std::shared_ptr<VoiceMixer> output);

private:
    friend class AudioSource;

    struct Ear
    {
        Vec3 position, right;
        bool isThere; // without a camera all places are alike
    };
    struct Voice
    {
        uint64_t number;
        AudioSource* source; // none once it has ended and only the output still plays it
        std::shared_ptr<Sound> sound;
        float volume;
        bool oneShot;
        bool loop;
        float pitch;
        double position = 0;                    // seconds into the sound
        Vec2 gains{0};                          // left and right
        std::shared_ptr<const Samples> samples; // only with an output
    };
    void Start(AudioSource& source, std::shared_ptr<Sound> sound, float volume, bool oneShot);
    void Stop(const AudioSource& source, bool oneShotsToo);
    bool IsPlaying(const AudioSource& source) const;
    float VolumeAmongCopies(const Voice& voice) const;
    void Follow(Voice& voice) const; // takes over what may change while it sounds
    void MakeWayForFanfares();
    static Ear FindEar();
    Vec2 GainsOf(const Voice& voice, const Ear& ear) const;

    std::vector<Voice> voices_;
    std::shared_ptr<MixerGroup> defaultGroup_;
    std::shared_ptr<VoiceMixer> output_;
    std::vector<std::shared_ptr<const Samples>> effects_;
    float listenerVolume_ = 1;
    float loopedMusic_ = 1; // 0 while a fanfare plays
    uint64_t lastNumber_ = 0;
};

} // namespace Engine
