/*
 * Turns described records into compact JSON text and back. For writing, the description drives a
 * JsonWriter, which appends to one string and keeps no state beside it. For reading, the text is
 * parsed without exceptions and the description drives a JsonReader in Record mode, where a single
 * reported fault makes the read fail. The writer's choices, such as numbers for enumerations and
 * names for assets, match what that reader accepts.
 */
#include "engine/content/Asset.h"
#include "engine/content/Json.h"
#include "engine/content/JsonReader.h"

#include <charconv>
#include <stdexcept>

namespace Engine {

namespace {

// Writes described fields as compact JSON.
class JsonWriter : public Fields
{
public:
    std::string text;

    bool IsReading() const override { return false; }

protected:
    bool BeginField(std::string_view key) override
    {
        Separate();
        Quote(key);
        text += ':';
        return true;
    }
    // Nothing closes a field; the comma comes from Separate when another one follows.
    void EndField() override {}
    bool BeginObject() override
    {
        text += '{';
        return true;
    }
    void EndObject() override { text += '}'; }
    bool BeginList(size_t&) override
    {
        text += '[';
        return true;
    }
    void BeginItem(size_t) override { Separate(); }
    void EndItem() override {}
    void EndList() override { text += ']'; }
    std::vector<std::string> Keys() override { return {}; }
    bool IsNull() override { return false; }
    void WriteNull() override { text += "null"; }

    void Bool(bool& value) override { text += value ? "true" : "false"; }
    void Integer(int64_t& value, int64_t, int64_t) override { text += std::to_string(value); }
    void Float(float& value) override { Number(value); }
    void Double(double& value) override { Number(value); }
    void Text(std::string& value) override { Quote(value); }
    void Enumeration(int64_t& value, const EnumName*, size_t) override { text += std::to_string(value); }
    void Numbers(float* values, size_t count) override
    {
        text += '[';
        for (size_t i = 0; i < count; ++i) {
            Separate();
            Number(values[i]);
        }
        text += ']';
    }
    void AssetByName(const std::shared_ptr<Asset>& current,
                     const std::function<bool(const std::shared_ptr<Asset>&)>&, std::string_view) override
    {
        if (current)
            Quote(current->Name());
        else
            WriteNull();
    }
    void ObjectByPath(std::function<bool(SceneObject*)>, std::string_view) override
    {
        throw std::logic_error("a record cannot hold scene objects");
    }
    void InlineAsset(std::shared_ptr<Asset>& value, const std::function<bool(const std::shared_ptr<Asset>&)>&,
                     std::string_view) override
    {
        if (!value)
            return WriteNull();
        // The braces are written by hand and Describe is called directly, so the fields join
        // "type" in one object, as JsonReader::InlineAsset reads them. An asset of a type Glow
        // could give {"type":"Glow","size":2.0}.
        text += "{\"type\":";
        Quote(AssetType::NameOf(*value));
        value->Describe(*this);
        text += '}';
    }
    void Complain(std::string_view, std::string_view) override {}

private:
    void Separate()
    {
        // The last character tells whether this is the first entry. A text that ends in a bracket
        // cannot confuse it, because its closing quote comes after. Something must have been
        // opened before, as the text may not be empty here.
        if (text.back() != '{' && text.back() != '[')
            text += ',';
    }
    void Quote(std::string_view value)
    {
        // Printable ASCII needs no escapes but for the quote and the backslash. Other text goes to
        // the library, which escapes control characters and replaces invalid UTF-8 instead of
        // throwing.
        const auto isPrintable = [](unsigned char c) { return c >= 0x20 && c < 0x7F; };
        if (!std::all_of(value.begin(), value.end(), isPrintable)) { // rare, and slow
            text += Json(value).dump(-1, ' ', false, Json::error_handler_t::replace);
            return;
        }
        text += '"';
        for (const char c : value) {
            if (c == '"' || c == '\\')
                text += '\\';
            text += c;
        }
        text += '"';
    }
    // The shortest text that reads back as the same number. JSON has no infinities.
    template <class T> void Number(T value)
    {
        if (!std::isfinite(value))
            return WriteNull();
        char digits[40];
        const auto end = std::to_chars(digits, digits + sizeof digits, value).ptr;
        const std::string_view written(digits, static_cast<size_t>(end - digits));
        text += written;
        // Keeps a whole value recognisable as a floating-point number: 3 becomes 3.0, while 0.5
        // and 1e+20 stay as they are.
        if (written.find_first_of(".e") == written.npos)
            text += ".0";
    }
};

} // namespace

std::string JsonRecord::WriteWith(const std::function<void(Fields&)>& describe)
{
    JsonWriter writer;
    describe(writer);
    // A member is not moved on return by itself; without the move the text would be copied.
    return std::move(writer.text);
}

bool JsonRecord::ReadWith(const std::string& text, const std::function<void(Fields&)>& describe)
{
    // Bad syntax gives a discarded value here instead of an exception.
    const Json value = Json::parse(text, nullptr, false);
    if (value.is_discarded())
        return false;
    std::vector<std::string> errors;
    JsonReader reader(value, "record", errors, JsonReader::Mode::Record);
    // Fields before a fault are already set when it is found, which is why JsonRecord::Read
    // describes a copy and hands it over on success.
    describe(reader);
    return errors.empty();
}

} // namespace Engine
