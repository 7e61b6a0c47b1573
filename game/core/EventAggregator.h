#pragma once

#include "game/core/IEventAggregator.h"

#include <unordered_map>
#include <vector>

namespace Tovak {

// The subscribers of one kind of record, in the order in which they came.
struct EventChannel
{
    struct Entry
    {
        SubscriberBase* sub;
        KnownLife life;
    };
    std::vector<Entry> subs; // emptied places stay while a dispatch runs
    int dispatches = 0;

    EventChannel() = default;
    EventChannel(const EventChannel&) = delete;
    ~EventChannel();
    void Add(SubscriberBase& sub, KnownLife life);
    void Remove(SubscriberBase& sub); // one entry
    void Forget(SubscriberBase& sub); // all of them
    void Dispatch(const std::function<void(SubscriberBase&)>& call);

private:
    void Tidy();
};

class EventAggregator : public IEventAggregator
{
protected:
    void Add(std::type_index record, SubscriberBase& sub, KnownLife life) override;
    void Remove(std::type_index record, SubscriberBase& sub) override;
    void Dispatch(std::type_index record, const std::function<void(SubscriberBase&)>& call) override;

private:
    std::unordered_map<std::type_index, EventChannel> mEvents;
};

} // namespace Tovak
