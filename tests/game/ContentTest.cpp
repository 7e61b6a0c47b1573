#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(GameContent, EveryTemplateAndSceneCanBeRead)
{
    const World world;
    Localization::Load(SOURCE_FOLDER "/content/texts");
    Content::Load(SOURCE_FOLDER "/content");
    CheckAllContent();
    Content::Unload();
}
