#pragma once

#include "engine/math/Math.h"

#include <optional>
#include <string>

namespace Engine {

// A colour as content writes it: "#RRGGBB", "#RRGGBBAA", or a name from the theme.
class ThemeColor
{
public:
    ThemeColor() = default;
    ThemeColor(const char* spelling) : spelling_(spelling) {}
    Color Get() const; // white when it cannot be read

    std::string& Spelling()
    {
        known_.reset();
        return spelling_;
    }
    std::string Fault() const;
    bool IsEmpty() const { return spelling_.empty(); }

private:
    std::string spelling_;
    mutable std::optional<Color> known_; // it is asked for in every picture
};

} // namespace Engine
