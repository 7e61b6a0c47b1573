#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <memory>

namespace Engine {
class Image;
class Material;
struct Locale;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class LocaleFlagsDB;

// The flag that stands for one language. A tap speaks it at once.
class LocalizationElementUIController : public Engine::Component
{
public:
    // Takes the choice instead of the stored settings: the first start's panel has a button for that.
    std::function<void(const std::string& localeCode)> OnSelected;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

    const std::string& LocaleIdCode() const { return localeId; }

private:
    void SetAvailable(bool available);
    void OnLocaleChanged(const Engine::Locale& locale);
    void ShowSelected(bool selected);
    void OnClick();

    std::string localeId;
    Engine::Ref<Engine::Image> activeBorderImage, activeTickImage;
    std::shared_ptr<Engine::Material> unavailableMaterial;
    std::shared_ptr<LocaleFlagsDB> flagsDB;
    Engine::Ref<ButtonWithFeedbacks> button;
    Engine::Ref<Engine::Image> flagImage;
    bool isChecked = false;
};

} // namespace Tovak
