#pragma once

namespace Tovak {

enum class SkinPart
{
    COSTUME,
    HAT
};

} // namespace Tovak
