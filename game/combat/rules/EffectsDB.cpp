#include "game/combat/rules/EffectsDB.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/combat/Effect.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<EffectsDB> registration("EffectsDB");

} // namespace

void EffectsDB::OnEnabled()
{
    effectsDict.clear();
    for (const auto& effect : effects) {
        const auto [entry, isNew] = effectsDict.emplace(effect->GUID, effect);
        if (!isNew)
            Engine::Log::Error("Effects DB contains effects with same GUID " + effect->_name + "GUID " +
                               std::to_string(effect->GUID) + " vs " + entry->second->_name + " guid " +
                               std::to_string(entry->second->GUID));
    }
}

void EffectsDB::Describe(Engine::Fields& f)
{
    f("effects", effects);
}

} // namespace Tovak
