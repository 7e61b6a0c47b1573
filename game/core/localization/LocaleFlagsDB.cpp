/*
 * Looks up a language's flag sprite in an authored list and describes that list and its pairs to
 * the field system.
 */
#include "game/core/localization/LocaleFlagsDB.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<LocaleFlagsDB> registration("LocaleFlagsDB");
}

std::shared_ptr<Engine::Sprite> LocaleFlagsDB::GetFlag(const std::string& localeIdentifier) const
{
    // The match is exact and the first one wins: `en` does not find `EN`.
    for (const LocaleFlagPair& pair : flagPairs)
        if (pair.LocaleId == localeIdentifier)
            return pair.FlagSprite;
    return nullptr;
}

void LocaleFlagsDB::LocaleFlagPair::Describe(Engine::Fields& f)
{
    f("FlagSprite", FlagSprite)("LocaleId", LocaleId);
}

void LocaleFlagsDB::Describe(Engine::Fields& f)
{
    f("flagPairs", flagPairs);
}

} // namespace Tovak
