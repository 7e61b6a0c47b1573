#include "engine/net/HitboxHistory.h"

#include "engine/net/Hitbox.h"
#include "engine/net/Runner.h"

#include <algorithm>

namespace Engine {

void HitboxHistory::BeginFrame()
{
    Moment* moment = nullptr;
    for (Hitbox* hitbox : hitboxes_) {
        NetworkObject* root = hitbox->FindInParents<NetworkObject>();
        if (!root || !root->IsValid())
            continue;
        if (!moment) {
            Runner& runner = root->GetRunner();
            if (runner_ != &runner) {
                runner_ = runner;
                count_ = 0;
            }
            const int32_t tick = runner.ShownTick();
            if (!count_ || moments_[(count_ - 1) % Kept].tick != tick) // else nothing new was shown
                ++count_;
            moment = &moments_[(count_ - 1) % Kept];
            moment->tick = tick;
            moment->entries.clear();
        }
        if (hitbox->IsActiveAndEnabled())
            moment->entries.push_back({*hitbox, *root, hitbox->GetShape(), hitbox->Object().Position()});
    }
}

const std::vector<HitboxHistory::Entry>& HitboxHistory::At(const Runner& runner, int32_t tick) const
{
    static const std::vector<Entry> none;
    if (!count_ || runner_ != &runner)
        return none;
    size_t at = count_ - 1;
    const size_t oldest = count_ - std::min<size_t>(count_, Kept);
    while (at > oldest && moments_[at % Kept].tick > tick)
        --at;
    return moments_[at % Kept].entries;
}

} // namespace Engine
