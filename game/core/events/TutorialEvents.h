#pragma once

// The tutorials' event records. None carries data.
namespace Tovak {

struct OnCombatTutorialMapStartEventArgs
{
};

// The hero may move.
struct OnCombatTutorialEnableMovementEventArgs
{
};

struct OnCombatTutorialChangedToAttackStateEventArgs
{
};

struct OnCombatTutorialAboutToFinishedEventArgs
{
};

struct OnCombatTutorialFinishedEventArgs
{
};

struct OnFirstLevelTutorialFinishedEventArgs
{
};

struct OnHubTutorialFinishedEventArgs
{
};

struct OnTutorialSkippedEventArgs
{
};

} // namespace Tovak
