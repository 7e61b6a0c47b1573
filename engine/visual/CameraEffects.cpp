/*
 * Registers the three camera effects by name and hands the settings of CameraBlur and PostEffects
 * to Fields; OutlineEffect declares none, so it has no Describe here.
 */
#include "engine/visual/CameraEffects.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterComponent<CameraBlur> blurRegistration("CameraBlur");
const RegisterComponent<OutlineEffect> outlineRegistration("OutlineEffect");
const RegisterComponent<PostEffects> effectsRegistration("PostEffects");

void CameraBlur::Describe(Fields& f)
{
    f("strength", strength);
}

void PostEffects::Effect::Describe(Fields& f)
{
    f("exists", exists)("enabled", enabled)("strength", strength);
}

void PostEffects::Describe(Fields& f)
{
    f("vignette", vignette)("noise", noise)("oldFilm", oldFilm)("bleed", bleed);
}

} // namespace Engine
