#pragma once

#include "engine/content/EnumNames.h"
#include "engine/math/Math.h"

#include <array>
#include <cstdint>
#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace Engine {

class Asset;
class Component;
class Fields;
class SceneObject;
template <class T> class Ref;

// Anything with `void Describe(Fields& f) { f("fuse", fuse); f("explosion", explosion); }`.
template <class T>
concept Described = requires(T& value, Fields& fields)
{
    value.Describe(fields);
};

// A value that content writes as one text, with a way to say what is wrong with it.
template <class T>
concept Spelled = requires(T& value)
{
    {
        value.Spelling()
        } -> std::same_as<std::string&>;
    {
        value.Fault()
        } -> std::convertible_to<std::string>;
};

// The one description of a type's fields: it serves loading from content, save records and checks.
// Reading sets the fields that are given and leaves the others; unknown keys, wrong types and
// missing targets are reported with the file and the place in it. An enumeration is given by its
// value's name or number, a vector as a list, a rotation as three angles in degrees, an asset by
// its name, a scene object or component by its object's path ("Root/Arm"; "." is the own object,
// "Arm" a child of it, "/Root/Arm" starts at the scene's or template's top).
class Fields
{
public:
    virtual ~Fields() = default;

    template <class T> Fields& operator()(std::string_view key, T& value)
    {
        if (BeginField(key)) {
            Value(value);
            EndField();
        }
        return *this;
    }

    // Reports `expected` at the field's place unless the condition holds: for ranges and relations.
    void Check(bool holds, std::string_view key, std::string_view expected)
    {
        if (!holds)
            Complain(key, expected);
    }
    virtual bool IsReading() const = 0;

    template <class T> void Value(T& value);

protected:
    virtual bool BeginField(std::string_view key) = 0;
    virtual void EndField() = 0;
    virtual bool BeginObject() = 0;
    virtual void EndObject() = 0;
    // Takes the size when writing, gives it when reading. Items are visited in order.
    virtual bool BeginList(size_t& size) = 0;
    virtual void BeginItem(size_t index) = 0;
    virtual void EndItem() = 0;
    virtual void EndList() = 0;
    // The keys of an object used as a table.
    virtual std::vector<std::string> Keys() = 0;
    virtual bool IsNull() = 0; // reading: the value is null; writing: always false
    virtual void WriteNull() = 0;

    virtual void Bool(bool& value) = 0;
    virtual void Integer(int64_t& value, int64_t lowest, int64_t highest) = 0;
    virtual void Float(float& value) = 0;
    virtual void Double(double& value) = 0;
    virtual void Text(std::string& value) = 0;
    virtual void Enumeration(int64_t& value, const EnumName* names, size_t count) = 0;
    virtual void Numbers(float* values, size_t count) = 0; // a list of exactly so many

    // Calls `accept` with the named asset; it answers whether the class fits.
    virtual void AssetByName(const std::shared_ptr<Asset>& current,
                             const std::function<bool(const std::shared_ptr<Asset>&)>& accept,
                             std::string_view expected) = 0;
    // Calls `accept` once the whole scene or template stands.
    virtual void ObjectByPath(std::function<bool(SceneObject*)> accept, std::string_view expected) = 0;
    // An asset that stands in place, with its class under "type".
    virtual void InlineAsset(std::shared_ptr<Asset>& value,
                             const std::function<bool(const std::shared_ptr<Asset>&)>& accept,
                             std::string_view expected) = 0;
    virtual void Complain(std::string_view key, std::string_view expected) = 0;
};

// An asset written where it is used, not named: one entry of a list of different kinds.
template <class T> struct Inline
{
    std::shared_ptr<T> value;
    T* operator->() const { return value.get(); }
    T& operator*() const { return *value; }
    explicit operator bool() const { return value != nullptr; }
    T* Get() const { return value.get(); }
};

// The object itself or its component of this kind; stands in SceneObject.h.
template <class T> T* PartOf(SceneObject* object);

namespace Detail {

template <class T> struct IsVector : std::false_type
{
};
template <class T> struct IsVector<std::vector<T>> : std::true_type
{
};
template <class T> struct IsArray : std::false_type
{
};
template <class T, size_t N> struct IsArray<std::array<T, N>> : std::true_type
{
};
template <class T> struct IsOptional : std::false_type
{
};
template <class T> struct IsOptional<std::optional<T>> : std::true_type
{
};
template <class T> struct IsShared : std::false_type
{
};
template <class T> struct IsShared<std::shared_ptr<T>> : std::true_type
{
};
template <class T> struct IsInline : std::false_type
{
};
template <class T> struct IsInline<Inline<T>> : std::true_type
{
};
template <class T> struct IsRef : std::false_type
{
};
template <class T> struct IsRef<Ref<T>> : std::true_type
{
};
template <class T> struct IsTable : std::false_type
{
};
template <class T> // a list of pairs with text keys: a table that keeps its order
struct IsTable<std::vector<std::pair<std::string, T>>> : std::true_type
{
};

template <class T> consteval std::string_view NameOf()
{
    std::string_view name = __PRETTY_FUNCTION__;
    name = name.substr(name.find("T = ") + 4);
    name = name.substr(0, name.find_first_of(";]"));
    return name.substr(name.rfind(':') + 1);
}

} // namespace Detail

template <class T> void Fields::Value(T& value)
{
    if constexpr (std::is_same_v<T, bool>)
        Bool(value);
    else if constexpr (std::is_enum_v<T>) {
        auto number = static_cast<int64_t>(value);
        const auto& names = NamesOf<T>();
        Enumeration(number, names.data(), names.size());
        value = static_cast<T>(number);
    } else if constexpr (std::is_integral_v<T>) {
        static_assert(sizeof(T) < 8 || std::is_signed_v<T>,
                      "64-bit unsigned values do not fit the text form");
        int64_t number = value;
        Integer(number, std::numeric_limits<T>::min(), std::numeric_limits<T>::max());
        value = static_cast<T>(number);
    } else if constexpr (std::is_same_v<T, float>)
        Float(value);
    else if constexpr (std::is_same_v<T, double>)
        Double(value);
    else if constexpr (std::is_same_v<T, std::string>)
        Text(value);
    else if constexpr (Spelled<T>) {
        Text(value.Spelling());
        if (const std::string fault = value.Fault(); IsReading() && !fault.empty())
            Complain("", fault);
    } else if constexpr (std::is_same_v<T, Vec2> || std::is_same_v<T, Vec3> || std::is_same_v<T, Vec4>)
        Numbers(&value.x, sizeof(T) / sizeof(float));
    else if constexpr (std::is_same_v<T, Color>)
        Numbers(&value.r, 4);
    else if constexpr (std::is_same_v<T, Quat>) {
        Vec3 angles = ToEuler(value);
        Numbers(&angles.x, 3);
        value = FromEuler(angles);
    } else if constexpr (Detail::IsTable<T>::value) {
        if (!BeginObject())
            return;
        if (IsReading()) {
            value.clear();
            for (const std::string& key : Keys())
                (*this)(key, value.emplace_back(key, typename T::value_type::second_type{}).second);
        } else
            for (auto& [key, entry] : value)
                (*this)(key, entry);
        EndObject();
    } else if constexpr (Detail::IsVector<T>::value || Detail::IsArray<T>::value) {
        size_t size = value.size();
        if (!BeginList(size))
            return;
        if constexpr (Detail::IsVector<T>::value)
            value.resize(size);
        for (size_t i = 0; i < std::min(size, value.size()); ++i) {
            BeginItem(i);
            if constexpr (std::is_same_v<T, std::vector<bool>>) {
                bool item = value[i];
                Value(item);
                value[i] = item;
            } else
                Value(value[i]);
            EndItem();
        }
        if constexpr (Detail::IsArray<T>::value)
            Check(size == value.size(), "", "a list of " + std::to_string(value.size()));
        EndList();
    } else if constexpr (Detail::IsOptional<T>::value) {
        if (IsReading()) {
            if (IsNull())
                value.reset();
            else
                Value(value.emplace());
        } else if (value)
            Value(*value);
        else
            WriteNull();
    } else if constexpr (Detail::IsInline<T>::value) {
        using Kind = std::remove_reference_t<decltype(*value)>;
        std::shared_ptr<Asset> asset = value.value;
        InlineAsset(
            asset,
            [&value](const std::shared_ptr<Asset>& found) {
                value.value = std::dynamic_pointer_cast<Kind>(found);
                return value.value != nullptr;
            },
            Detail::NameOf<Kind>());
    } else if constexpr (Detail::IsShared<T>::value) {
        using Kind = typename T::element_type;
        AssetByName(
            value,
            [&value](const std::shared_ptr<Asset>& found) {
                value = std::dynamic_pointer_cast<Kind>(found);
                return value != nullptr;
            },
            Detail::NameOf<Kind>());
    } else if constexpr (Detail::IsRef<T>::value) {
        using Kind = std::remove_reference_t<decltype(*value)>;
        ObjectByPath(
            [&value](SceneObject* found) {
                value = PartOf<Kind>(found);
                return static_cast<bool>(value);
            },
            Detail::NameOf<Kind>());
    } else {
        static_assert(Described<T>, "give this type a Describe(Fields&)");
        if (BeginObject()) {
            value.Describe(*this);
            EndObject();
        }
    }
}

} // namespace Engine
