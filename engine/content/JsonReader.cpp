/*
 * Parses JSON files and fills described fields from the result, collecting faults as readable
 * lines instead of stopping at the first. Describing a value drives the reader: BeginField and
 * BeginItem push a level that points at the inner value, the typed methods read the level on top
 * through Now, and EndField and EndItem pop it again. The same levels spell out the place named in
 * a fault. They hold pointers into the parsed JSON, so that JSON must outlive the reader. Paths to
 * scene objects are put aside in links, for the caller to follow later.
 */
#include "engine/content/JsonReader.h"

#include "engine/content/Asset.h"
#include "engine/content/Content.h"

#include <fstream>
#include <set>
#include <sstream>

namespace Engine {

// Gives null when the file cannot be opened or parsed. A repeated name is reported, but the parsed
// value is still returned.
Json ParseFile(const std::string& path, std::vector<std::string>& errors)
{
    std::ifstream file(path);
    if (!file) {
        errors.push_back(path + ": cannot be read");
        return {};
    }
    // One set of names per open object, innermost last, so a name may recur in a nested object but
    // not twice in the same one.
    std::vector<std::set<std::string>> keys;
    const Json::parser_callback_t watch = [&](int, Json::parse_event_t event, Json& parsed) {
        if (event == Json::parse_event_t::object_start)
            keys.emplace_back();
        else if (event == Json::parse_event_t::object_end)
            keys.pop_back();
        else if (event == Json::parse_event_t::key && !keys.back().insert(parsed.get<std::string>()).second)
            errors.push_back(path + ": the name \"" + parsed.get<std::string>() + "\" is used twice");
        // True keeps the parsed value; the callback watches and drops nothing.
        return true;
    };
    try {
        return Json::parse(file, watch);
    } catch (const Json::exception& fault) {
        errors.push_back(path + ": " + fault.what());
        return {};
    }
}

std::string TextAt(const Json& object, const char* key)
{
    const auto found = object.find(key); // the end for anything but an object
    return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

JsonReader::JsonReader(const Json& value, std::string place, std::vector<std::string>& errors, Mode mode)
    : place_(std::move(place)), errors_(errors), mode_(mode)
{
    // The root level has no name, so a fault in the outermost value shows just the prefix.
    levels_.push_back({&value, "", {}, {}});
}

// Joins the names of the open levels: the prefix "record" with the levels ".items" and "[3]" gives
// "record: .items[3]".
std::string JsonReader::Place() const
{
    std::string place = place_ + ": ";
    for (const Level& level : levels_)
        place += level.name;
    return place;
}

void JsonReader::Mismatch(std::string_view expected)
{
    std::string found = Now().dump();
    // Longer values are cut to 57 bytes and three dots, 60 in total.
    if (found.size() > 60)
        found = found.substr(0, 57) + "...";
    errors_.push_back(Place() + " is " + found + ", expected " + std::string(expected));
}

// Reports on the current value when the key is empty, else on the field under the key.
void JsonReader::Complain(std::string_view key, std::string_view expected)
{
    const std::string name(key);
    if (key.empty())
        return Mismatch(expected);
    if (!Now().is_object() || !Now().contains(name)) {
        errors_.push_back(Place() + "." + name + " is missing, expected " + std::string(expected));
        return;
    }
    // Opened for a moment so that Place and Now in Mismatch refer to the field.
    levels_.push_back({&Now()[name], "." + name, {}, {}});
    Mismatch(expected);
    levels_.pop_back();
}

bool JsonReader::BeginField(std::string_view key)
{
    const std::string name(key);
    // Noted even when the field is absent, since EndObject lists these names as the expected ones.
    levels_.back().known.push_back(name);
    const auto found = Now().find(name);
    // A missing field is no fault. Null counts as missing in a record, while in content it goes on
    // to the typed method, which decides.
    if (found == Now().end() || (found->is_null() && mode_ == Mode::Record))
        return false;
    levels_.push_back({&*found, "." + name, {}, {}});
    return true;
}

void JsonReader::EndField()
{
    levels_.pop_back();
}

bool JsonReader::BeginObject()
{
    if (!Now().is_object()) {
        Mismatch("an object");
        return false;
    }
    levels_.back().known.clear();
    // Names given to Allow count for the next object opened; taking them out here keeps them from
    // applying to objects nested within it.
    levels_.back().allowed = std::exchange(allowed_, {});
    return true;
}

void JsonReader::EndObject()
{
    if (mode_ == Mode::Record)
        return;
    // Runs after the fields were described, when the known names are complete. With the fields
    // name and fuse, a key "fuze" is reported with "expected one of: name, fuse". Allowed names
    // pass without being listed.
    const Level& level = levels_.back();
    const auto isIn = [](const std::vector<std::string>& names, const std::string& name) {
        return std::find(names.begin(), names.end(), name) != names.end();
    };
    for (const auto& [key, value] : level.value->items())
        if (!isIn(level.known, key) && !isIn(level.allowed, key)) {
            std::string expected;
            for (const std::string& name : level.known)
                expected += (expected.empty() ? "" : ", ") + name;
            errors_.push_back(Place() + " has the unknown key \"" + key + "\", expected one of: " + expected);
        }
}

bool JsonReader::BeginList(size_t& size)
{
    if (!Now().is_array()) {
        Mismatch("a list");
        return false;
    }
    size = Now().size();
    return true;
}

void JsonReader::BeginItem(size_t index)
{
    // The index must lie below the size given by BeginList; it is not checked here.
    levels_.push_back({&Now()[index], "[" + std::to_string(index) + "]", {}, {}});
}

void JsonReader::EndItem()
{
    levels_.pop_back();
}

std::vector<std::string> JsonReader::Keys()
{
    std::vector<std::string> keys;
    for (const auto& [key, value] : Now().items())
        keys.push_back(key);
    return keys;
}

void JsonReader::Bool(bool& value)
{
    if (Now().is_boolean())
        value = Now().get<bool>();
    else
        Mismatch("true or false");
}

void JsonReader::Integer(int64_t& value, int64_t lowest, int64_t highest)
{
    // Numbers above INT64_MAX are stored unsigned and would wrap when read as int64_t:
    // 18446744073709551615 would become -1 and could pass as in range. They are ruled out before
    // the signed comparisons.
    const bool fits =
        Now().is_number_integer() &&
        (!Now().is_number_unsigned() || Now().get<uint64_t>() <= static_cast<uint64_t>(INT64_MAX)) &&
        Now().get<int64_t>() >= lowest && Now().get<int64_t>() <= highest;
    if (fits)
        value = Now().get<int64_t>();
    else
        Mismatch("a whole number from " + std::to_string(lowest) + " to " + std::to_string(highest));
}

void JsonReader::Float(float& value)
{
    if (Now().is_number())
        value = Now().get<float>();
    else
        Mismatch("a number");
}

void JsonReader::Double(double& value)
{
    if (Now().is_number())
        value = Now().get<double>();
    else
        Mismatch("a number");
}

void JsonReader::Text(std::string& value)
{
    if (Now().is_string())
        value = Now().get<std::string>();
    else
        Mismatch("a text");
}

void JsonReader::Enumeration(int64_t& value, const EnumName* names, size_t count)
{
    // Records carry the number, as JsonWriter writes it, so it is taken without a look at the
    // names.
    if (Now().is_number_integer() && mode_ == Mode::Record) {
        value = Now().get<int64_t>();
        return;
    }
    std::string expected = "one of:";
    for (size_t i = 0; i < count; ++i) {
        // Content may give either the name or its number.
        if (Now() == names[i].name || Now() == names[i].value) {
            value = names[i].value;
            return;
        }
        expected += (i ? ", " : " ") + std::string(names[i].name);
    }
    Mismatch(expected);
}

void JsonReader::Numbers(float* values, size_t count)
{
    const Json& list = Now();
    // Checked as a whole before the first write, so a bad list leaves the values as they were.
    const bool fits =
        list.is_array() && list.size() == count &&
        std::all_of(list.begin(), list.end(), [](const Json& number) { return number.is_number(); });
    if (!fits)
        return Mismatch("a list of " + std::to_string(count) + " numbers");
    for (size_t i = 0; i < count; ++i)
        values[i] = list[i].get<float>();
}

void JsonReader::AssetByName(const std::shared_ptr<Asset>&,
                             const std::function<bool(const std::shared_ptr<Asset>&)>& accept,
                             std::string_view expected)
{
    // Null is passed on as no asset and is not a fault.
    if (Now().is_null()) {
        accept(nullptr);
        return;
    }
    if (!Now().is_string())
        return Mismatch("the name of a " + std::string(expected));
    // An asset can exist and still be refused by accept; the message then says which kind was
    // found, or else that the name is unknown.
    const auto asset = Content::Find(Now().get<std::string>());
    if (!asset || !accept(asset))
        Mismatch("the name of a " + std::string(expected) +
                 (asset ? ", not of a " + AssetType::NameOf(*asset) : "; there is no asset of this name"));
}

void JsonReader::ObjectByPath(std::function<bool(SceneObject*)> accept, std::string_view expected)
{
    if (Now().is_null())
        return;
    if (!Now().is_string())
        return Mismatch("the path of an object with a " + std::string(expected));
    // The place is spelled out now, because the levels it is made from are popped by the time the
    // link is followed.
    links.push_back({Place(), Now().get<std::string>(), std::string(expected), std::move(accept)});
}

void JsonReader::InlineAsset(std::shared_ptr<Asset>& value,
                             const std::function<bool(const std::shared_ptr<Asset>&)>& accept,
                             std::string_view expected)
{
    if (Now().is_null()) {
        accept(nullptr);
        return;
    }
    const AssetType* known = AssetType::Find(TextAt(Now(), "type"));
    if (!known)
        return Mismatch("an object whose \"type\" names a kind of " + std::string(expected));
    value = known->make();
    if (!accept(value))
        return Mismatch("an object whose \"type\" names a kind of " + std::string(expected));
    // "type" was read above rather than through a field, so EndObject would otherwise report it as
    // unknown.
    Allow("type");
    if (BeginObject()) {
        value->Describe(*this);
        EndObject();
    }
    // Comes after the fields, so the asset sees them filled in. It runs even when some of them
    // were reported as faults.
    value->OnEnabled();
}

} // namespace Engine
