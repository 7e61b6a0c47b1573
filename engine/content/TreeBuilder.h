#pragma once

#include "engine/content/JsonReader.h"

namespace Engine {

class Scene;
class SceneObject;

// Makes scene objects from their trees in content.
class TreeBuilder
{
public:
    // The tree of a template, with the templates that it is made from laid under it. Read once.
    static const Json& TemplateTree(const std::string& name);
    static void ForgetTemplates();

    explicit TreeBuilder(std::string file) : file_(std::move(file)) {}

    // The next tree is a template's own: paths from the top start at its root.
    void EnterTemplate() { template_ = true; }
    // Under a parent or, without one, at the scene's top.
    SceneObject& Build(const Json& tree, Scene& scene, SceneObject* parent, const std::string& place);
    // Follows the paths between objects; call it when everything stands.
    void Connect(Scene& scene);
    std::vector<std::string>& Errors() { return errors_; }
    void RaiseErrors() const;

private:
    struct Link
    {
        JsonReader::Link link;
        SceneObject* from;
        SceneObject* top; // of the template it stands in; none in a scene's own objects
    };
    void AddComponent(const Json& described, SceneObject& object, const std::string& place);
    const Json& ListIn(const Json& tree, const char* key, const std::string& place);
    SceneObject* Follow(const Link& link, Scene& scene) const;

    std::string file_;
    std::vector<std::string> errors_;
    std::vector<Link> links_;
    SceneObject* top_ = nullptr;
    bool template_ = false;
};

// Lays a tree over the template that it names, if any.
Json Expanded(const Json& tree, const std::string& file, std::vector<std::string>& errors);

// The trees of a scene's file, likewise.
std::vector<Json> ReadSceneTrees(const std::string& path, std::vector<std::string>& errors);

} // namespace Engine
