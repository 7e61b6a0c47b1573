#pragma once

#include "engine/scene/System.h"

#include <cstddef>
#include <cstdint>
#include <tuple>
#include <vector>

namespace Engine {

class Camera;
class ClearOfWords;
class Environment;
class GroundMarker;
class Light;
class Line;
class Model;
class Particles;
class Solid;
class Trail;
class WaterSurface;
class WorldBar;
class WorldText;

// The enabled components of one kind. Each keeps its own place, so coming and going costs nothing.
template <class T> class VisualList
{
public:
    void Add(T& item)
    {
        item.place_ = items_.size();
        items_.push_back(&item);
        ++changes_;
    }
    void Remove(T& item)
    {
        items_[item.place_] = items_.back();
        items_[item.place_]->place_ = item.place_;
        items_.pop_back();
        ++changes_;
    }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }
    size_t size() const { return items_.size(); }
    T* Latest() const { return items_.empty() ? nullptr : items_.back(); }

    uint32_t Changes() const { return changes_; }
    void Touch() { ++changes_; } // one of them changed its look

private:
    std::vector<T*> items_;
    uint32_t changes_ = 0;
};

// All that there is to see now. The window, when there is one, draws what it finds here; nothing
// here knows about the window.
class Visuals : public System
{
public:
    template <class T> VisualList<T>& All() { return std::get<VisualList<T>>(lists_); }
    VisualList<Solid> scenery; // solids below a Scenery component; the other solids are in All<Solid>()

private:
    std::tuple<VisualList<Solid>, VisualList<Camera>, VisualList<Environment>, VisualList<Light>,
               VisualList<WaterSurface>, VisualList<Model>, VisualList<Particles>, VisualList<Line>,
               VisualList<Trail>, VisualList<GroundMarker>, VisualList<WorldText>, VisualList<WorldBar>,
               VisualList<ClearOfWords>>
        lists_;
};

} // namespace Engine
