#include "game/core/EventAggregator.h"

#include <algorithm>

namespace Tovak {

SubscriberBase::~SubscriberBase()
{
    if (channel_)
        channel_->Forget(*this);
}

EventChannel::~EventChannel()
{
    for (SubscriberBase* sub : subs)
        if (sub)
            sub->channel_ = nullptr;
}

void EventChannel::Add(SubscriberBase& sub)
{
    sub.channel_ = this;
    subs.push_back(&sub);
}

void EventChannel::Remove(SubscriberBase& sub)
{
    const auto found = std::find(subs.begin(), subs.end(), &sub);
    if (found != subs.end())
        *found = nullptr;
    if (std::find(found, subs.end(), &sub) == subs.end())
        sub.channel_ = nullptr; // which it may outlive
    Tidy();
}

void EventChannel::Forget(SubscriberBase& sub)
{
    std::replace(subs.begin(), subs.end(), &sub, static_cast<SubscriberBase*>(nullptr));
    Tidy();
}

void EventChannel::Dispatch(const std::function<void(SubscriberBase&)>& call)
{
    struct Running
    {
        EventChannel& channel;
        explicit Running(EventChannel& channel) : channel(channel) { ++channel.dispatches; }
        ~Running()
        {
            --channel.dispatches;
            channel.Tidy();
        }
    } running(*this);
    for (size_t i = subs.size(); i-- > 0;)
        if (SubscriberBase* sub = subs[i])
            call(*sub);
}

void EventChannel::Tidy()
{
    if (dispatches == 0)
        std::erase(subs, nullptr);
}

void EventAggregator::Add(std::type_index record, SubscriberBase& sub)
{
    mEvents[record].Add(sub);
}

void EventAggregator::Remove(std::type_index record, SubscriberBase& sub)
{
    if (const auto found = mEvents.find(record); found != mEvents.end())
        found->second.Remove(sub);
}

void EventAggregator::Dispatch(std::type_index record, const std::function<void(SubscriberBase&)>& call)
{
    if (const auto found = mEvents.find(record); found != mEvents.end())
        found->second.Dispatch(call);
}

} // namespace Tovak
