#include "engine/text/Localization.h"

#include "engine/content/Content.h"
#include "engine/content/JsonReader.h"
#include "engine/log/Log.h"
#include "engine/text/LocalizedNumber.h"
#include "engine/text/Numbers.h"

#include <charconv>
#include <filesystem>
#include <map>

namespace Engine {

namespace {

using Table = std::map<std::string, std::string, std::less<>>;

struct State
{
    std::vector<Locale> locales;
    std::vector<Table> texts; // beside locales
    size_t selected = 0;
    Event<const Locale&> changed;
};

State& Get()
{
    static State state;
    return state;
}

const std::string* Look(std::string_view key)
{
    const State& state = Get();
    if (state.texts.empty())
        return nullptr;
    for (const size_t language : {state.selected, size_t{0}}) {
        const auto found = state.texts[language].find(key);
        if (found != state.texts[language].end())
            return &found->second;
    }
    return nullptr;
}

// "en.json", or all files of the folder "en".
std::vector<std::string> FilesOf(const std::string& language)
{
    if (!std::filesystem::is_directory(language))
        return {language + ".json"};
    std::vector<std::string> files;
    for (const auto& entry : std::filesystem::directory_iterator(language))
        if (entry.path().extension() == ".json")
            files.push_back(entry.path().string());
    std::sort(files.begin(), files.end());
    return files;
}

std::string Shown(const TextArgument& argument, std::string_view pattern)
{
    if (const int* number = std::get_if<int>(&argument))
        return pattern.empty() ? std::to_string(*number)
                               : FormatNumber(static_cast<double>(*number), pattern);
    if (const float* number = std::get_if<float>(&argument))
        return LocalizedNumber(*number, pattern);
    return std::get<std::string>(argument);
}

} // namespace

void Localization::Load(const std::string& folder)
{
    std::vector<std::string> errors;
    std::vector<Locale> locales;
    std::vector<Table> texts;
    const Json languages = ParseFile(folder + "/locales.json", errors);
    for (const auto& [code, name] : languages.items()) {
        if (!name.is_string()) {
            errors.push_back(folder + "/locales.json: expected the name of the language " + code);
            continue;
        }
        locales.push_back({code, name.get<std::string>()});
        Table& table = texts.emplace_back();
        for (const std::string& path : FilesOf(folder + "/" + code)) {
            const Json tables = ParseFile(path, errors);
            for (const auto& [tableName, entries] : tables.items())
                for (const auto& [key, text] : entries.items()) {
                    if (text.is_string())
                        table[tableName + "/" + key] = text.get<std::string>();
                    else
                        errors.push_back(path + ": ." + tableName + "." + key + ": expected a text");
                }
        }
    }
    if (locales.empty())
        errors.push_back(folder + "/locales.json: expected at least one language");
    if (!errors.empty()) {
        std::string all;
        for (const std::string& error : errors)
            all += (all.empty() ? "" : "\n") + error;
        throw ContentError(all);
    }
    State& state = Get();
    const std::string code = state.locales.empty() ? "" : state.locales[state.selected].code;
    state.locales = std::move(locales);
    state.texts = std::move(texts);
    state.selected = 0;
    Select(code);
}

const std::vector<Locale>& Localization::Locales()
{
    return Get().locales;
}

const Locale& Localization::Selected()
{
    static const Locale none;
    const State& state = Get();
    return state.locales.empty() ? none : state.locales[state.selected];
}

bool Localization::Select(std::string_view code)
{
    State& state = Get();
    for (size_t i = 0; i < state.locales.size(); ++i)
        if (state.locales[i].code == code) {
            if (state.selected != i) {
                state.selected = i;
                state.changed(state.locales[i]);
            }
            return true;
        }
    return false;
}

Event<const Locale&>& Localization::Changed()
{
    return Get().changed;
}

bool Localization::Has(std::string_view key)
{
    return Look(key) != nullptr;
}

std::string Localization::Text(std::string_view key, const std::vector<TextArgument>& arguments)
{
    const std::string* text = Look(key);
    if (!text) {
        Log::Error("there is no text for " + std::string(key));
        return std::string(key);
    }
    std::string shown;
    for (size_t i = 0; i < text->size(); ++i) {
        const size_t end = (*text)[i] == '{' ? text->find('}', i) : text->npos;
        size_t number = 0;
        const char* first = text->data() + i + 1;
        const char* last = end == text->npos ? first : text->data() + end;
        const auto [after, error] = std::from_chars(first, last, number);
        if (end == text->npos || error != std::errc() || number >= arguments.size()) {
            shown += (*text)[i];
            continue;
        }
        shown +=
            Shown(arguments[number], after < last ? std::string_view(after + 1, last) : std::string_view());
        i = end;
    }
    return shown;
}

} // namespace Engine
