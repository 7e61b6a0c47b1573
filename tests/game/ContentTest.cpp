#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "tests/common/SourceFolder.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(GameContent, EveryTemplateAndSceneCanBeRead)
{
    const World world;
    Localization::Load(SourceFolder() + "/content/texts");
    Content::Load(SourceFolder() + "/content");
    CheckAllContent();
    Content::Unload();
}
