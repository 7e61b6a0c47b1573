#include "engine/audio/Effect.h"
#include "engine/audio/Loudness.h"
#include "engine/audio/Samples.h"
#include "engine/audio/Song.h"
#include "engine/content/Content.h"
#include "engine/text/Localization.h"
#include "tests/common/SourceFolder.h"

#include <gmock/gmock.h>

using namespace Engine;

namespace {

struct SoundContentTest : testing::Test
{
    SoundContentTest()
    {
        Localization::Load(SourceFolder() + "/content/texts"); // the content names texts
        Content::Load(SourceFolder() + "/content");
    }
    ~SoundContentTest() override { Content::Unload(); }

    // Decibels of its loudest moment, after so many seconds' worth was made.
    static float Loudness(const Sound& sound, double seconds)
    {
        Samples samples(sound.Channels(), sound.Seconds(), sound.LoopSeconds());
        const Sound::Rendering rendering = sound.BeginRendering();
        while (static_cast<double>(samples.ready) < seconds * SampleRate && !rendering(samples)) {
        }
        std::vector<float> heard(samples.ready);
        int cut = 0;
        for (size_t i = 0; i < heard.size(); ++i) {
            const int value = samples.data[i * static_cast<size_t>(samples.channels)];
            heard[i] = static_cast<float>(value) / 32768;
            cut += std::abs(value) >= 32767;
        }
        EXPECT_EQ(cut, 0) << sound.Name();
        return 20 * std::log10(LoudestMoment(heard) + 1e-6f);
    }
};

TEST_F(SoundContentTest, EffectsAndMusicAreHeardInBalance)
{
    const auto effects = Content::All<Effect>();
    const auto songs = Content::All<Song>();
    EXPECT_FALSE(effects.empty());
    EXPECT_FALSE(songs.empty());
    for (const auto& effect : effects) {
        EXPECT_THAT(Loudness(*effect, 100), testing::AllOf(testing::Gt(-45), testing::Lt(-9)))
            << effect->Name();
        const bool isAmbience = effect->Name().starts_with("Park") || effect->Name().ends_with("Life");
        EXPECT_LT(effect->Seconds(), isAmbience ? 30 : 4) << effect->Name();
    }
    // Music stays below what a fight has to say.
    for (const auto& song : songs)
        EXPECT_THAT(Loudness(*song, 8), testing::AllOf(testing::Gt(-22), testing::Lt(-12))) << song->Name();
}

} // namespace
