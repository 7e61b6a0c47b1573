/*
 * Fills one row of the kill feed and counts the time until it goes back to its pool. ShowKill
 * starts the row, OnUpdate ends it, and the same object may then serve a later kill.
 */
#include "game/ui/screens/hud/KillDisplayElement.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/screens/hud/WeaponSubTypeSprites.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<KillDisplayElement> registration("KillDisplayElement");
}

void KillDisplayElement::Describe(Fields& fields)
{
    fields("killerNameText", killerNameText)("targetNameText", targetNameText)("weaponImage", weaponImage);
    fields("allyColor", allyColor)("enemyColor", enemyColor)("weaponSprites", weaponSprites);
}

void KillDisplayElement::OnUpdate()
{
    timer += GetWorld().GetTime().Delta();
    if (timer > duration)
        ReleaseToPool(*this);
}

void KillDisplayElement::ShowKill(const std::string& killerName, bool isKillerAlly,
                                  const std::string& targetName, bool isTargetAlly,
                                  WeaponSubType weaponSubType, float duration)
{
    // A reused row still has the full time of its last kill. Without this reset it would leave
    // again on its first update.
    timer = 0;
    this->duration = duration;
    killerNameText->SetText(PlainText(killerName));
    // The colour tells the side of each name separately, so a kill within one team shows two names
    // in the same colour.
    killerNameText->SetColor((isKillerAlly ? allyColor : enemyColor).Get());
    targetNameText->SetText(PlainText(targetName));
    targetNameText->SetColor((isTargetAlly ? allyColor : enemyColor).Get());
    const std::shared_ptr<Sprite> sprite = weaponSprites->GetWeaponSprite(weaponSubType);
    weaponImage->SetSprite(sprite);
    // Without a sprite for this weapon the alpha is 0 and the picture disappears; otherwise white
    // leaves the sprite's own colours as they are.
    weaponImage->SetColor({1, 1, 1, sprite ? 1.0f : 0.0f});
}

} // namespace Tovak
