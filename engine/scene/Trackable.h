#pragma once

#include <utility>

namespace Engine {

// Anything that references and subscriptions may outlive: they notice when it is gone.
class Trackable
{
public:
    Trackable() = default;
    Trackable(const Trackable&) noexcept {}
    Trackable& operator=(const Trackable&) noexcept { return *this; }
    virtual ~Trackable() { EndLife(); }

protected:
    // From here on every reference to this reads as none. The destructor does it too;
    // scene objects do it earlier, when they are destroyed but their memory still stands.
    void EndLife() noexcept;

private:
    friend class Life;
    struct Record
    {
        unsigned holders;
        bool alive;
    };
    mutable Record* record_ = nullptr;
};

// A counted witness of one Trackable's life. Main thread only.
class Life
{
public:
    Life() = default;
    explicit Life(const Trackable& target)
    {
        if (!target.record_)
            target.record_ = new Trackable::Record{1, true};
        record_ = target.record_;
        ++record_->holders;
    }
    Life(const Life& other) noexcept : record_(other.record_)
    {
        if (record_)
            ++record_->holders;
    }
    Life(Life&& other) noexcept : record_(std::exchange(other.record_, nullptr)) {}
    Life& operator=(Life other) noexcept
    {
        std::swap(record_, other.record_);
        return *this;
    }
    ~Life() { Release(record_); }

    bool IsOver() const noexcept { return !record_ || !record_->alive; }

private:
    friend class Trackable;
    static void Release(Trackable::Record* record) noexcept
    {
        if (record && --record->holders == 0)
            delete record;
    }
    Trackable::Record* record_ = nullptr;
};

inline void Trackable::EndLife() noexcept
{
    if (Record* record = std::exchange(record_, nullptr)) {
        record->alive = false;
        Life::Release(record);
    }
}

} // namespace Engine
