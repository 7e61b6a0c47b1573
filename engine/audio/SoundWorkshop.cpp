/*
 * Works through a list of sounds on one thread, a piece at a time, choosing anew after each. The
 * mutex guards the list and the flags but is let go during the work, so adding and hurrying
 * needn't wait for a piece. The destructor lets the piece in hand finish and leaves the rest
 * unmade.
 */
#include "engine/audio/SoundWorkshop.h"

#include "engine/audio/Samples.h"
#include "engine/log/Log.h"

#include <algorithm>

namespace Engine {

SoundWorkshop& SoundWorkshop::Get()
{
    static SoundWorkshop workshop;
    return workshop;
}

SoundWorkshop::~SoundWorkshop()
{
    {
        const std::lock_guard lock(mutex_);
        ending_ = true;
    }
    changed_.notify_one();
    thread_.join();
}

void SoundWorkshop::Add(const std::shared_ptr<Samples>& samples, Sound::Rendering rendering)
{
    {
        const std::lock_guard lock(mutex_);
        jobs_.push_back({samples, std::move(rendering), samples.get(), samples->frames});
    }
    changed_.notify_one();
}

void SoundWorkshop::Hurry(const Samples& samples)
{
    const std::lock_guard lock(mutex_);
    for (Job& job : jobs_)
        job.hurries |= job.key == &samples;
}

void SoundWorkshop::Work()
{
    std::unique_lock lock(mutex_);
    while (true) {
        changed_.wait(lock, [this] { return ending_ || !jobs_.empty(); });
        if (ending_)
            return;
        const auto next = std::min_element(jobs_.begin(), jobs_.end(), [](const Job& a, const Job& b) {
            return a.hurries != b.hurries ? a.hurries : a.frames < b.frames;
        });
        // Others only append and this thread alone erases, so `next` stays valid while unlocked.
        lock.unlock();
        // Stays true when nobody holds the samples or the rendering throws, so such a job is
        // dropped, not tried again.
        bool isDone = true;
        if (const auto samples = next->samples.lock())
            try {
                isDone = next->rendering(*samples);
            } catch (...) {
                Log::Failure("making a sound", std::current_exception());
            }
        lock.lock();
        if (isDone)
            jobs_.erase(next);
    }
}

} // namespace Engine
