#pragma once

#include "engine/content/Fields.h"

#include <nlohmann/json.hpp>

#include <string>
#include <vector>

namespace Engine {

using Json = nlohmann::ordered_json;

// Reads JSON from a file, noticing names that are used twice. Faults are appended to `errors`.
Json ParseFile(const std::string& path, std::vector<std::string>& errors);

// The text under a key; empty when there is none, or anything else.
std::string TextAt(const Json& object, const char* key);

// Sets described fields from a JSON value and gathers everything that does not fit.
class JsonReader : public Fields
{
public:
    enum class Mode
    {
        Content, // every key must be known, references are resolved
        Record   // unknown keys are skipped
    };

    JsonReader(const Json& value, std::string place, std::vector<std::string>& errors, Mode mode);

    template <class T> void ReadInto(T& target) { Value(target); }
    // For objects whose keys are partly read elsewhere.
    void Allow(std::string key) { allowed_.push_back(std::move(key)); }

    // Object paths can only be followed once everything stands.
    struct Link
    {
        std::string place, path;
        std::string expected;
        std::function<bool(SceneObject*)> accept;
    };
    std::vector<Link> links;

    bool IsReading() const override { return true; }

protected:
    bool BeginField(std::string_view key) override;
    void EndField() override;
    bool BeginObject() override;
    void EndObject() override;
    bool BeginList(size_t& size) override;
    void BeginItem(size_t index) override;
    void EndItem() override;
    void EndList() override {}
    std::vector<std::string> Keys() override;
    bool IsNull() override { return Now().is_null(); }
    void WriteNull() override {}
    void Bool(bool& value) override;
    void Integer(int64_t& value, int64_t lowest, int64_t highest) override;
    void Float(float& value) override;
    void Double(double& value) override;
    void Text(std::string& value) override;
    void Enumeration(int64_t& value, const EnumName* names, size_t count) override;
    void Numbers(float* values, size_t count) override;
    void AssetByName(const std::shared_ptr<Asset>& current,
                     const std::function<bool(const std::shared_ptr<Asset>&)>& accept,
                     std::string_view expected) override;
    void ObjectByPath(std::function<bool(SceneObject*)> accept, std::string_view expected) override;
    void InlineAsset(std::shared_ptr<Asset>& value,
                     const std::function<bool(const std::shared_ptr<Asset>&)>& accept,
                     std::string_view expected) override;
    void Complain(std::string_view key, std::string_view expected) override;

private:
    struct Level
    {
        const Json* value;
        std::string name; // its part of the place: ".fuse" or "[3]"
        std::vector<std::string> known;
        std::vector<std::string> allowed;
    };
    const Json& Now() const { return *levels_.back().value; }
    void Mismatch(std::string_view expected);
    std::string Place() const;

    std::vector<Level> levels_;
    std::vector<std::string> allowed_;
    std::string place_;
    std::vector<std::string>& errors_;
    Mode mode_;
};

} // namespace Engine
