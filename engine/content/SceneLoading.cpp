/*
 * Loads scenes in steps: read the file into expanded trees, build objects from them in portions,
 * then connect and switch them on. SceneBuilding holds the state of one load and moves on with
 * each call of Step. LoadSceneAdditive calls Step in a loop until the load is done, while
 * BeginLoadingScene hands the load to SceneLoader, which takes one step a frame. A step that
 * throws leads to Abandon, which unloads what was built; the error is then thrown on or, in the
 * frame loop, logged.
 */
#include "engine/content/SceneLoading.h"

#include "engine/content/Content.h"
#include "engine/content/ContentFiles.h"
#include "engine/content/TreeBuilder.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"

#include <map>

namespace Engine {

// No other key may stand beside "objects", hence the size of one. A file that failed to parse is
// null and gets this message too, after the parser's own.
std::vector<Json> ReadSceneTrees(const std::string& path, std::vector<std::string>& errors)
{
    const Json file = ParseFile(path, errors);
    std::vector<Json> trees;
    if (!file.is_object() || !file.contains("objects") || !file["objects"].is_array() || file.size() != 1)
        errors.push_back(path + ": expected {\"objects\": [...]}");
    else
        for (const Json& tree : file["objects"])
            trees.push_back(Expanded(tree, path, errors));
    return trees;
}

namespace {

// Filled by ReadSceneAhead. SceneBuilding::Read takes the entry out, so one reading serves one
// load.
std::map<std::string, std::vector<Json>> readAhead; // by the scene's name

// Objects built in one frame, about: enough to finish most maps in one, few enough not to be felt.
constexpr size_t ObjectsPerFrame = 400;

class SceneBuilding : public SceneLoad
{
public:
    explicit SceneBuilding(std::string name) : name_(std::move(name)) {}

    bool IsDone() const override { return done_; }
    Scene* Loaded() const override { return done_ ? scene_.Get() : nullptr; }
    float Progress() const override
    {
        // Building fills the first nine tenths: 200 of 400 trees give 0.45. The rest comes with
        // SwitchOn.
        return done_            ? 1
               : trees_.empty() ? 0
                                : 0.9f * static_cast<float>(next_) / static_cast<float>(trees_.size());
    }

    // For 1000 trees of one object each, the first step reads, three more build 400, 400 and 200,
    // and the fifth switches on.
    void Step()
    {
        if (!builder_)
            Read();
        else if (next_ < trees_.size())
            BuildSome();
        else
            SwitchOn();
    }

    void Abandon()
    {
        done_ = true;
        // There is no scene yet when Read failed before adding it.
        if (Scene* scene = scene_.Get())
            World::Get().UnloadScene(*scene);
    }

private:
    void Read()
    {
        const std::string* path = ContentFiles::Scene(name_);
        if (!path)
            throw ContentError("there is no scene " + name_);
        builder_ = std::make_unique<TreeBuilder>(*path);
        if (auto ahead = readAhead.extract(name_))
            trees_ = std::move(ahead.mapped());
        else
            trees_ = ReadSceneTrees(*path, builder_->Errors());
        // Comes before AddScene, so a file with faults leaves no scene behind.
        builder_->RaiseErrors();
        scene_ = &World::Get().AddScene(name_);
    }

    void BuildSome()
    {
        Scene& scene = *scene_;
        const size_t enough = scene.CountObjects() + ObjectsPerFrame;
        // The count is checked between trees, so a large tree is finished within the step and may
        // go past the mark.
        for (; next_ < trees_.size() && scene.CountObjects() < enough; ++next_) {
            // Asleep until all stand.
            Json tree = std::move(trees_[next_]); // read once
            // Remembers the roots that are to be active. Each tree adds one root, so the index
            // fits roots_ as well.
            if (!tree.is_object() || !tree.contains("active") || tree["active"] == true)
                awake_.push_back(next_);
            if (tree.is_object())
                tree["active"] = false;
            roots_.push_back(&builder_->Build(tree, scene, nullptr, ""));
        }
    }

    void SwitchOn()
    {
        // Paths may lead into other trees, so they are followed after the last is built and before
        // the first root wakes. Faults gathered while building surface here together.
        builder_->Connect(*scene_);
        builder_->RaiseErrors();
        {
            const World::Building building(World::Get());
            // A root may have been destroyed in the frames since it was built, so the reference is
            // checked.
            for (const size_t index : awake_)
                if (SceneObject* root = roots_[index].Get())
                    root->SetActive(true);
        }
        // Set first, so that Loaded already gives the scene while SceneLoaded runs.
        done_ = true;
        World::Get().SceneLoaded(*scene_);
    }

    std::string name_;
    std::unique_ptr<TreeBuilder> builder_;
    std::vector<Json> trees_;
    Ref<Scene> scene_;
    std::vector<Ref<SceneObject>> roots_;
    std::vector<size_t> awake_;
    size_t next_ = 0;
    bool done_ = false;
};

// Takes every load one step further each frame.
class SceneLoader : public System
{
public:
    std::vector<std::shared_ptr<SceneBuilding>> loads;

    void BeginFrame() override
    {
        // A step can run code that begins another load and so grows the list; the copy keeps this
        // loop valid. Such a load takes its first step in the next frame.
        const auto current = loads;
        for (const auto& load : current)
            try {
                load->Step();
            } catch (...) {
                Log::Failure("loading a scene", std::current_exception());
                load->Abandon();
            }
        std::erase_if(loads, [](const auto& load) { return load->IsDone(); });
    }
};

} // namespace

void ReadSceneAhead(const std::string& name)
{
    const std::string* path = ContentFiles::Scene(name);
    std::vector<std::string> errors;
    if (!path)
        return;
    std::vector<Json> trees = ReadSceneTrees(*path, errors);
    // Trees with faults are dropped here; the load itself reads the file again and reports them.
    if (errors.empty())
        readAhead[name] = std::move(trees);
}

Scene& LoadSceneAdditive(const std::string& name)
{
    SceneBuilding load(name);
    try {
        while (!load.IsDone())
            load.Step();
    } catch (...) {
        load.Abandon();
        throw;
    }
    return *load.Loaded();
}

Scene& LoadScene(const std::string& name)
{
    World& world = World::Get();
    for (Scene* scene : world.Scenes())
        world.UnloadScene(*scene);
    // The old scenes are unloaded by now, so a load that throws does not bring them back.
    Scene& scene = LoadSceneAdditive(name);
    world.SetActiveScene(scene);
    return scene;
}

std::shared_ptr<SceneLoad> BeginLoadingScene(const std::string& name)
{
    auto load = std::make_shared<SceneBuilding>(name);
    // Shared with the loader, so the load goes on even if the caller drops its handle.
    World::Get().System<SceneLoader>().loads.push_back(load);
    return load;
}

} // namespace Engine
