#pragma once

namespace Tovak {

enum class EffectTarget
{
    ALL,
    ENEMY,
    DIZ,
    DAZU
};

} // namespace Tovak
