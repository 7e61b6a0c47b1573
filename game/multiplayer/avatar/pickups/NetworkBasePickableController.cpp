#include "game/multiplayer/avatar/pickups/NetworkBasePickableController.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/net/Runner.h"
#include "game/items/pickables/PickableInfo.h"
#include "game/multiplayer/avatar/body/NetworkPlayerController.h"

using namespace Engine;

namespace Tovak {

void NetworkBasePickableController::Describe(Fields& f)
{
    f("info", info)("representationPrefab", representationPrefab)("duration", duration)("radious", radious);
    DescribeMask(f, "playersLayerMask", playersLayerMask);
    f.Check(info != nullptr, "info", "the name of a PickableInfo");
    f.Check(representationPrefab != nullptr, "representationPrefab", "the template that is seen");
}

std::string NetworkBasePickableController::GetLocalizedFloatingText() const
{
    return info->GetLocalizedFloatingText();
}

void NetworkBasePickableController::OnCreated()
{
    representation =
        representationPrefab->Instantiate(&Object(), [](SceneObject& made) { made.SetActive(false); });
}

void NetworkBasePickableController::OnSpawned()
{
    if (!HasStateAuthority())
        return;
    position = GetTransform().Position();
    SetActive(true);
}

void NetworkBasePickableController::OnRequested()
{
    position = GetTransform().Position();
    timer = TickTimer::In(duration, Tick());
    SetActive(true);
}

void NetworkBasePickableController::SetActive(bool active)
{
    representation->SetActive(active);
    IsEnabled = active;
}

void NetworkBasePickableController::OnEnabledChanged()
{
    representation->SetActive(IsEnabled);
}

void NetworkBasePickableController::OnPositionChanged()
{
    GetTransform().SetPosition(position.Get());
}

void NetworkBasePickableController::OnTick()
{
    if (!HasStateAuthority() || !IsEnabled)
        return;
    if (timer.Get().HasExpired(Tick())) {
        SetActive(false);
        if (ReleaseToPool)
            ReleaseToPool(*this);
        else
            Clear();
        return;
    }
    Past::OverlapHitboxes(GetRunner(), {}, position.Get(), radious, buffer, playersLayerMask);
    for (const PastHit& hit : buffer) {
        auto* avatar = hit.root ? hit.root->Find<NetworkPlayerController>() : nullptr;
        if (!avatar || !avatar->IsActive)
            continue;
        PickUp(*avatar);
        SetActive(false);
        if (ReleaseToPool)
            ReleaseToPool(*this);
        return;
    }
}

void NetworkBasePickableController::PickUp(NetworkPlayerController& avatar)
{
    avatar.OnPickUp(info->GUID);
}

void NetworkBasePickableController::Clear()
{
    GetRunner().Despawn(&GetNetworkObject());
}

} // namespace Tovak
