#pragma once

#include "engine/net/Networked.h"
#include "engine/net/Pose.h"

namespace Engine {

// Lets an object stand on every peer where its ticks have put it. Who only watches sees it glide from one
// received place to the next; whoever predicts it sees corrections fade in instead of jumping.
class NetworkTransform : public NetworkBehaviour
{
public:
    Networked<Millimetres> Position{this, "Position"};
    Networked<PackedRotation> Rotation{this, "Rotation"};
    Networked<uint16_t> Teleports{this, "Teleports"}; // how many: nothing glides across one

    // Puts it elsewhere at once. Within a tick, or on the server at any time.
    void Teleport(Vec3 position, Quat rotation);

    void OnSpawned() override;
    void BeforeTicks() override;
    int TickOrder() const override { return 1000; } // after all that moves it
    void OnTick() override;
    void AfterTicks() override;

private:
    void Keep();
    bool ShowsReceived() const; // else the place that it has here
    void Glide();

    struct Moment
    {
        int32_t tick = 0;
        uint16_t teleports = 0;
        Vec3 position{0};
    };
    Moment last_;        // of the newest tick
    Vec3 correction_{0}; // still to fade, from the simulated place to the one shown
};

} // namespace Engine
