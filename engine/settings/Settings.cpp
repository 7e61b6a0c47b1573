#include "engine/settings/Settings.h"

#include "engine/files/Files.h"

#include <nlohmann/json.hpp>

#include <map>

namespace Engine::Settings {

namespace {

struct Stored
{
    nlohmann::json values = nlohmann::json::object();
    bool loaded = false;
    bool changed = false;
};

std::string Path()
{
    return Files::DataFolder() + "/settings.json";
}

Stored& Get()
{
    static std::map<std::string, Stored> byFolder; // several worlds may live side by side
    Stored& stored = byFolder[Files::DataFolder()];
    if (!std::exchange(stored.loaded, true))
        if (const auto text = Files::Read(Path())) {
            auto values = nlohmann::json::parse(*text, nullptr, false);
            if (values.is_object())
                stored.values = std::move(values);
            else
                Files::KeepAside(Path());
        }
    return stored;
}

const nlohmann::json* Find(std::string_view key)
{
    const auto& values = Get().values;
    const auto found = values.find(std::string(key));
    return found == values.end() ? nullptr : &*found;
}

template <class T> void Set(std::string_view key, const T& value)
{
    Stored& stored = Get();
    stored.values[std::string(key)] = value;
    stored.changed = true;
}

} // namespace

int GetInt(std::string_view key, int otherwise)
{
    const auto* value = Find(key);
    return value && value->is_number_integer() ? value->get<int>() : otherwise;
}

float GetFloat(std::string_view key, float otherwise)
{
    const auto* value = Find(key);
    return value && value->is_number() ? value->get<float>() : otherwise;
}

std::string GetText(std::string_view key, std::string_view otherwise)
{
    const auto* value = Find(key);
    return value && value->is_string() ? value->get<std::string>() : std::string(otherwise);
}

bool Has(std::string_view key)
{
    return Find(key) != nullptr;
}

void SetInt(std::string_view key, int value)
{
    Set(key, value);
}
void SetFloat(std::string_view key, float value)
{
    Set(key, value);
}
void SetText(std::string_view key, std::string_view value)
{
    Set(key, std::string(value));
}

void Remove(std::string_view key)
{
    Stored& stored = Get();
    stored.changed |= stored.values.erase(std::string(key)) > 0;
}

bool Flush()
{
    Stored& stored = Get();
    if (!stored.changed)
        return true;
    stored.changed =
        !Files::Write(Path(), stored.values.dump(1, ' ', false, nlohmann::json::error_handler_t::replace));
    return !stored.changed;
}

void Reload()
{
    Stored& stored = Get();
    stored = Stored();
}

} // namespace Engine::Settings
