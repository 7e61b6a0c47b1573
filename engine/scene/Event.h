#pragma once

#include "engine/scene/Trackable.h"

#include <array>
#include <concepts>
#include <cstring>
#include <functional>
#include <memory>
#include <typeinfo>
#include <vector>

namespace Engine {

void LogHandlerFailure(const char* where) noexcept;

// An ordinary multicast event: oldest subscriber first, over the list as it was when raised.
// A subscription ends with its subscriber. A handler that throws is logged; the others still run.
// A copy of an event has no subscribers, so that copied assets start with none.
template <class... Args> class Event
{
public:
    Event() = default;
    Event(const Event&) {}
    Event& operator=(const Event&) { return *this; }

    template <std::derived_from<Trackable> Subscriber, class Class, class Result, class... Params>
    void Add(Subscriber* subscriber, Result (Class::*method)(Params...))
    {
        Append({Life(*subscriber), Key::Of(subscriber, method),
                [subscriber, method](Args... args) { Call(subscriber, method, args...); }});
    }
    // A function without a name of its own; it goes when its owner goes or drops all it added.
    void Add(const Trackable* owner, std::function<void(Args...)> handler)
    {
        Append({Life(*owner), Key{owner, {}, nullptr}, std::move(handler)});
    }

    // Removes the latest subscription of this method; nothing when there is none.
    template <class Subscriber, class Class, class Result, class... Params>
    void Remove(Subscriber* subscriber, Result (Class::*method)(Params...))
    {
        const Key key = Key::Of(subscriber, method);
        if (!handlers_)
            return;
        for (size_t i = handlers_->size(); i-- > 0;)
            if ((*handlers_)[i].key == key) {
                auto changed = std::make_shared<Handlers>(*handlers_);
                changed->erase(changed->begin() + static_cast<std::ptrdiff_t>(i));
                handlers_ = std::move(changed);
                return;
            }
    }
    void RemoveAllOf(const Trackable* subscriber)
    {
        if (!handlers_)
            return;
        auto changed = std::make_shared<Handlers>(*handlers_);
        std::erase_if(*changed, [subscriber](const Handler& h) { return h.key.subscriber == subscriber; });
        handlers_ = std::move(changed);
    }
    void Clear() { handlers_.reset(); }

    bool HasSubscribers() const
    {
        return handlers_ && std::any_of(handlers_->begin(), handlers_->end(),
                                        [](const Handler& h) { return !h.life.IsOver(); });
    }

    // Of which type each subscription is, to find out who listens.
    std::vector<const std::type_info*> SubscriberTypes() const
    {
        std::vector<const std::type_info*> types;
        for (const Handler& handler : handlers_ ? *handlers_ : Handlers())
            if (!handler.life.IsOver())
                types.push_back(handler.key.type ? handler.key.type : &handler.function.target_type());
        return types;
    }

    void operator()(Args... args) const { Raise(handlers_, args...); }
    // Those who listen now, to be told later.
    std::function<void(Args...)> Listeners() const
    {
        return [handlers = handlers_](Args... args) { Raise(handlers, args...); };
    }

private:
    struct Key
    {
        const Trackable* subscriber;
        std::array<unsigned char, 2 * sizeof(void*)> method;
        const std::type_info* type;

        template <class Subscriber, class Method> static Key Of(Subscriber* subscriber, Method method)
        {
            static_assert(sizeof(method) <= 2 * sizeof(void*));
            Key key{subscriber, {}, &typeid(Method)};
            std::memcpy(key.method.data(), &method, sizeof(method));
            return key;
        }
        bool operator==(const Key& other) const
        {
            return subscriber == other.subscriber && method == other.method && type && other.type &&
                   *type == *other.type;
        }
    };
    struct Handler
    {
        Life life;
        Key key;
        std::function<void(Args...)> function;
    };
    using Handlers = std::vector<Handler>;

    // By value: a handler may change the event's own list, or end the event.
    static void Raise(std::shared_ptr<const Handlers> handlers, Args&... args)
    {
        if (!handlers)
            return;
        for (const Handler& handler : *handlers) {
            if (handler.life.IsOver())
                continue;
            try {
                handler.function(args...);
            } catch (...) {
                LogHandlerFailure(typeid(Event).name());
            }
        }
    }

    // A method may leave out the trailing arguments that it does not need.
    template <class Subscriber, class Class, class Result, class... Params>
    static void Call(Subscriber* subscriber, Result (Class::*method)(Params...), Args&... args)
    {
        if constexpr (std::is_invocable_v<decltype(method), Subscriber*, Args&...>)
            (subscriber->*method)(args...);
        else {
            static_assert(sizeof...(Params) == 0, "the method's parameters do not match the event");
            (subscriber->*method)();
        }
    }

    void Append(Handler handler)
    {
        auto changed = std::make_shared<Handlers>();
        if (handlers_)
            std::copy_if(handlers_->begin(), handlers_->end(), std::back_inserter(*changed),
                         [](const Handler& h) { return !h.life.IsOver(); });
        changed->push_back(std::move(handler));
        handlers_ = std::move(changed);
    }

    std::shared_ptr<const Handlers> handlers_;
};

} // namespace Engine
