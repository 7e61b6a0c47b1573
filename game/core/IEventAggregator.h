#pragma once

#include "game/core/IService.h"
#include "game/core/ISubscriber.h"
#include "game/core/KnownLife.h"

#include <functional>
#include <typeindex>

namespace Tovak {

// Typed announcements between parts that do not know each other. The record's type is the channel.
// A publication calls its subscribers before it returns, the newest first; one that subscribes
// during it is not called by it. Subscribing twice means two calls. Who is destroyed hears nothing
// more, although his memory stands until the frame ends.
class IEventAggregator : public IService
{
public:
    template <class T> void Subscribe(ISubscriber<T>* sub) { Add(typeid(T), *sub, KnownLife(sub)); }
    template <class T> void Unsubscribe(ISubscriber<T>* sub) { Remove(typeid(T), *sub); }
    // An error raised by a handler comes back to the publisher; the remaining subscribers miss out.
    template <class T> void Invoke(const void* sender, const T& args)
    {
        Dispatch(typeid(T), [sender, &args](SubscriberBase& sub) {
            static_cast<ISubscriber<T>&>(sub).Handler(sender, args);
        });
    }

protected:
    virtual void Add(std::type_index record, SubscriberBase& sub, KnownLife life) = 0;
    virtual void Remove(std::type_index record, SubscriberBase& sub) = 0;
    virtual void Dispatch(std::type_index record, const std::function<void(SubscriberBase&)>& call) = 0;
};

} // namespace Tovak
