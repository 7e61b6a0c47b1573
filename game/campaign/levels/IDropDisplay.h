#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Tovak {

class Reward;

// Somebody whose death pays: it shows what the player got.
class IItemDropDisplay
{
public:
    virtual ~IItemDropDisplay() = default;
    virtual void PlayItemDropFeedbacks(const std::vector<std::shared_ptr<Reward>>& rewards) = 0;
};

// The same for something that was broken.
class IDollarDropDisplay
{
public:
    virtual ~IDollarDropDisplay() = default;
    virtual void PlayDollarDropFeedback(const std::string& dollars) = 0;
};

} // namespace Tovak
