/*
 * Gives a notifier its fixed kind and a flag that is set while it is registered with the badge
 * service.
 */
#pragma once

#include "game/core/badges/INotifier.h"

namespace Tovak {

// Something with one badge. A copy starts without.
class Notifier : public INotifier
{
public:
    explicit Notifier(NotificationType type) : type_(type) {}
    // The service knows the original by its address, so a copied flag would claim a registration
    // the copy doesn't have.
    Notifier(const Notifier& other) : type_(other.type_) {}
    Notifier& operator=(const Notifier&) = delete;
    ~Notifier() override;

    NotificationType Type() const override { return type_; }
    bool HasNotification() const override { return hasNotification_; }
    void ConsumeNotification() override;

protected:
    void Notify(); // something waits

private:
    const NotificationType type_;
    bool hasNotification_ = false;
};

} // namespace Tovak
