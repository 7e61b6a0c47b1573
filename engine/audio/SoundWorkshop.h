#pragma once

#include "engine/audio/Sound.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Engine {

// Makes sounds on a thread of its own, short ones first. What nobody waits for any more is dropped.
class SoundWorkshop
{
public:
    static SoundWorkshop& Get();
    ~SoundWorkshop();

    void Add(const std::shared_ptr<Samples>& samples, Sound::Rendering rendering);

private:
    struct Job
    {
        std::weak_ptr<Samples> samples;
        Sound::Rendering rendering;
        size_t frames;
    };
    void Work();

    std::mutex mutex_;
    std::condition_variable changed_;
    std::deque<Job> jobs_;
    bool ending_ = false;
    std::thread thread_{[this] { Work(); }}; // last, since it uses the others
};

} // namespace Engine
