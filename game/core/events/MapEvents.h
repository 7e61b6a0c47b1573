#pragma once

// The event records of a campaign level, in the order of a level.
namespace Tovak {

struct OnMapStartEventArgs
{
    int Level; // as the player counts, from 1
};

struct OnSubMapStart
{
    bool IsBossSubMap;
};

struct OnMapCountDownStartEventArgs
{
};

// Comes right before the boss's countdown, not at its end.
struct OnMapCountDownEndEventArgs
{
};

// The countdown has passed 0: play starts on a sub-map.
struct OnMapStarPlayEventArgs
{
    bool IsBossSubMap;
};

struct OnSubMapWinConditionReached
{
};

struct OnMapTimeAboutToEndEventArgs
{
};

struct OnSubMapExit
{
    bool IsBossSubMap;
};

struct OnSubMapTransitionStarted
{
};

struct OnDizOrDazuReachedFinishPointEventArgs
{
    bool IsDiz; // sent by the companion, not the hero
};

struct OnDizAndDazuStartedMovingToCannonEventArgs
{
};

struct OnDizOrDazuSuckedInEventArgs
{
    bool IsDiz;
};

struct OnDizAndDazuStartedFlyingEventArgs
{
};

struct OnDizOrDazuLandedEventArgs
{
    bool IsDiz;
};

struct OnSubMapTransitionExit
{
};

struct OnMapReplayEventArgs
{
};

struct OnMapAboutToExit
{
};

struct OnMapWinEventArgs
{
    int MapScore;
};

struct OnMapLoseEventArgs
{
};

struct OnMapExitEventArgs
{
};

struct OnBeforeStartPlayEventArgs
{
};

struct OnDizAndDazuMergeVFXFinished
{
};

} // namespace Tovak
