#pragma once

namespace Tovak {

struct EventChannel;

// What the event aggregator knows of a subscriber. One that is destroyed leaves by itself.
class SubscriberBase
{
protected:
    SubscriberBase() = default;
    SubscriberBase(const SubscriberBase&) {}
    SubscriberBase& operator=(const SubscriberBase&) { return *this; }
    ~SubscriberBase();

private:
    friend struct EventChannel;
    EventChannel* channel_ = nullptr;
};

// Hears one kind of event record; a class that hears several implements it once for each.
template <class T> class ISubscriber : public SubscriberBase
{
public:
    virtual void Handler(const void* sender, const T& e) = 0;

protected:
    ~ISubscriber() = default;
};

} // namespace Tovak
