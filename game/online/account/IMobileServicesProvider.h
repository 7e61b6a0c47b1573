#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Tovak {

// The way to the platform's account of the player. Codes are those of all account operations.
class IMobileServicesProvider
{
public:
    using Answer = std::function<void(int code, const std::vector<std::string>& texts)>;

    virtual ~IMobileServicesProvider() = default;
    // On success the one text is a code for one sign-in to the backend: never store or log it.
    virtual void Authenticate(Answer OnResult) = 0;
    virtual void SignOut() = 0;
    virtual std::string GetUserName() const = 0;
    virtual void RequestServerSideAccess(bool refreshToken, Answer OnResult) = 0;
    virtual void TryReview() = 0; // the platform decides whether the player sees the form
};

} // namespace Tovak
