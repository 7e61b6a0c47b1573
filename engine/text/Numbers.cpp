#include "engine/text/Numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Engine {

namespace {

// Rounds the plain decimal digits of a number, not its binary value: 0.35f to one place is 0.4.
std::string Rounded(std::string digits, size_t places)
{
    size_t point = digits.find('.');
    if (point == digits.npos) {
        point = digits.size();
        digits += '.';
    }
    const size_t end = point + 1 + places;
    if (digits.size() <= end) {
        digits.resize(end, '0');
        return digits;
    }
    const bool up = digits[end] >= '5';
    digits.resize(end);
    if (!up)
        return digits;
    for (size_t i = digits.size(); i-- > 0;) {
        if (digits[i] == '.')
            continue;
        if (digits[i] != '9') {
            ++digits[i];
            return digits;
        }
        digits[i] = '0';
    }
    return "1" + digits;
}

std::string Filled(const std::string& digits, std::string_view pattern)
{
    const size_t first = pattern.find_first_of("0#.");
    if (first == pattern.npos)
        return std::string(pattern);
    const size_t last = pattern.find_last_of("0#.");
    const std::string_view mask = pattern.substr(first, last - first + 1);
    const size_t maskPoint = std::min(mask.find('.'), mask.size());
    const std::string_view before = mask.substr(0, maskPoint);
    const std::string_view after = maskPoint < mask.size() ? mask.substr(maskPoint + 1) : "";

    const std::string rounded = Rounded(digits, after.size());
    const size_t point = rounded.find('.');
    std::string whole = rounded.substr(0, point);
    whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
    const auto always = static_cast<size_t>(std::count(before.begin(), before.end(), '0'));
    if (whole.size() < always)
        whole.insert(0, always - whole.size(), '0');

    std::string fraction = rounded.substr(point + 1);
    const size_t keep = after.find_last_of('0') == after.npos ? 0 : after.find_last_of('0') + 1;
    while (fraction.size() > keep && fraction.back() == '0')
        fraction.pop_back();
    return std::string(pattern.substr(0, first)) + whole + (fraction.empty() ? "" : "." + fraction) +
           std::string(pattern.substr(last + 1));
}

template <class T> std::string Format(T value, std::string_view pattern)
{
    if (!std::isfinite(value))
        return std::isnan(value) ? "NaN" : value < 0 ? "-∞" : "∞";
    const size_t firstEnd = pattern.find(';');
    const std::string_view positive = pattern.substr(0, firstEnd);
    const std::string_view rest = firstEnd == pattern.npos ? "" : pattern.substr(firstEnd + 1);
    const size_t secondEnd = rest.find(';');
    const std::string_view negative = rest.substr(0, secondEnd);
    const std::string_view zero = secondEnd == rest.npos ? "" : rest.substr(secondEnd + 1);

    char buffer[400];
    const auto end =
        std::to_chars(buffer, buffer + sizeof buffer, std::abs(value), std::chars_format::fixed).ptr;
    const std::string digits(buffer, end);
    const size_t point = positive.find('.');
    const std::string rounded = Rounded(digits, point == positive.npos ? 0 : positive.size() - point - 1);
    const bool isZero = rounded.find_first_of("123456789") == rounded.npos;
    if (isZero)
        return Filled("0", zero.empty() ? positive : zero);
    if (value < 0)
        return negative.empty() ? "-" + Filled(digits, positive) : Filled(digits, negative);
    return Filled(digits, positive);
}

} // namespace

std::string FormatNumber(double value, std::string_view pattern)
{
    return Format(value, pattern);
}
std::string FormatNumber(float value, std::string_view pattern)
{
    return Format(value, pattern);
}

std::string FormatNumber(float value)
{
    char buffer[64];
    return std::string(buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr);
}

} // namespace Engine
