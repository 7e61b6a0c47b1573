#pragma once

// The application core's event records: loading, the hub, pause and quit.
namespace Tovak {

class SequenceLoader;

struct OnStartLoadSequenceEventArgs
{
    Tovak::SequenceLoader& SequenceLoader; // add your own steps to it
    bool NextIsMenu;
    bool NextIsTutorial;
};

struct OnLoadAboutToFinishEventArgs
{
};

struct OnHubEnterEventArgs
{
};

// The hub's screen stands, after a loading.
struct OnHubReadyEventArgs
{
};

struct OnHubExitEventArgs
{
};

struct OnApplicationPauseEventArgs
{
    bool IsPause; // went to the background
    bool IsAd;    // because of an advertisement
};

struct OnApplicationQuitEventArgs
{
};

struct OnMainMenuReady
{
};

} // namespace Tovak
