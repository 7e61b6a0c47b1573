#pragma once

#include "tests/common/SourceFolder.h"
#include "tests/engine/TempFolder.h"

#include <iterator>

namespace Tovak::Test {

// The game's content with panels for the ceremony, which are the others with another component.
struct SpareContent : TempFolder
{
    SpareContent()
    {
        std::filesystem::copy(SourceFolder() + "/content", Path(), std::filesystem::copy_options::recursive);
        for (const std::string kind : {"Weapon", "Equipable", "Skill", "Skin"}) {
            std::ifstream file(Path() + "/templates/ui/" + kind + "Info.json");
            std::string text{std::istreambuf_iterator<char>(file), {}};
            text.replace(text.find(kind + "InfoUI"), kind.size(), "Ceremony" + kind);
            text.replace(text.find(kind + "Info"), kind.size(), "Ceremony" + kind);
            Write("templates/ui/Ceremony" + kind + "Info.json", text);
        }
    }
};

} // namespace Tovak::Test
