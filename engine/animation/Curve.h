#pragma once

#include "engine/math/Math.h"

#include <cstdint>
#include <vector>

namespace Engine {

class Fields;

// An authored course of one value: {"keys": [[0, 0], [0.3, 1.2], [1, 1]]}, each with its time.
// Before the first key and after the last the value stands. Without keys it runs straight from 0 to 1.
class Curve
{
public:
    enum class Shape : uint8_t
    {
        Smooth, // through the keys without a corner, and never beyond them
        Linear,
        Steps
    };

    Curve() = default;
    explicit Curve(std::vector<Vec2> keys, Shape shape = Shape::Smooth)
        : keys_(std::move(keys)), shape_(shape)
    {
    }

    float operator()(float time) const;
    float Duration() const { return keys_.empty() ? 1 : keys_.back().x; }
    void Describe(Fields& fields);

private:
    std::vector<Vec2> keys_;
    Shape shape_ = Shape::Smooth;
};

} // namespace Engine
