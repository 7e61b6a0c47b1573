#pragma once

#include "engine/content/Content.h"
#include "engine/content/SceneLoading.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/settings/Settings.h"
#include "engine/text/Localization.h"
#include "engine/ui/UiDriver.h"
#include "game/campaign/tutorial/TutorialService.h"
#include "game/core/ServiceProvider.h"
#include "game/flow/MasterGameManager.h"
#include "game/online/BackendConnection.h"
#include "game/platform/Services.h"
#include "tests/common/SourceFolder.h"

namespace Tovak::Test {

// The game as players start it, without a window. Its data is kept in the folder. Several may stand
// side by side; a World::Inside says which one is meant between their frames.
struct WholeGame
{
    explicit WholeGame(const std::string& folder, bool isNewcomer = false)
    {
        const Engine::World::Inside inside(world);
        TutorialService::StartsTaught = !isNewcomer;
        Engine::Files::SetDataFolder(folder);
        Engine::Settings::Reload();
        if (standing++ == 0) { // they share what is authored
            Engine::Localization::Load(SourceFolder() + "/content/texts");
            Engine::Content::Load(SourceFolder() + "/content");
        }
        Platform::Services::Install(Platform::DesktopServices(folder, true));
        BackendConnection::SetRepeatable(true);
        Engine::LoadScene("Entry");
        RunUntil([] { return ServiceProvider::FindService<IMasterManagerService>() != nullptr; });
    }
    ~WholeGame()
    {
        const Engine::World::Inside inside(world);
        Platform::Services::Install({});
        if (--standing == 0)
            Engine::Localization::Select("en"); // what later tests expect to read
    }

    template <class Condition> bool RunUntil(Condition condition, int frames = 3600)
    {
        const Engine::World::Inside inside(world);
        for (; !condition() && frames > 0; --frames)
            world.Frame();
        return condition();
    }
    void Pass(double seconds)
    {
        RunUntil([] { return false; }, static_cast<int>(seconds * 60));
    }
    bool RunUntilIn(GameStateType state)
    {
        return RunUntil([this, state] { return Manager().StateMachine().currentStateType == state; });
    }
    MasterGameManager& Manager() { return *MasterGameManager::Instance(); }

    // Someone who has answered the questions of the first start.
    static void Answer(const std::string& folder)
    {
        Engine::Files::SetDataFolder(folder);
        Engine::Settings::Reload();
        Engine::Settings::SetInt("has_selected_loca", 1);
        Engine::Settings::SetText("selected-locale-custom", "fr");
        Engine::Settings::SetInt("user_consent", 1);
        Engine::Settings::SetInt("user_age", 30);
        Engine::Settings::Flush();
    }

    static inline int standing = 0;
    Engine::World world;
    Engine::UiDriver finger{world};
};

} // namespace Tovak::Test
