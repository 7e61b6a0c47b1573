#include "engine/screen/KeptMemory.h"

#include <cstdint>
#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <thread>
#include <unistd.h>

namespace Engine {

void KeepMemory()
{
    constexpr int Enough = 96 << 20, HugePage = 2 << 20;
    mallopt(M_MMAP_THRESHOLD, 32 << 20); // the most that is possible
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_TOP_PAD, Enough); // comes along whenever a heap has to grow: other threads have their own
    void* const block = std::malloc(HugePage);
    const auto start = (reinterpret_cast<uintptr_t>(block) + HugePage - 1) / HugePage * HugePage;
    const auto end = reinterpret_cast<uintptr_t>(sbrk(0)) / HugePage * HugePage;
    std::free(block);
    // What a system refuses of this is only slower later.
    madvise(reinterpret_cast<void*>(start), end - start, MADV_HUGEPAGE);
    std::thread([start, end] {
        for (uintptr_t page = start; page < end; page += HugePage)
            madvise(reinterpret_cast<void*>(page), HugePage, MADV_POPULATE_WRITE);
    }).detach(); // the heap stands for as long as the process
}

} // namespace Engine
