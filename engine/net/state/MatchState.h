#pragma once

#include "engine/net/PlayerRef.h"

#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine {

// What tells the peers that an object exists. The template's hash is 0 in a free row.
struct ObjectRow
{
    uint32_t templateHash = 0;
    uint32_t owner = 0;
    uint32_t key = 0;
    uint16_t page = 0;       // its first one
    uint16_t generation = 0; // another for each object that had this row
};

// All that the peers of a match know alike, in 32-bit words: who plays, which objects there are, and in
// pages behind that the objects' properties. A state is read, compared and restored as plain memory.
struct MatchState
{
    static constexpr size_t Places = 32, Objects = 256, Page = 16, Pages = 3072, Words = Pages * Page;
    static constexpr size_t RowWords = sizeof(ObjectRow) / 4;
    static constexpr size_t FirstPage = (Places + Objects * RowWords) / Page;
    static constexpr int32_t LastTick = 1 << 30; // months away; what is near it can still be counted on from

    int32_t tick = 0; // 0: none
    std::vector<uint32_t> words;

    // How often a player's place was taken and left: odd while somebody has it.
    uint32_t& Comings(size_t place) { return words[place]; }
    uint32_t Comings(size_t place) const { return words[place]; }
    std::vector<PlayerRef> Players() const;
    ObjectRow Row(size_t number) const;
    void SetRow(size_t number, const ObjectRow& row);
    uint32_t* PageWords(size_t page) { return words.data() + page * Page; }
    const uint32_t* PageWords(size_t page) const { return words.data() + page * Page; }
};

} // namespace Engine
