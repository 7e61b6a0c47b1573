#pragma once

#include "engine/content/Asset.h"
#include "engine/visual/Solid.h"

#include <string>
#include <utility>
#include <vector>

namespace Engine {

// A body to put on a skeleton of scene objects: the forms of each part, by the part's path below
// the model ("Hips/Torso/Head"). Different heroes share one skeleton and its animations.
class Mesh : public Asset
{
public:
    std::vector<std::pair<std::string, std::vector<Form>>> parts;
    void Describe(Fields& fields) override;
};

} // namespace Engine
