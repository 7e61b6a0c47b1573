#include "engine/content/Fields.h"
#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "game/platform/Services.h"

namespace Tovak {

namespace {

// Opens a web address with the button that it stands on.
class UrlButton : public Engine::Component
{
public:
    void Describe(Engine::Fields& f) override { f("url", url); }
    void OnStart() override { Find<Engine::Button>()->Clicked.Add(this, &UrlButton::Open); }

private:
    void Open() { Platform::Services::Get().device->OpenAddress(url); }

    std::string url;
};

const Engine::RegisterComponent<UrlButton> registration("UrlButton");

} // namespace

} // namespace Tovak
