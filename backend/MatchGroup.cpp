#include "backend/MatchGroup.h"

#include <algorithm>
#include <cstdlib>

namespace Backend {

namespace {

using std::chrono::seconds;

// From then on anyone is welcome whom a region reaches.
constexpr auto longestChoice = seconds(30);
constexpr auto longestWaitForMore = seconds(20);

constexpr int rankDistance = 200;
constexpr int rankDistanceEachSecond = 20;
constexpr int latency = 80;
constexpr int latencyEachSecond = 5;

class Builder
{
public:
    Builder(Search& first, Time now)
        : waited(now - first.begun), group{{&first}, {}}, latencies(first.latencies)
    {
    }

    bool Take(Search& other)
    {
        const int distance = std::abs(other.rank - group.members.front()->rank);
        if (waited < longestChoice && distance > rankDistance + rankDistanceEachSecond * waited.count())
            return false;
        const std::map<std::string, int> common = CommonLatencies(other);
        if (common.empty() && !(latencies.empty() && other.latencies.empty()))
            return false;
        latencies = common;
        group.members.push_back(&other);
        return true;
    }

    bool IsComplete() const
    {
        const Queue& queue = group.members.front()->queue;
        const int count = int(group.members.size());
        return count == queue.most || (count >= queue.fewest && waited >= longestWaitForMore);
    }

    MatchGroup Finish()
    {
        const auto nearer = [](const auto& a, const auto& b) { return a.second < b.second; };
        const auto nearest = std::min_element(latencies.begin(), latencies.end(), nearer);
        if (nearest != latencies.end())
            group.region = nearest->first;
        return std::move(group);
    }

private:
    // Of each region that everyone reaches well enough: how far it is for the farthest.
    std::map<std::string, int> CommonLatencies(const Search& other) const
    {
        if (latencies.empty() || other.latencies.empty())
            return latencies.empty() ? other.latencies : latencies;
        std::map<std::string, int> common;
        for (const auto& [region, milliseconds] : latencies)
            if (const auto found = other.latencies.find(region); found != other.latencies.end()) {
                const int worst = std::max(milliseconds, found->second);
                if (waited >= longestChoice || worst <= latency + latencyEachSecond * waited.count())
                    common.emplace(region, worst);
            }
        return common;
    }

    seconds waited;
    MatchGroup group;
    std::map<std::string, int> latencies;
};

} // namespace

std::vector<MatchGroup> MatchGroup::Form(std::vector<Search*> searches, Time now)
{
    std::vector<MatchGroup> groups;
    while (!searches.empty()) {
        Search& first = *searches.front();
        searches.erase(searches.begin());
        std::vector<Search*> others = searches;
        std::stable_sort(others.begin(), others.end(), [&first](const Search* a, const Search* b) {
            return std::abs(a->rank - first.rank) < std::abs(b->rank - first.rank);
        });
        Builder builder(first, now);
        std::vector<Search*> taken;
        for (Search* other : others) {
            if (int(taken.size()) + 1 == first.queue.most)
                break;
            if (builder.Take(*other))
                taken.push_back(other);
        }
        if (!builder.IsComplete())
            continue;
        std::erase_if(searches, [&taken](Search* search) { return std::ranges::count(taken, search) > 0; });
        groups.push_back(builder.Finish());
    }
    return groups;
}

} // namespace Backend
