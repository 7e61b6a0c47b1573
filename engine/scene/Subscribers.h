#pragma once

#include "engine/scene/Trackable.h"

#include <array>
#include <functional>
#include <memory>
#include <typeinfo>
#include <vector>

namespace Engine {

// Who listens to an event. What every kind of event does alike stands here, to be compiled only once: only
// how a handler takes its arguments out of `args` differs.
class Subscribers
{
public:
    using Handler = std::function<void(void* args)>;
    struct Key
    {
        const Trackable* subscriber;
        std::array<unsigned char, 2 * sizeof(void*)> method; // zeros for a function without a name
        const std::type_info* type;

        bool operator==(const Key& other) const;
    };

    void Add(const Key& key, Handler handler);
    void RemoveLatest(const Key& key);
    void RemoveAllOf(const Trackable* subscriber);
    void Clear() { subscriptions_.reset(); }
    bool HasAny() const;
    std::vector<const std::type_info*> Types() const;
    void Tell(void* args, const std::type_info& event) const;

private:
    struct Subscription
    {
        Life life;
        Key key;
        Handler handler;
    };
    using List = std::vector<Subscription>;

    std::shared_ptr<const List> subscriptions_; // replaced by each change: it may be in use
};

} // namespace Engine
