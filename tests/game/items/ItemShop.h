#pragma once

#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/ResourcesService.h"
#include "game/items/IItemsService.h"
#include "game/liveops/StatsService.h"
#include "tests/game/core/FakeSaveService.h"
#include "tests/game/core/FakeTutorialService.h"

namespace Tovak::Test {

// The game's own items, with a wallet and the statistics.
struct ItemShop
{
    ItemShop()
    {
        Engine::Localization::Load(SOURCE_FOLDER "/content/texts");
        Engine::Content::Load(SOURCE_FOLDER "/content");
        items = Engine::Instantiate("ItemServices").Find<IItemsService>();
        ServiceProvider::AddOrReplaceService(items);
        ServiceProvider::AddOrReplaceService<ISaveService>(std::make_shared<FakeSaveService>());
        ServiceProvider::AddOrReplaceService<ITutorialService>(std::make_shared<FakeTutorialService>());
        stats = std::make_shared<StatsService>();
        ServiceProvider::AddOrReplaceService<IStatsService>(stats);
        wallet = std::make_shared<ResourcesService>();
        ServiceProvider::AddOrReplaceService<IResourcesService>(wallet);
    }

    Engine::World world;
    IItemsService* items;
    std::shared_ptr<StatsService> stats;
    std::shared_ptr<ResourcesService> wallet;
};

} // namespace Tovak::Test
