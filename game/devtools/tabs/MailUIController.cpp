#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "game/devtools/tabs/IOptionsTabUIController.h"

using namespace Engine;

namespace Tovak {

namespace {

class MailUIController : public Component, public IOptionsTabUIController
{
public:
    void Describe(Fields& f) override { f("order", order)("mailUIParent", mailUIParent); }
    int Order() const override { return order; }
    void SetActive(bool value, bool /*isHub*/) override { mailUIParent->SetActive(value); }

private:
    int order = 0;
    Ref<SceneObject> mailUIParent;
};

const RegisterComponent<MailUIController> registration("MailUIController");

} // namespace

} // namespace Tovak
