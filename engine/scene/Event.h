#pragma once

#include "engine/scene/Subscribers.h"

#include <concepts>
#include <cstring>
#include <tuple>

namespace Engine {

// An ordinary multicast event: oldest subscriber first, over the list as it was when raised.
// A subscription ends with its subscriber. A handler that throws is logged; the others still run.
// A copy of an event has no subscribers, so that copied assets start with none.
template <class... Args> class Event
{
public:
    Event() = default;
    Event(const Event&) {}
    Event& operator=(const Event&) { return *this; }

    // A method may leave out the trailing arguments that it does not need.
    template <std::derived_from<Trackable> Subscriber, class Class, class Result, class... Params>
    void Add(Subscriber* subscriber, Result (Class::*method)(Params...))
    {
        subscribers_.Add(KeyOf(subscriber, method), [subscriber, method](void* args) {
            if constexpr (std::is_invocable_v<decltype(method), Subscriber*, Args&...>)
                std::apply([=](Args&... each) { (subscriber->*method)(each...); }, *static_cast<All*>(args));
            else {
                static_assert(sizeof...(Params) == 0, "the method's parameters do not match the event");
                (subscriber->*method)();
            }
        });
    }
    // A function without a name of its own; it goes when its owner goes or drops all it added.
    template <std::invocable<Args&...> Function> void Add(const Trackable* owner, Function handler)
    {
        subscribers_.Add({owner, {}, &typeid(Function)}, [handler = std::move(handler)](void* args) mutable {
            std::apply(handler, *static_cast<All*>(args));
        });
    }

    // Removes the latest subscription of this method; nothing when there is none.
    template <class Subscriber, class Class, class Result, class... Params>
    void Remove(Subscriber* subscriber, Result (Class::*method)(Params...))
    {
        subscribers_.RemoveLatest(KeyOf(subscriber, method));
    }
    void RemoveAllOf(const Trackable* subscriber) { subscribers_.RemoveAllOf(subscriber); }
    void Clear() { subscribers_.Clear(); }

    bool HasSubscribers() const { return subscribers_.HasAny(); }
    // Of which type each subscription is, to find out who listens.
    std::vector<const std::type_info*> SubscriberTypes() const { return subscribers_.Types(); }

    void operator()(Args... args) const { Tell(subscribers_, args...); }
    // Those who listen now, to be told later.
    std::function<void(Args...)> Listeners() const
    {
        return [now = subscribers_](Args... args) { Tell(now, args...); };
    }

private:
    using All = std::tuple<Args&...>;

    static void Tell(const Subscribers& subscribers, Args&... args)
    {
        All all(args...);
        subscribers.Tell(&all, typeid(Event));
    }
    template <class Method> static Subscribers::Key KeyOf(const Trackable* subscriber, Method method)
    {
        static_assert(sizeof(method) <= sizeof(Subscribers::Key::method));
        Subscribers::Key key{subscriber, {}, &typeid(Method)};
        std::memcpy(key.method.data(), &method, sizeof(method));
        return key;
    }

    Subscribers subscribers_;
};

} // namespace Engine
