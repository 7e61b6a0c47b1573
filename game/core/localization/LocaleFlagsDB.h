/*
 * Keeps flags and locale ids together as pairs, and finds a flag by searching them.
 */
#pragma once

#include "engine/content/Asset.h"

#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Sprite;
}

namespace Tovak {

// The flag of each language.
class LocaleFlagsDB : public Engine::Asset
{
public:
    struct LocaleFlagPair
    {
        std::shared_ptr<Engine::Sprite> FlagSprite;
        std::string LocaleId; // "en"
        void Describe(Engine::Fields& fields);
    };
    // Searched from the front, so of two pairs with one id the later is never returned.
    std::vector<LocaleFlagPair> flagPairs;

    std::shared_ptr<Engine::Sprite> GetFlag(const std::string& localeIdentifier) const; // or none
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
