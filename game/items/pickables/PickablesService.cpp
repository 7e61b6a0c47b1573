/*
 * Answers a pick-up's number with its localized text and sound. Content fills the pickables list,
 * OnCreated indexes it by GUID, and lookups then go to that index alone; before OnCreated has run,
 * each number counts as unknown.
 */
#include "game/items/pickables/PickablesService.h"

#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/items/data/GuidIndex.h"
#include "game/items/pickables/PickableInfo.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<PickablesService> registration("PickablesService");
const Engine::RegisterAsset<PickableInfo> infos("PickableInfo");

} // namespace

void PickablesService::OnCreated()
{
    for (const auto& pickable : pickables)
        AddNew(db, pickable->GUID, pickable, "a pick-up");
}

void PickablesService::GetPickableOnPickUpInfo(uint8_t guid, std::string& floatingText,
                                               std::shared_ptr<Engine::Sound>& clip) const
{
    const auto found = db.find(guid);
    if (found == db.end()) {
        // to_string takes the byte as an int, so 7 is logged as a digit and not as a character.
        Engine::Log::Error("Pickables db doesnt contain pickable with guid " + std::to_string(guid));
        // Both results are reset, so that the caller doesn't go on with values from an earlier
        // call.
        floatingText.clear();
        clip = nullptr;
        return;
    }
    floatingText = found->second->GetLocalizedFloatingText();
    clip = found->second->OnPickUpClip;
}

void PickablesService::Describe(Engine::Fields& f)
{
    f("pickables", pickables);
}

void PickableInfo::Describe(Engine::Fields& f)
{
    f("GUID", GUID)("floatingTextLocalized", floatingTextLocalized)("OnPickUpClip", OnPickUpClip);
}

} // namespace Tovak
