#pragma once

#include <cstdint>
#include <string>

namespace Tovak {

// Amounts and level numbers as texts. A sprite index of -1 means no icon in front.
class TextFormatter
{
public:
    static constexpr int64_t KKFormatThresshold = 999999; // larger amounts are written in millions

    static std::string FormatScore(int64_t score, int spriteIndex);        // either of these
    static std::string FormatScoreDefault(int64_t score, int spriteIndex); // "12 345"
    static std::string FormatScoreKK(int64_t score, int spriteIndex);      // "1.23 KK", cut, not rounded
    static std::string GetSpriteWithIndex(int index);
    static std::string LowerCase(std::string text); // also the accented letters of western languages
    static std::string FormatLevel(int level, int numLenght); // "level007"
};

} // namespace Tovak
