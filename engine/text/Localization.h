#pragma once

#include "engine/scene/Event.h"

#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Engine {

struct Locale
{
    std::string code; // "en"
    std::string name; // "English", in its own language
    bool operator==(const Locale&) const = default;
};

using TextArgument = std::variant<int, float, std::string>;

// Every text that a player reads, by language. Files: texts/locales.json lists the languages in
// order; texts/en.json holds {"table": {"key": "Level {0}"}}. The first language fills the gaps
// of the others.
class Localization
{
public:
    static void Load(const std::string& folder); // raises with every fault found
    static const std::vector<Locale>& Locales();
    static const Locale& Selected();
    static bool Select(std::string_view code); // false, and no change, for an unknown one
    static Event<const Locale&>& Changed();

    static bool Has(std::string_view key); // "table/key"
    // {0}, {1:0.0}: arguments by place, numbers by pattern. An unknown key gives itself, and a log line.
    static std::string Text(std::string_view key, const std::vector<TextArgument>& arguments = {});
};

// A text by its key, "table/key". An empty key gives an empty text.
class LocalizedText
{
public:
    LocalizedText() = default;
    explicit LocalizedText(std::string key) : key_(std::move(key)) {}

    const std::string& Key() const { return key_; }
    bool IsEmpty() const { return key_.empty(); }
    std::string Get(const std::vector<TextArgument>& arguments = {}) const
    {
        return key_.empty() ? std::string() : Localization::Text(key_, arguments);
    }

    // Content writes it as its key.
    std::string& Spelling() { return key_; }
    std::string Fault() const
    {
        return IsEmpty() || Localization::Has(key_) ? "" : "the key of a text, \"table/key\"";
    }
    bool operator==(const LocalizedText&) const = default;

private:
    std::string key_;
};

} // namespace Engine
