/*
 * Holds what skills of different kinds have in common: the activation sound and the fields read
 * from content. Derived classes call both methods first and then add their own part.
 */
#include "game/items/skills/SkillData.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"

namespace Tovak {

void SkillData::ActivateSkill(int, Engine::SceneObject&, Engine::AudioSource* audioSource)
{
    if (!audioSource)
        return;
    // Cuts off whatever this source is still playing before its clip is exchanged.
    audioSource->Stop();
    audioSource->SetClip(activationAudioClip);
    audioSource->Play();
}

void SkillData::Describe(Engine::Fields& f)
{
    ItemData::Describe(f);
    f("SkillEffectType", SkillEffectType)("SkillType", SkillType)("Cooldown", Cooldown);
    f("SkillInfoIcon", SkillInfoIcon)("SkillButtonIcon", SkillButtonIcon);
    f("activationAudioClip", activationAudioClip);
}

} // namespace Tovak
