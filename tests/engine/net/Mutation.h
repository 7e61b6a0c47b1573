#pragma once

#include "engine/scene/Random.h"

#include <cstdint>
#include <cstdlib>
#include <vector>

// For tests that send what strangers and mischievous players could: FUZZ=1000000 sends that many packets
// instead of a few.

using Bytes = std::vector<uint8_t>;

inline int Count(int usual)
{
    const char* wanted = std::getenv("FUZZ");
    return wanted ? std::atoi(wanted) : usual;
}

inline uint64_t Seed()
{
    const char* wanted = std::getenv("FUZZ_SEED");
    return wanted ? std::strtoull(wanted, nullptr, 10) : 1;
}

inline void Mutate(Bytes& bytes, Engine::Random& chance)
{
    const auto place = [&] { return static_cast<size_t>(chance.Int(0, static_cast<int>(bytes.size()))); };
    for (int changes = chance.Int(1, 5); changes > 0 && !bytes.empty(); --changes)
        switch (chance.Int(0, 6)) {
        case 0:
            bytes[place()] ^= static_cast<uint8_t>(1 << chance.Int(0, 8));
            break;
        case 1:
            bytes[place()] = static_cast<uint8_t>(chance.Bits());
            break;
        case 2:
            bytes[place()] = chance.Int(0, 2) ? 0xFF : 0;
            break;
        case 3:
            bytes.resize(place());
            break;
        case 4:
            for (int more = chance.Int(1, 40); more > 0; --more)
                bytes.push_back(static_cast<uint8_t>(chance.Bits()));
            break;
        case 5: {
            const size_t from = place(), length = std::min<size_t>(8, bytes.size() - from);
            const Bytes part(bytes.begin() + static_cast<long>(from),
                             bytes.begin() + static_cast<long>(from + length));
            bytes.insert(bytes.begin() + static_cast<long>(place()), part.begin(), part.end());
            break;
        }
        }
}
