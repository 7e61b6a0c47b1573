#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Asset;
class Scene;
class SceneObject;
class World;

// All that is wrong with a file of content, each line with its place and what was expected.
class ContentError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// Everything authored, below one folder:
//   assets/**.json     {"Pistol": {"type": "WeaponData", …}, …}
//   templates/**.json  one object tree, named after its file; a Template asset of that name
//   scenes/**.json     {"objects": [tree, …]}, named after its file
// Names are unique over all files. A tree:
//   {"name": "Arm", "active": true, "position": [x,y,z], "rotation": [degrees], "scale": [x,y,z],
//    "components": [{"type": "Shape", …}, …], "children": [tree, …]}
// or one made from a template, whose keys are laid over the template's: fields over the component
// of the same type, new components and children behind the old ones, and "changes" for what lies
// deeper: {"template": "Bandit", "changes": {"Hips/Torso": {"components": […]}}}.
// Paths in components start at the own object ("Arm", ".", "../Leg"), at the top of the template
// it stands in ("/Hips/Arm", "/") or, for a scene's objects, at the scene's roots ("/Root/Arm").
// "//Root/Arm" always starts at the scene's roots.
class Content
{
public:
    // Reads all assets; raises ContentError with every fault found. Replaces what was loaded.
    static void Load(const std::string& folder);
    static const std::string& Folder();
    static void Unload();

    static std::shared_ptr<Asset> Find(std::string_view name); // none when unknown
    template <class T>
    static std::shared_ptr<T> Get(std::string_view name) // raises when unknown or of another class
    {
        auto found = std::dynamic_pointer_cast<T>(Find(name));
        if (!found)
            RaiseMissing(name);
        return found;
    }
    template <class T> static std::vector<std::shared_ptr<T>> All() // in order of their names
    {
        std::vector<std::shared_ptr<T>> found;
        for (const auto& asset : AllAssets())
            if (auto match = std::dynamic_pointer_cast<T>(asset))
                found.push_back(std::move(match));
        return found;
    }
    static std::vector<std::shared_ptr<Asset>> AllAssets();

    static bool HasScene(std::string_view name);

private:
    [[noreturn]] static void RaiseMissing(std::string_view name);
};

// The template of this name, instantiated.
SceneObject& Instantiate(std::string_view templateName, SceneObject* parent = nullptr,
                         const std::function<void(SceneObject&)>& prepare = {});

// Reads and checks every template and scene without keeping them: for the tests of the content.
void CheckAllContent();

} // namespace Engine
