// Writes sounds of the content to WAV files, to listen to them or to measure them without the game.
#include "engine/audio/Loudness.h"
#include "engine/audio/Samples.h"
#include "engine/audio/Sound.h"
#include "engine/content/Content.h"
#include "engine/text/Localization.h"

#include <chrono>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>

namespace {

void WriteWav(const std::filesystem::path& file, const Engine::Samples& samples)
{
    struct Header
    {
        char riff[4] = {'R', 'I', 'F', 'F'};
        uint32_t size;
        char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        uint32_t formatSize = 16;
        uint16_t format = 1, channels;
        uint32_t rate = Engine::SampleRate, bytesPerSecond;
        uint16_t frameBytes, bits = 16;
        char data[4] = {'d', 'a', 't', 'a'};
        uint32_t dataSize;
    } header;
    header.channels = static_cast<uint16_t>(samples.channels);
    header.frameBytes = static_cast<uint16_t>(2 * samples.channels);
    header.bytesPerSecond = header.rate * header.frameBytes;
    header.dataSize = static_cast<uint32_t>(samples.frames * header.frameBytes);
    header.size = header.dataSize + 36;
    static_assert(sizeof header == 44);
    std::ofstream out(file, std::ios::binary);
    out.write(reinterpret_cast<const char*>(&header), sizeof header);
    out.write(reinterpret_cast<const char*>(samples.data.data()), header.dataSize);
}

} // namespace

int main(int count, char** arguments)
{
    if (count < 3) {
        std::fprintf(stderr, "Usage: %s CONTENT-FOLDER TARGET-FOLDER [NAME ...]\n", arguments[0]);
        return 2;
    }
    Engine::Localization::Load(std::string(arguments[1]) + "/texts");
    Engine::Content::Load(arguments[1]);
    std::filesystem::create_directories(arguments[2]);
    std::printf("%-28s %7s %7s %7s %7s %7s\n", "", "seconds", "ms", "peak", "moment", "dB");
    for (const auto& sound : Engine::Content::All<Engine::Sound>()) {
        bool isWanted = count == 3;
        for (int i = 3; i < count; ++i)
            isWanted |= sound->Name() == arguments[i];
        if (!isWanted)
            continue;
        Engine::Samples samples(sound->Channels(), sound->Seconds(), sound->LoopSeconds());
        const auto start = std::chrono::steady_clock::now();
        for (const auto rendering = sound->BeginRendering(); !rendering(samples);) {
        }
        const std::chrono::duration<double, std::milli> spent = std::chrono::steady_clock::now() - start;
        WriteWav(std::filesystem::path(arguments[2]) / (sound->Name() + ".wav"), samples);

        std::vector<float> mono(samples.frames);
        double sum = 0;
        float peak = 0;
        for (size_t i = 0; i < mono.size(); ++i) {
            const auto channels = static_cast<size_t>(samples.channels);
            const float a = samples.data[i * channels] / 32768.0f;
            const float b = samples.data[i * channels + channels - 1] / 32768.0f;
            mono[i] = (a + b) / 2;
            peak = std::max({peak, std::abs(a), std::abs(b)});
            sum += mono[i] * mono[i];
        }
        const auto decibels = [](double value) { return 20 * std::log10(std::max(value, 1e-6)); };
        std::printf("%-28s %7.2f %7.1f %7.2f %7.1f %7.1f\n", sound->Name().c_str(), sound->Seconds(),
                    spent.count(), peak, decibels(Engine::LoudestMoment(mono)),
                    decibels(std::sqrt(sum / static_cast<double>(std::max<size_t>(mono.size(), 1)))));
    }
}
