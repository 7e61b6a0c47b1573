#pragma once

#include "engine/math/Math.h"

#include <cmath>
#include <cstdint>
#include <cstring>
#include <optional>
#include <span>
#include <string>
#include <tuple>
#include <type_traits>
#include <vector>

namespace Engine {

template <class T>
constexpr bool IsVec = std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3> || std::is_same_v<T, Vec4>;
template <class T>
concept JudgesItself = requires(const T& value)
{
    value.IsSound();
};

// Whether a value that came from a stranger can be used. A structure that holds floats brings its own
// IsSound().
template <class T> bool IsSoundValue(const T& value)
{
    if constexpr (JudgesItself<T>)
        return value.IsSound();
    else if constexpr (std::is_floating_point_v<T>)
        return std::isfinite(value);
    else if constexpr (IsVec<T>) {
        for (int i = 0; i < value.length(); ++i)
            if (!std::isfinite(value[i]))
                return false;
        return true;
    } else
        return true;
}

// False for structures that may hold a float and can't tell whether they are sound.
template <class T>
constexpr bool CanBeChecked =
    std::is_floating_point_v<T> || IsVec<T> || JudgesItself<T> || std::has_unique_object_representations_v<T>;
template <> inline constexpr bool CanBeChecked<std::string> = true;
template <class T> constexpr bool CanBeChecked<std::vector<T>> = CanBeChecked<T>;

// The arguments of a remote call: plain data, texts and vectors of them.
class CallWriter
{
public:
    explicit CallWriter(std::vector<uint8_t>& bytes) : bytes_(bytes) {}

    template <class T> void Put(T value)
    {
        static_assert(std::is_trivially_copyable_v<T>, "a call's arguments are plain data, texts or vectors");
        __builtin_clear_padding(&value); // else this peer's memory would travel
        const auto* from = reinterpret_cast<const uint8_t*>(&value);
        bytes_.insert(bytes_.end(), from, from + sizeof value);
    }
    void Put(const std::string& text) { PutList(text); }
    template <class T> void Put(const std::vector<T>& values) { PutList(values); }
    template <class... Args> void PutAll(const Args&... args) { (Put(args), ...); }

private:
    template <class List> void PutList(const List& values)
    {
        Put(static_cast<uint16_t>(values.size()));
        for (const auto& value : values)
            Put(value);
    }

    std::vector<uint8_t>& bytes_;
};

class CallReader
{
public:
    explicit CallReader(std::span<const uint8_t> bytes) : bytes_(bytes) {}

    // False after anything that was missing or unsound; ask before using what was taken.
    bool IsSound() const { return sound_; }
    bool IsAtEnd() const { return bytes_.empty(); }
    std::span<const uint8_t> Rest() const { return bytes_; }

    template <class T> void Take(T& value)
    {
        static_assert(std::is_trivially_copyable_v<T>);
        if (bytes_.size() < sizeof value || (std::is_same_v<T, bool> && bytes_[0] > 1)) {
            sound_ = false;
            return;
        }
        std::memcpy(static_cast<void*>(&value), bytes_.data(), sizeof value);
        bytes_ = bytes_.subspan(sizeof value);
        sound_ = sound_ && IsSoundValue(value);
    }
    void Take(std::string& text) { TakeList(text); }
    template <class T> void Take(std::vector<T>& values) { TakeList(values); }
    template <class T> T Take()
    {
        T value{};
        Take(value);
        return value;
    }
    // These and no more; none when they are missing or unsound.
    template <class... Args> std::optional<std::tuple<Args...>> TakeAll()
    {
        std::tuple<Args...> taken;
        std::apply([this](Args&... args) { (Take(args), ...); }, taken);
        return IsSound() && IsAtEnd() ? std::optional(std::move(taken)) : std::nullopt;
    }

private:
    template <class List> void TakeList(List& values)
    {
        const auto count = Take<uint16_t>();
        for (uint16_t i = 0; i < count && sound_; ++i)
            values.push_back(Take<typename List::value_type>());
    }

    std::span<const uint8_t> bytes_;
    bool sound_ = true;
};

} // namespace Engine
