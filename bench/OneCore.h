#pragma once

#include <benchmark/benchmark.h>

#include <sched.h>
#include <sys/wait.h>
#include <time.h>
#include <unistd.h>

// Many matches at once on one core, each in a process of its own, in real time.
namespace OneCore {

struct Result
{
    int ticks = 0, late = 0, missed = 0; // began over 2 ms late; ended after the next one was due
    int players = 0;
    double flying = 0, processor = 0; // seconds
};

inline double Now(clockid_t clock)
{
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

inline void Await(double time)
{
    if (const double left = time - Now(CLOCK_MONOTONIC); left > 0)
        usleep(static_cast<useconds_t>(left * 1e6));
}

// The last core is the matches', the others are the phones'.
inline void StayOn(bool last)
{
    const long cores = sysconf(_SC_NPROCESSORS_ONLN);
    cpu_set_t own;
    CPU_ZERO(&own);
    for (long core = 0; core < cores; ++core)
        if (last == (core == cores - 1) || cores == 1)
            CPU_SET(core, &own);
    sched_setaffinity(0, sizeof own, &own);
}

// As many matches as the benchmark's argument says.
template <class Serve> void Run(benchmark::State& state, int players, Serve serve)
{
    const auto matches = static_cast<int>(state.range(0));
    for (auto _ : state) {
        int pipes[2];
        if (pipe(pipes))
            return state.SkipWithError("no pipe");
        for (int i = 0; i < matches; ++i)
            if (!fork()) {
                const Result result = serve(i);
                _exit(write(pipes[1], &result, sizeof result) != sizeof result);
            }
        close(pipes[1]);
        Result sum;
        for (Result one; read(pipes[0], &one, sizeof one) == sizeof one;) {
            sum.ticks += one.ticks;
            sum.late += one.late;
            sum.missed += one.missed;
            sum.players += one.players;
            sum.flying += one.flying;
            sum.processor += one.processor;
        }
        close(pipes[0]);
        while (wait(nullptr) > 0) {
        }
        if (sum.players != matches * players)
            return state.SkipWithError("players are missing");
        state.counters["us_a_tick"] = sum.processor / sum.ticks * 1e6;
        state.counters["late"] = sum.late;
        state.counters["missed"] = sum.missed;
        state.counters["of_ticks"] = sum.ticks;
        if (sum.flying > 0)
            state.counters["flying"] = sum.flying / matches;
    }
}

} // namespace OneCore
