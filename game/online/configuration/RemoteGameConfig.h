#pragma once

namespace Tovak {

// What the game's operators say about this build.
struct RemoteGameConfig
{
    int versionCode = 0;      // the newest one in the store
    bool isLatest = false;    // this build is no older than that
    bool MPAvailable = false; // online matches are open
    bool operator==(const RemoteGameConfig&) const = default;
};

} // namespace Tovak
