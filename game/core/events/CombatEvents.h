#pragma once

#include "engine/math/Math.h"

// Combat's event records.
namespace Tovak {

class Effect;
class Turret;

struct OnHitEventArgs
{
    Engine::Vec3 HitDirection{0};
    bool IsDeathblow = false;
};

struct OnEnemyDeathEventArgs
{
};

// A power-up only; any pick-up publishes the next one too.
struct OnPowerupPickedEventArgs
{
};

struct OnSpawnablePickedEventArgs
{
};

struct OnEffectRemovedEventArgs
{
    Tovak::Effect* Effect;
};

struct OnTurretSpawnedEventArgs
{
    Tovak::Turret* Turret;
};

struct OnTurretDestroyedEventArgs
{
    Tovak::Turret* Turret;
};

// The hero or the companion is down and may be revived.
struct OnWaitingForRevivalEventArgs
{
};

struct OnRevivalEventArgs
{
};

// The hero's final death.
struct OnDazuDeathEventArgs
{
};

struct OnBossKillingBlowLandedArgs
{
};

// The boss's death sequence has run.
struct OnBossDeathEventArgs
{
};

struct OnWhistleEventArgs
{
};

} // namespace Tovak
