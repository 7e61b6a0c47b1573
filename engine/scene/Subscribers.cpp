#include "engine/scene/Subscribers.h"

#include "engine/log/Log.h"

#include <algorithm>

namespace Engine {

bool Subscribers::Key::operator==(const Key& other) const
{
    return subscriber == other.subscriber && method == other.method && *type == *other.type;
}

void Subscribers::Add(const Key& key, Handler handler)
{
    auto changed = std::make_shared<List>();
    if (subscriptions_)
        std::copy_if(subscriptions_->begin(), subscriptions_->end(), std::back_inserter(*changed),
                     [](const Subscription& one) { return !one.life.IsOver(); });
    changed->push_back({Life(*key.subscriber), key, std::move(handler)});
    subscriptions_ = std::move(changed);
}

void Subscribers::RemoveLatest(const Key& key)
{
    for (size_t i = subscriptions_ ? subscriptions_->size() : 0; i-- > 0;)
        if ((*subscriptions_)[i].key == key) {
            auto changed = std::make_shared<List>(*subscriptions_);
            changed->erase(changed->begin() + static_cast<std::ptrdiff_t>(i));
            subscriptions_ = std::move(changed);
            return;
        }
}

void Subscribers::RemoveAllOf(const Trackable* subscriber)
{
    if (!subscriptions_)
        return;
    auto changed = std::make_shared<List>(*subscriptions_);
    std::erase_if(*changed,
                  [subscriber](const Subscription& one) { return one.key.subscriber == subscriber; });
    subscriptions_ = std::move(changed);
}

bool Subscribers::HasAny() const
{
    return subscriptions_ && std::any_of(subscriptions_->begin(), subscriptions_->end(),
                                         [](const Subscription& one) { return !one.life.IsOver(); });
}

std::vector<const std::type_info*> Subscribers::Types() const
{
    std::vector<const std::type_info*> types;
    for (const Subscription& one : subscriptions_ ? *subscriptions_ : List())
        if (!one.life.IsOver())
            types.push_back(one.key.type);
    return types;
}

void Subscribers::Tell(void* args, const std::type_info& event) const
{
    const auto now = subscriptions_; // a handler may change the event's own list, or end the event
    if (!now)
        return;
    for (const Subscription& one : *now) {
        if (one.life.IsOver())
            continue;
        try {
            one.handler(args);
        } catch (...) {
            Log::Failure(std::string("a subscriber of ") + event.name(), std::current_exception());
        }
    }
}

} // namespace Engine
