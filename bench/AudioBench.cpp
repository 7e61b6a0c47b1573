/*
 * Times handing a list of voices to a VoiceMixer and mixing one block from it, over and over with
 * the same list.
 */
#include "engine/audio/VoiceMixer.h"

#include <benchmark/benchmark.h>

using namespace Engine;

namespace {

// One draw of the sound device, 512 frames or 10.7 ms of sound, with so many voices.
void MixVoices(benchmark::State& state)
{
    const auto effect = std::make_shared<Samples>(1, 1, 1);
    const auto song = std::make_shared<Samples>(2, 10, 10);
    effect->Allocate();
    song->Allocate();
    effect->ready = effect->frames;
    song->ready = song->frames;
    VoiceMixer mixer;
    std::vector<VoiceState> voices{{0, song, 0, 1, 1, 1, true}};
    // Number 0 is the song, so effects count from 1: Arg(8) gives one song and seven effects.
    for (uint64_t number = 1; number < static_cast<uint64_t>(state.range(0)); ++number)
        voices.push_back({number, effect, 0, 0.1f, 0.1f, 1 + 0.01f * static_cast<float>(number), true});
    // Two floats for each of the 512 frames.
    std::vector<float> block(2 * 512);
    for (auto _ : state) {
        mixer.Submit(voices);
        mixer.Mix(block.data(), 512);
        benchmark::DoNotOptimize(block.data());
    }
}
BENCHMARK(MixVoices)->Arg(8)->Arg(48)->Unit(benchmark::kMicrosecond);

} // namespace
