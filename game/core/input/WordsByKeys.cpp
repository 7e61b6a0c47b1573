/*
 * On desktop swaps key `menu/jump` for `menu/jump by keys` if that text exists; in any other case
 * returns the given words.
 */
#include "game/core/input/WordsByKeys.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace Tovak {

Engine::LocalizedText WordsByKeys(const Engine::LocalizedText& words)
{
    const std::string withKeys = words.Key() + " by keys";
    const bool suits =
        Engine::World::Get().System<Engine::Input>().IsDesktop() && Engine::Localization::Has(withKeys);
    return suits ? Engine::LocalizedText(withKeys) : words;
}

} // namespace Tovak
