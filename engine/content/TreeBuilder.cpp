/*
 * Turns JSON trees into scene objects in two stages. Expanded works on JSON alone: it replaces a
 * tree that names a template by a copy of that template with the tree's own keys laid over it, and
 * TemplateTree keeps finished templates for reuse. Build then makes objects and components from
 * the expanded tree, gathering faults and the paths between objects as it goes. When the objects
 * stand, the caller runs Connect to follow those paths and then RaiseErrors, which throws the
 * gathered faults as one.
 */
#include "engine/content/TreeBuilder.h"

#include "engine/content/Content.h"
#include "engine/content/ContentFiles.h"
#include "engine/scene/World.h"

#include <map>

namespace Engine {

namespace {

// Marks the root of a template within a larger tree.
constexpr const char* TopMark = "template top";

// Finished templates by name. A map keeps its entries in place, so a reference from TemplateTree
// stays good while others are added, until ForgetTemplates clears them.
std::map<std::string, Json>& Trees()
{
    static std::map<std::string, Json> trees;
    return trees;
}

std::vector<std::string> beingRead; // templates, outermost first

// Walks down by name: "Body/Arm" takes the first child named Body and looks for Arm within it.
// Another child of the same name is not tried. The path "." means the tree itself.
Json* FindIn(Json& tree, std::string_view path)
{
    if (path == ".")
        return &tree;
    const size_t slash = path.find('/');
    const auto children = tree.find("children");
    if (children != tree.end() && children->is_array())
        for (Json& child : *children)
            if (TextAt(child, "name") == path.substr(0, slash))
                return slash == path.npos ? &child : FindIn(child, path.substr(slash + 1));
    return nullptr;
}

void Lay(const Json& over, Json& tree, const std::string& file, std::vector<std::string>& errors);

// The list under a key, made when there is none. What is there but no list stays, to be reported
// when the tree is built.
Json* ListFor(Json& tree, const char* key)
{
    Json& list = tree[key];
    if (list.is_null())
        list = Json::array();
    return list.is_array() ? &list : nullptr;
}

// Merges by type: a Light with range 5 and a colour, overlaid by a Light with range 9, ends with
// range 9 and its old colour. Values are replaced whole, not merged deeper. Where the template has
// two of a type, the last one is changed.
void LayComponents(const Json& over, Json& components)
{
    // Held back until the end, so that two new components of one type do not merge into each
    // other.
    Json added = Json::array(); // several may be of one type
    for (const Json& component : over) {
        Json* same = nullptr;
        for (Json& existing : components)
            if (existing.is_object() && component.is_object() &&
                TextAt(existing, "type") == TextAt(component, "type"))
                same = &existing;
        if (!same) {
            added.push_back(component);
            continue;
        }
        for (const auto& [key, value] : component.items())
            (*same)[key] = value;
    }
    components.insert(components.end(), added.begin(), added.end());
}

// Keys are laid in the order they are written, so "changes" can reach a child added by a
// "children" before it. Components merge, children are appended, changes recurse into the part
// they name, and other keys replace what the template had.
void Lay(const Json& over, Json& tree, const std::string& file, std::vector<std::string>& errors)
{
    for (const auto& [key, value] : over.items()) {
        if (key == "template")
            continue;
        if (key == "components" && value.is_array()) {
            if (Json* components = ListFor(tree, "components"))
                LayComponents(value, *components);
        } else if (key == "children" && value.is_array()) {
            if (Json* children = ListFor(tree, "children"))
                for (const Json& child : value)
                    children->push_back(Expanded(child, file, errors));
        } else if (key == "changes" && value.is_object()) {
            for (const auto& [path, change] : value.items()) {
                if (Json* part = FindIn(tree, path); part && change.is_object())
                    Lay(change, *part, file, errors);
                else
                    errors.push_back(
                        file + ": \"changes\" names " + path +
                        (part ? ", but not with an object" : ", which the template does not have"));
            }
        } else
            tree[key] = value;
    }
}

} // namespace

// Most faults are added to errors and the work goes on, but a template that is itself faulty or
// circular throws from TemplateTree.
Json Expanded(const Json& tree, const std::string& file, std::vector<std::string>& errors)
{
    if (!tree.is_object())
        return tree;
    const auto base = tree.find("template");
    if (base == tree.end()) {
        Json expanded = tree;
        if (const auto children = expanded.find("children");
            children != expanded.end() && children->is_array())
            for (Json& child : *children)
                child = Expanded(child, file, errors);
        return expanded;
    }
    // Checked here so that the message names the file that asks for the template; TemplateTree
    // would throw without knowing it.
    if (!base->is_string() || !ContentFiles::Template(base->get<std::string>())) {
        errors.push_back(file + ": .template is " + base->dump() + ", expected the name of a template");
        return Json::object();
    }
    // A copy, since the kept template must not take on the changes of one use. Its children are
    // expanded already; Lay expands those that the tree adds.
    Json expanded = TreeBuilder::TemplateTree(base->get<std::string>());
    expanded[TopMark] = true;
    Lay(tree, expanded, file, errors);
    return expanded;
}

const Json& TreeBuilder::TemplateTree(const std::string& name)
{
    const auto known = Trees().find(name);
    if (known != Trees().end())
        return known->second;
    const std::string* path = ContentFiles::Template(name);
    if (!path)
        throw ContentError("there is no template " + name);
    // A template still being read is not kept yet, so meeting its name again means a circle. If a
    // is made from b and b from a, the message ends in "a → b → a".
    if (std::find(beingRead.begin(), beingRead.end(), name) != beingRead.end()) {
        std::string cycle;
        for (const std::string& reading : beingRead)
            cycle += reading + " → ";
        throw ContentError(*path + ": the template is made from itself: " + cycle + name);
    }
    // Takes the name off again on the way out, also when an exception passes through. A name left
    // behind would make the next use look like a circle.
    struct Reading
    {
        explicit Reading(const std::string& name) { beingRead.push_back(name); }
        ~Reading() { beingRead.pop_back(); }
    } const reading(name);
    std::vector<std::string> errors;
    Json tree = Expanded(ParseFile(*path, errors), *path, errors);
    if (!tree.is_object() && errors.empty())
        errors.push_back(*path + ": expected an object");
    // Thrown before the tree is kept, so a template with faults is read anew at its next use.
    if (!errors.empty())
        throw ContentError(JoinLines(errors));
    if (!tree.contains("name"))
        tree["name"] = name;
    return Trees()[name] = std::move(tree);
}

void TreeBuilder::ForgetTemplates()
{
    Trees().clear();
}

SceneObject& TreeBuilder::Build(const Json& tree, Scene& scene, SceneObject* parent, const std::string& place)
{
    // The defaults stand for the keys a tree leaves out, and for those whose values do not fit.
    struct Placement
    {
        std::string name = "Object";
        bool active = true;
        Vec3 position{0}, scale{1};
        Quat rotation = NoRotation;
        void Describe(Fields& f)
        {
            f("name", name)("active", active)("position", position)("rotation", rotation)("scale", scale);
        }
    } placement;
    JsonReader reader(tree, file_ + ": " + place, errors_, JsonReader::Mode::Content);
    // These keys are not part of the placement, so the reader would report them as unknown.
    for (const char* key : {"components", "children", "template", TopMark})
        reader.Allow(key);
    reader.ReadInto(placement);

    SceneObject& object = parent ? parent->AddChild(placement.name, placement.active)
                                 : scene.AddObject(placement.name, placement.active);
    object.SetLocal(placement.position, placement.rotation, placement.scale);
    SceneObject* const outerTop = top_;
    // template_ counts for the first object built and is cleared there; templates further down are
    // found by their mark. Components added below remember top_ as the start of paths with a
    // leading slash, and the outer value is put back at the end.
    if (std::exchange(template_, false) || (tree.is_object() && tree.contains(TopMark)))
        top_ = &object;

    // The place grows like a path: "Room" for a root, then "Room/Door" for its child.
    const std::string here = place + (place.empty() ? "" : "/") + placement.name;
    for (const Json& described : ListIn(tree, "components", here))
        AddComponent(described, object, here);
    for (const Json& child : ListIn(tree, "children", here))
        Build(child, scene, &object, here);
    top_ = outerTop;
    return object;
}

const Json& TreeBuilder::ListIn(const Json& tree, const char* key, const std::string& place)
{
    // Static, because a reference to it is returned.
    static const Json none = Json::array();
    const auto list = tree.find(key);
    if (list == tree.end())
        return none;
    if (list->is_array())
        return *list;
    errors_.push_back(file_ + ": " + place + " ." + key + " is " + list->dump() + ", expected a list");
    return none;
}

void TreeBuilder::AddComponent(const Json& described, SceneObject& object, const std::string& place)
{
    const std::string typeName = TextAt(described, "type");
    const ComponentType* type = ComponentType::Find(typeName);
    if (!type || !type->make) {
        // Reported and skipped, so that faults further on are still found in the same run.
        errors_.push_back(file_ + ": " + place + " has the unknown component type \"" + typeName + "\"");
        return;
    }
    Component& component = object.AddComponent(*type);
    JsonReader fields(described, file_ + ": " + place + " " + typeName, errors_, JsonReader::Mode::Content);
    fields.Allow("type");
    fields.Allow("enabled");
    fields.ReadInto(component);
    // Applied after the fields, so the component is switched with its values in place.
    if (const auto enabled = described.find("enabled"); enabled != described.end()) {
        if (enabled->is_boolean())
            component.SetEnabled(enabled->get<bool>());
        else
            errors_.push_back(file_ + ": " + place + " " + typeName + ": .enabled is " + enabled->dump() +
                              ", expected true or false");
    }
    // Kept together with the object and the template root of this moment, since Follow starts from
    // one or the other.
    for (JsonReader::Link& link : fields.links)
        links_.push_back({std::move(link), &object, top_});
}

// The start of the path decides where to look: "//Lamp" in the scene, "/Lamp" in the enclosing
// template or, outside one, in the scene, "../Lamp" from the parent, and other paths from the
// object itself. Null means that nothing was found.
SceneObject* TreeBuilder::Follow(const Link& link, Scene& scene) const
{
    std::string_view path = link.link.path;
    SceneObject* from = link.from;
    if (path.starts_with("//"))
        return scene.FindObject(path.substr(2));
    if (path.starts_with("/")) {
        if (!link.top)
            return scene.FindObject(path.substr(1));
        // A lone "/" is the root of the template itself.
        return path.size() == 1 ? link.top : link.top->FindChild(path.substr(1));
    }
    // Drops "../", or a final "..", for each parent: "../../Lamp" becomes "../Lamp" and then
    // "Lamp". Climbing past a root leaves null, which ends the loop.
    while (from && path.starts_with("..")) {
        from = from->Parent();
        path.remove_prefix(path.size() > 2 ? 3 : 2);
    }
    return !from || path.empty() || path == "." ? from : from->FindChild(path);
}

// Must run after the last Build, as a path may lead to an object built later than the one that
// holds it.
void TreeBuilder::Connect(Scene& scene)
{
    for (const Link& link : links_) {
        SceneObject* found = Follow(link, scene);
        // An object can be found and still be refused by accept; the message then adds what it was
        // expected to have.
        if (!found || !link.link.accept(found))
            errors_.push_back(link.link.place + " is \"" + link.link.path +
                              "\", expected the path of an object" +
                              (found ? " with a " + link.link.expected : ""));
    }
    // A second call would otherwise hand the same objects over again.
    links_.clear();
}

// Does nothing without faults, so it can be called after each stage of a load. The faults stay in
// the list.
void TreeBuilder::RaiseErrors() const
{
    if (!errors_.empty())
        throw ContentError(JoinLines(errors_));
}

} // namespace Engine
