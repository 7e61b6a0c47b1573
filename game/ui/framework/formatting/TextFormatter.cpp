/*
 * Turns amounts, level numbers and sprite indices into text for labels, keeping no state between
 * calls. FormatScore picks one of two layouts by the size of the amount, and both put the tag from
 * GetSpriteWithIndex in front unless the index is negative.
 */
#include "game/ui/framework/formatting/TextFormatter.h"

#include "engine/log/Log.h"
#include "engine/text/LocalizedNumber.h"

#include <cstdio>

namespace Tovak {

std::string TextFormatter::FormatScore(int64_t score, int spriteIndex)
{
    return score > KKFormatThresshold ? FormatScoreKK(score, spriteIndex)
                                      : FormatScoreDefault(score, spriteIndex);
}

std::string TextFormatter::FormatScoreDefault(int64_t score, int spriteIndex)
{
    std::string text = std::to_string(score);
    // Works from the right, so a space already put in never shifts the places still to come:
    // 1234567 gets one at 4, then one at 1, and reads "1 234 567".
    for (int place = static_cast<int>(text.size()) - 3; place > 0; place -= 3)
        text.insert(static_cast<size_t>(place), " ");
    return spriteIndex < 0 ? text : GetSpriteWithIndex(spriteIndex) + " " + text;
}

std::string TextFormatter::FormatScoreKK(int64_t score, int spriteIndex)
{
    char number[40];
    // Fifteen digits keep the value from being rounded before it is cut: 1999999 becomes
    // "1.999999" and then "1.99", where a plain %g would give "2".
    std::snprintf(number, sizeof(number), "%.15g", static_cast<double>(score) / 1000000);
    std::string text = number;
    // A whole number of millions has no separator and stays as it is: 2000000 gives "2".
    const size_t separator = text.find_first_not_of("0123456789");
    if (separator != text.npos)
        text = text.substr(0, separator) + Engine::DecimalPoint() + text.substr(separator + 1, 2);
    return spriteIndex < 0 ? text + " KK" : GetSpriteWithIndex(spriteIndex) + " " + text + " kk";
}

std::string TextFormatter::GetSpriteWithIndex(int index)
{
    return "<sprite=" + std::to_string(index) + ">";
}

std::string TextFormatter::LowerCase(std::string text)
{
    uint8_t before = 0;
    for (char& letter : text) {
        const auto byte = static_cast<uint8_t>(letter);
        const bool isPlain = byte >= 'A' && byte <= 'Z';
        // In UTF-8 these capitals are 0xC3 and a second byte that lies 0x20 below its small
        // letter, as in ASCII. 0x97 is the multiplication sign, which has no small form.
        const bool isAccented = before == 0xC3 && byte >= 0x80 && byte <= 0x9E && byte != 0x97; // À to Þ
        if (isPlain || isAccented)
            letter = static_cast<char>(byte + 0x20);
        else if (before == 0xC5 && byte == 0x92) // Œ
            letter = static_cast<char>(byte + 1);
        before = byte;
    }
    return text;
}

std::string TextFormatter::FormatLevel(int level, int numLenght)
{
    std::string number = std::to_string(level);
    const auto length = static_cast<size_t>(numLenght);
    // 7 with a length of 3 becomes "007". A number that is too long is logged and kept whole.
    if (number.size() < length)
        number.insert(0, length - number.size(), '0');
    else if (number.size() > length)
        Engine::Log::Info("level string larger than format max value!");
    return "level" + number;
}

} // namespace Tovak
