#pragma once

#include "engine/math/Math.h"

#include <vector>

namespace Engine {

class Fields;

// A colour that changes over 0…1: {"keys": [{"at": 0, "color": [1, 1, 1, 1]}, …]}. White without keys.
struct Gradient
{
    struct Key
    {
        float at = 0;
        Color color;
        void Describe(Fields& fields);
        bool operator==(const Key&) const = default;
    };
    std::vector<Key> keys;

    Color operator()(float at) const;
    void Describe(Fields& fields);
    bool operator==(const Gradient&) const = default;
};

} // namespace Engine
