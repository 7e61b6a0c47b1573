#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <string>

namespace Engine {
class Label;
}

namespace Tovak {

// The number of a mission, between its two rewards. A tap tells what it asks for.
class TumbraPassMissionButtonUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Init(int index, const std::string& displayIndex, std::function<void(int)> OnButtonClicked);
    void Select(bool selected) { selectedImage->SetActive(selected); }

private:
    Engine::Ref<Engine::Label> indexText;
    Engine::Ref<Engine::SceneObject> selectedImage;
};

} // namespace Tovak
