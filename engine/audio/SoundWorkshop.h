#pragma once

#include "engine/audio/Sound.h"

#include <condition_variable>
#include <list>
#include <mutex>
#include <thread>

namespace Engine {

// Makes sounds on a thread of its own: first those that are to be heard now, of these the short ones.
// What nobody holds any more is dropped.
class SoundWorkshop
{
public:
    static SoundWorkshop& Get();
    ~SoundWorkshop();

    void Add(const std::shared_ptr<Samples>& samples, Sound::Rendering rendering);
    void Hurry(const Samples& samples); // somebody wants to hear them

private:
    struct Job
    {
        std::weak_ptr<Samples> samples;
        Sound::Rendering rendering;
        const Samples* key;
        size_t frames;
        bool hurries = false;
    };
    void Work();

    std::mutex mutex_;
    std::condition_variable changed_;
    std::list<Job> jobs_; // one stays here while it is worked on
    bool ending_ = false;
    std::thread thread_{[this] { Work(); }}; // last, since it uses the others
};

} // namespace Engine
