#include "apps/tovak/Options.h"
#include "engine/content/Content.h"
#include "engine/content/SceneLoading.h"
#include "engine/driver/Driver.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/settings/Settings.h"
#include "engine/text/Localization.h"

#include <fstream>
#include <iostream>

using namespace Engine;

namespace {

int PlayHeadless(const Options& options)
{
    Driver driver;
    if (options.script.empty())
        return driver.Run(std::cin, std::cout, false) ? 0 : 1;
    std::ifstream script(options.script);
    if (!script)
        throw std::runtime_error(options.script + " cannot be read");
    return driver.Run(script, std::cout, true) ? 0 : 1;
}

} // namespace

int main(int count, char** arguments)
{
    try {
        const Options options = Options::Read(count, arguments);
        if (!options.dataFolder.empty())
            Files::SetDataFolder(options.dataFolder);
        Localization::Load(options.contentFolder + "/texts");
        Content::Load(options.contentFolder);

        World world;
        world.GetRandom().Seed(options.seed);
        LoadScene(options.scene);
        const int result = PlayHeadless(options);
        Settings::Flush();
        return result;
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << std::endl;
        return 2;
    }
}
