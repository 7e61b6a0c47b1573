/*
 * Loads authored content from a folder into one shared Loaded record and answers lookups from it.
 * Load finds the files, makes every asset by name, reads the fields into them, and enables them
 * only if nothing was wrong; faults are gathered and raised together. Templates and scenes are
 * kept as paths, and their trees are built when a template is instantiated or all content is
 * checked.
 */
#include "engine/content/Content.h"

#include "engine/content/ContentFiles.h"
#include "engine/content/ContentPart.h"
#include "engine/content/Template.h"
#include "engine/content/TreeBuilder.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"

#include <filesystem>
#include <map>

namespace Engine {

namespace {

// RaiseMissing needs this name too, when a template is asked for as another class.
const RegisterAsset<Template> templates("Template");

struct Loaded
{
    std::string folder;
    std::map<std::string, std::shared_ptr<Asset>, std::less<>> assets;
    std::map<std::string, std::string, std::less<>> templates, scenes; // paths by name

    static Loaded& Get()
    {
        static Loaded loaded;
        return loaded;
    }
};

// The pointers lead into the file list and the parsed documents that Load holds, so a source must
// not outlive that call.
struct AssetSource
{
    const std::string* file;
    const Json* fields;
    std::shared_ptr<Asset> asset;
};

// All assets are made before any is read, so that they can name each other in any order.
void MakeAssets(const std::string& file, const Json& named, Loaded& loaded, std::vector<AssetSource>& sources,
                std::vector<std::string>& errors)
{
    if (named.is_null()) // not read; that was reported
        return;
    if (!named.is_object()) {
        errors.push_back(file + ": expected an object that names assets");
        return;
    }
    for (const auto& [name, fields] : named.items()) {
        const std::string typeName = TextAt(fields, "type");
        const AssetType* type = AssetType::Find(typeName);
        if (!type) {
            errors.push_back(file + ": " + name + " has the unknown type \"" + typeName + "\"");
            continue;
        }
        auto asset = type->make();
        asset->SetName(name);
        // An asset whose name is taken still goes into sources, so that faults in its fields are
        // reported in the same run.
        if (!loaded.assets.emplace(name, asset).second)
            errors.push_back(file + ": the name " + name + " is already taken by another asset");
        sources.push_back({&file, &fields, std::move(asset)});
    }
}

// Below the content's own folder; the first is that folder itself.
std::vector<std::string>& Parts()
{
    // Made on first use, because ContentPart objects may add to it during static initialisation.
    static std::vector<std::string> parts{""};
    return parts;
}

std::vector<std::string> FindFiles(const std::string& folder, const std::string& kind)
{
    std::vector<std::string> files;
    for (const std::string& part : Parts()) {
        const std::vector<std::string> found = Files::Find(folder + part + kind, ".json");
        files.insert(files.end(), found.begin(), found.end());
    }
    return files;
}

std::map<std::string, std::string, std::less<>> FilesByName(const std::vector<std::string>& paths,
                                                            std::vector<std::string>& errors)
{
    std::map<std::string, std::string, std::less<>> files;
    // The folder does not count: a/Bandit.json and b/Bandit.json are both Bandit. The first path
    // stays and the second is reported.
    for (const std::string& path : paths)
        if (const auto [entry, isNew] = files.emplace(std::filesystem::path(path).stem(), path); !isNew)
            errors.push_back(path + ": the name is already taken by " + entry->second);
    return files;
}

const std::string* Look(const std::map<std::string, std::string, std::less<>>& files, std::string_view name)
{
    const auto found = files.find(name);
    return found == files.end() ? nullptr : &found->second;
}

} // namespace

ContentPart::ContentPart(std::string folder)
{
    // "devtools" becomes "/devtools", so that FindFiles can put it between the content's folder
    // and "/assets".
    Parts().push_back("/" + std::move(folder));
}

std::string JoinLines(const std::vector<std::string>& lines)
{
    std::string joined;
    for (const std::string& line : lines)
        joined += (joined.empty() ? "" : "\n") + line;
    return joined;
}

const std::string* ContentFiles::Template(std::string_view name)
{
    return Look(Loaded::Get().templates, name);
}
const std::string* ContentFiles::Scene(std::string_view name)
{
    return Look(Loaded::Get().scenes, name);
}

void Content::Load(const std::string& folder)
{
    Unload();
    Loaded& loaded = Loaded::Get();
    loaded.folder = folder;
    std::vector<std::string> errors;
    loaded.templates = FilesByName(FindFiles(folder, "/templates"), errors);
    loaded.scenes = FilesByName(FindFiles(folder, "/scenes"), errors);
    // Templates enter the table before the asset files are read, so that assets can name them and
    // an asset with the same name is reported.
    for (const auto& [name, path] : loaded.templates) {
        auto made = std::make_shared<Template>();
        made->SetName(name);
        loaded.assets.emplace(name, std::move(made));
    }

    const std::vector<std::string> files = FindFiles(folder, "/assets");
    std::vector<Json> parsed;
    // Sources point into these documents; with the room reserved, none is moved while others are
    // added.
    parsed.reserve(files.size());
    std::vector<AssetSource> sources;
    for (const std::string& file : files)
        MakeAssets(file, parsed.emplace_back(ParseFile(file, errors)), loaded, sources, errors);
    for (const AssetSource& source : sources) {
        JsonReader reader(*source.fields, *source.file + ": " + source.asset->Name(), errors,
                          JsonReader::Mode::Content);
        reader.Allow("type");
        reader.ReadInto(*source.asset);
        for (const JsonReader::Link& link : reader.links)
            errors.push_back(link.place + ": an asset cannot name scene objects");
    }
    // OnEnabled may build on fields and on other assets, so it waits until all were read without a
    // fault. One that raises does not keep the others from being tried.
    if (errors.empty())
        for (const AssetSource& source : sources)
            try {
                source.asset->OnEnabled();
            } catch (const std::exception& fault) {
                errors.push_back(*source.file + ": " + source.asset->Name() + ": " + fault.what());
            }
    if (!errors.empty())
        throw ContentError(JoinLines(errors));
}

void Content::Unload()
{
    TreeBuilder::ForgetTemplates();
    Loaded::Get() = Loaded();
}

const std::string& Content::Folder()
{
    return Loaded::Get().folder;
}

// The pointer returned is not null for a known asset, yet has no share in it: its use count is 0.
// It is valid only until Unload or the next Load, and holding it does not keep the asset alive.
std::shared_ptr<Asset> Content::Find(std::string_view name)
{
    const auto& assets = Loaded::Get().assets;
    const auto found = assets.find(name);
    // The content owns its assets: references between them do not count, or cycles would never end.
    return found == assets.end() ? nullptr
                                 : std::shared_ptr<Asset>(std::shared_ptr<void>(), found->second.get());
}

std::vector<std::shared_ptr<Asset>> Content::AllAssets()
{
    std::vector<std::shared_ptr<Asset>> all;
    for (const auto& [name, asset] : Loaded::Get().assets)
        all.push_back(Find(name));
    return all;
}

bool Content::HasScene(std::string_view name)
{
    return ContentFiles::Scene(name) != nullptr;
}

// Tells an unknown name from a wrong class: asking for a template as another class gives "there is
// no asset Bandit of this kind, only a Template".
void Content::RaiseMissing(std::string_view name)
{
    const auto found = Find(name);
    throw ContentError("there is no asset " + std::string(name) +
                       (found ? " of this kind, only a " + AssetType::NameOf(*found) : ""));
}

SceneObject& Instantiate(std::string_view templateName, SceneObject* parent,
                         const std::function<void(SceneObject&)>& prepare)
{
    return Content::Get<Template>(templateName)->Instantiate(parent, prepare);
}

// Builds the whole tree first and then connects the references, since a path may lead to an object
// that is built later. On any error the new object is destroyed before the errors are raised, so
// no half-made tree stays in the scene. The prepare function sees a connected object and runs
// while the Building guard still stands.
SceneObject& Template::Instantiate(SceneObject* parent,
                                   const std::function<void(SceneObject&)>& prepare) const
{
    World& world = World::Get();
    const World::Building building(world);
    const std::string* path = ContentFiles::Template(Name());
    TreeBuilder builder(path ? *path : Name());
    const Json& tree = TreeBuilder::TemplateTree(Name());
    Scene& scene = parent ? parent->GetScene() : world.ActiveScene();
    builder.EnterTemplate();
    SceneObject& object = builder.Build(tree, scene, parent, "");
    builder.Connect(scene);
    if (!builder.Errors().empty()) {
        object.Destroy();
        builder.RaiseErrors();
    }
    if (prepare)
        prepare(object);
    return object;
}

SceneObject& Template::Instantiate(Vec3 position, Quat rotation, SceneObject* parent) const
{
    // Posed through prepare, so that the object has its place before the building ends.
    return Instantiate(parent, [&](SceneObject& object) { object.SetPose(position, rotation); });
}

void CheckAllContent()
{
    std::vector<std::string> errors;
    World& world = World::Get();
    // Gives each template or scene a scene of its own, which is unloaded even when a ContentError
    // was raised. The error is kept and the next one is tried, so that one run reports all.
    const auto check = [&](const std::string& name, const auto& build) {
        const World::Building building(world); // nothing comes to life
        Scene& scene = world.AddScene(name);
        try {
            build(scene);
        } catch (const ContentError& fault) {
            errors.push_back(fault.what());
        }
        world.UnloadScene(scene);
    };
    for (const auto& [name, path] : Loaded::Get().templates)
        check(name, [&](Scene& scene) {
            TreeBuilder builder(path);
            builder.EnterTemplate();
            builder.Build(TreeBuilder::TemplateTree(name), scene, nullptr, "");
            builder.Connect(scene);
            builder.RaiseErrors();
        });
    for (const auto& [name, path] : Loaded::Get().scenes)
        check(name, [&](Scene& scene) {
            TreeBuilder builder(path);
            // Faults in reading the file go into the builder's own list, and RaiseErrors reports
            // them with those of building and connecting.
            for (const Json& tree : ReadSceneTrees(path, builder.Errors()))
                builder.Build(tree, scene, nullptr, "");
            builder.Connect(scene);
            builder.RaiseErrors();
        });
    if (!errors.empty())
        throw ContentError(JoinLines(errors));
}

} // namespace Engine
