#include "game/ui/screens/map/MapPoint.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Sprite.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/core/IGameTransitions.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/buttons/ButtonKey.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<MapPoint> registration("MapPoint");

} // namespace

void MapPoint::Describe(Fields& f)
{
    f("completed", completed)("nextAvailable", nextAvailable)("locked", locked);
    f("cheatsParent", cheatsParent)("unlockButton", unlockButton)("image", image);
}

void MapPoint::OnStart()
{
    Find<ButtonWithFeedbacks>()->AddListenerBeforeFeedbacks(this, [this] { OnSelected(LevelIndex()); });
    const auto* game = ServiceProvider::FindService<IGameTransitions>();
    const bool cheats = game && game->CheatsOn();
    cheatsParent->SetActive(cheats);
    if (cheats)
        unlockButton->AddListenerBeforeFeedbacks(this, &MapPoint::CheatUnlock);
    else
        unlockButton->Object().Destroy();
}

void MapPoint::Init(std::function<void(int)> OnSelected, std::function<void()> OnCheatUnlock, int index)
{
    this->OnSelected = std::move(OnSelected);
    this->OnCheatUnlock = std::move(OnCheatUnlock);
    this->index = index;
}

const Rect& MapPoint::GetRect() const
{
    return *Find<Rect>();
}

int MapPoint::LevelIndex() const
{
    return index +
           static_cast<int>(currentDifficulty) * Service<IMapsManagerService>().LevelsCountPerDifficulty();
}

void MapPoint::UpdateStatus(Difficulty difficulty)
{
    currentDifficulty = difficulty;
    const int unlocked = Service<IMapsManagerService>().LastUnlockedLevelIndex();
    image->SetSprite(LevelIndex() < unlocked ? completed : LevelIndex() == unlocked ? nextAvailable : locked);
    Find<ButtonKey>()->SetEnabled(LevelIndex() == unlocked); // the main button of a map is what comes next
}

void MapPoint::CheatUnlock()
{
    Service<IMapsManagerService>().SetLastUnlockedMapIndex(LevelIndex());
    OnCheatUnlock();
    OnSelected(LevelIndex());
}

} // namespace Tovak
