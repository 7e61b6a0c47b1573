/*
 * Keeps one channel of subscribers for each record type and calls them on a dispatch. Channels and
 * subscribers point at each other, and whichever is destroyed first clears the other's pointer.
 * Entries that go are only blanked while a dispatch runs, and Tidy erases them once the last
 * nested one has ended.
 */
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
    for (const Entry& entry : subs)
        if (entry.sub)
            entry.sub->channel_ = nullptr;
}

void EventChannel::Add(SubscriberBase& sub, KnownLife life)
{
    sub.channel_ = this;
    subs.push_back({&sub, std::move(life)});
}

void EventChannel::Remove(SubscriberBase& sub)
{
    const auto isIts = [&sub](const Entry& entry) { return entry.sub == &sub; };
    const auto found = std::find_if(subs.begin(), subs.end(), isIts);
    // Blanks the oldest entry only. The search then goes on from there, and the subscriber keeps
    // its channel while a second subscription remains.
    if (found != subs.end())
        found->sub = nullptr;
    if (std::none_of(found, subs.end(), isIts))
        sub.channel_ = nullptr; // which it may outlive
    Tidy();
}

void EventChannel::Forget(SubscriberBase& sub)
{
    for (Entry& entry : subs)
        if (entry.sub == &sub)
            entry.sub = nullptr;
    Tidy();
}

void EventChannel::Dispatch(const std::function<void(SubscriberBase&)>& call)
{
    struct Running
    {
        EventChannel& channel;
        explicit Running(EventChannel& channel) : channel(channel) { ++channel.dispatches; }
        // A destructor does this so that the count also falls when a handler throws.
        ~Running()
        {
            --channel.dispatches;
            channel.Tidy();
        }
    } running(*this);
    // Counts down by index: a handler may add entries, which can move the vector's storage, but
    // they land behind i and are not reached.
    for (size_t i = subs.size(); i-- > 0;)
        if (SubscriberBase* sub = subs[i].sub; sub && !subs[i].life.IsOver())
            call(*sub);
}

void EventChannel::Tidy()
{
    if (dispatches == 0)
        std::erase_if(subs, [](const Entry& entry) { return !entry.sub; });
}

void EventAggregator::Add(std::type_index record, SubscriberBase& sub, KnownLife life)
{
    mEvents[record].Add(sub, std::move(life));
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
