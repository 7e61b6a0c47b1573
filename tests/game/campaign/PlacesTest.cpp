#include "engine/content/Template.h"
#include "engine/navigation/Navigation.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/campaign/markers/DockObstacle.h"
#include "game/campaign/markers/IProp.h"
#include "game/campaign/markers/StartPoint.h"
#include "game/campaign/spawning/BaseSpawner.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/core/WholeGame.h"

#include <gtest/gtest.h>

using namespace Tovak;
using Engine::Vec3;

namespace {

// Every place that units are sent to or appear at.
std::vector<std::pair<std::string, Vec3>> PlacesOn(Engine::World& world)
{
    std::vector<std::pair<std::string, Vec3>> places;
    for (const IProp* prop : world.FindAll<IProp>())
        places.emplace_back("a marker", prop->GetWorldPosition());
    for (const BaseSpawner* spawner : world.FindAll<BaseSpawner>()) {
        const Engine::SceneObject& points = *spawner->Object().Parent()->FindChild("Points");
        for (size_t i = 0; i < points.ChildCount(); ++i)
            places.emplace_back("spawn point " + points.Child(i).Name(), points.Child(i).Position());
    }
    return places;
}

void ExpectEveryPlaceIsReached(Engine::World& world)
{
    const Vec3 start = world.Find<StartPoint>()->GetWorldPosition();
    for (const auto& [name, place] : PlacesOn(world)) {
        SCOPED_TRACE(name + " at " + std::to_string(place.x) + " " + std::to_string(place.z));
        Engine::NavHit hit;
        ASSERT_TRUE(Engine::Navigation::Sample(place, 1.5f, hit));
        Engine::NavPath path;
        Engine::Navigation::CalculatePath(start, hit.position, Engine::Navigation::AllAreas, path);
        EXPECT_EQ(path.status, Engine::NavPath::Status::Complete);
    }
}

// The layouts of a place are named after it: "FarmMaze"; its arena "FarmArena".
std::vector<std::string> PiecesFor(const std::string& place, bool isArena)
{
    std::vector<std::string> pieces;
    for (const auto& piece : Engine::Content::All<Engine::Template>())
        if (piece->Name().starts_with(place) && piece->Name().ends_with("Arena") == isArena)
            pieces.push_back(piece->Name());
    if (pieces.empty())
        pieces.emplace_back(); // its ground is all there is
    return pieces;
}

} // namespace

TEST(Places, UnitsReachEveryMarkerInEveryLayout)
{
    const TempFolder folder;
    Tovak::Test::WholeGame game(folder.Path());
    for (const auto& map : Engine::Content::All<MapInfo>()) {
        if (map->isMenu)
            continue;
        Engine::Scene& scene = Engine::LoadSceneAdditive(map->sceneName);
        std::vector<MapRoot*> parts;
        for (const Engine::SceneObject* root : scene.Roots())
            if (auto* part = root->Find<MapRoot>()) {
                part->MapInnerRoot()->SetActive(false);
                parts.push_back(part);
            }
        for (MapRoot* part : parts) {
            part->MapInnerRoot()->SetActive(true);
            for (const std::string& piece : PiecesFor(map->sceneName, part->Index() == 3)) {
                SCOPED_TRACE(map->sceneName + " " + piece);
                Engine::SceneObject* placed =
                    piece.empty() ? nullptr : &Engine::Instantiate(piece, part->MapInnerRoot());
                for (DockObstacle* gate : game.world.FindAll<DockObstacle>())
                    gate->Enable(false);
                game.Pass(0.1);
                ExpectEveryPlaceIsReached(game.world);
                if (SubMapInfo* arena = part->SubMapInfo()) { // a boss runs up to its bounds, and has a body
                    const Vec3 wall = arena->GetTransform().Position() + Engine::Right * arena->MapRange();
                    EXPECT_FALSE(arena->IsPointWithinMapBoundsRectangle(wall - Engine::Right));
                }
                if (placed)
                    placed->Destroy();
            }
            part->MapInnerRoot()->SetActive(false);
        }
        game.world.UnloadScene(scene);
    }
}
