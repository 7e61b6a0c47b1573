/*
 * Takes the list of heroes from content and indexes it by guid in OnEnabled, raising if two share
 * one.
 */
#include "game/items/data/HeroesDB.h"

#include "engine/content/Fields.h"
#include "game/items/data/HeroData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<HeroesDB> registration("HeroesDB");

} // namespace

void HeroesDB::OnEnabled()
{
    Dictionary = IndexByGuid<HeroData>(AllHeroes);
}

void HeroesDB::Describe(Engine::Fields& f)
{
    f("AllHeroes", AllHeroes);
}

} // namespace Tovak
