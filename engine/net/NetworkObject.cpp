#include "engine/net/NetworkObject.h"

#include "engine/net/RemoteCall.h"
#include "engine/net/match/MatchPeer.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {

Runner& NetworkObject::GetRunner() const
{
    if (!peer_)
        throw std::logic_error(Object().Path() + " isn't spawned in a match");
    return peer_->GetRunner();
}

bool NetworkObject::HasStateAuthority() const
{
    return peer_ && peer_->IsServer();
}

bool NetworkObject::HasInputAuthority() const
{
    return peer_ && owner_ && owner_ == peer_->LocalPlayer();
}

bool NetworkObject::IsProxy() const
{
    return peer_ && !HasStateAuthority() && !HasInputAuthority();
}

int32_t NetworkObject::Tick() const
{
    return peer_ ? peer_->TickOf(*this) : 0;
}

void NetworkObject::Predict()
{
    predicted_ = peer_ && !peer_->IsServer();
}

void NetworkObject::OnDestroyed()
{
    if (peer_)
        std::exchange(peer_, nullptr)->Forget(*this);
}

size_t NetworkObject::PlaceOf(const NetworkBehaviour& behaviour) const
{
    return static_cast<size_t>(std::find(behaviours_.begin(), behaviours_.end(), &behaviour) -
                               behaviours_.begin());
}

void NetworkObject::Gather()
{
    for (NetworkBehaviour* behaviour : Object().FindAllInChildren<NetworkBehaviour>()) {
        behaviours_.push_back(behaviour);
        behaviour->place_ = static_cast<uint16_t>(wordCount_);
        behaviour->rolledBackPlace_ = rolledBackSize_;
        wordCount_ += behaviour->wordCount_;
        for (const auto& value : behaviour->rolledBack_)
            rolledBackSize_ += value.size;
        ends_.push_back(wordCount_);
    }
    inTickOrder_ = behaviours_;
    std::stable_sort(inTickOrder_.begin(), inTickOrder_.end(),
                     [](const auto& a, const auto& b) { return a->TickOrder() < b->TickOrder(); });
}

void NetworkObject::Bind(MatchPeer& peer, const ObjectRow& row, size_t number, uint32_t* words)
{
    peer_ = &peer;
    number_ = number;
    generation_ = row.generation;
    templateHash_ = row.templateHash;
    owner_ = {row.owner};
    key_ = row.key;
    if (!words) {
        own_.resize(wordCount_ + 1); // never empty: a behaviour without properties is spawned too
        words = own_.data();
    }
    words_ = words;
    told_.assign(wordCount_, 0);
    spawnTick_ = peer.Tick();
    for (const auto& behaviour : behaviours_)
        if (behaviour) {
            behaviour->networkObject_ = this;
            behaviour->words_ = words_ + behaviour->place_;
        }
}

template <class Call> void NetworkObject::ForEach(const char* what, Call call)
{
    for (size_t i = 0; i < inTickOrder_.size(); ++i)
        if (NetworkBehaviour* behaviour = inTickOrder_[i].Get())
            RunGuarded(*behaviour, what, [&] { std::invoke(call, *behaviour); });
}

void NetworkObject::Spawned()
{
    ForEach("OnSpawned", &NetworkBehaviour::OnSpawned);
}

void NetworkObject::BeforeTicks()
{
    ForEach("BeforeTicks", &NetworkBehaviour::BeforeTicks);
}

void NetworkObject::RunTick()
{
    ForEach("OnTick", [this](NetworkBehaviour& behaviour) {
        if (peer_ && behaviour.IsActiveAndEnabled())
            behaviour.OnTick();
    });
}

void NetworkObject::AfterTicks()
{
    ForEach("AfterTicks", &NetworkBehaviour::AfterTicks);
}

bool NetworkObject::TellChanges()
{
    if (std::equal(told_.begin(), told_.end(), words_))
        return false;
    for (size_t i = 0, first = 0; i < behaviours_.size(); first = ends_[i++]) {
        const auto known = told_.begin() + static_cast<long>(first);
        if (std::equal(words_ + first, words_ + ends_[i], known))
            continue;
        const auto& reference = behaviours_[i];
        NetworkBehaviour* behaviour = reference.Get();
        if (!behaviour) { // removed: its words stay, and nobody is told
            std::copy(words_ + first, words_ + ends_[i], known);
            continue;
        }
        for (const auto& property : behaviour->properties_) {
            const uint32_t* now = behaviour->words_ + property.first;
            const auto told = told_.begin() + behaviour->place_ + property.first;
            if (std::equal(now, now + property.count, told))
                continue;
            std::copy_n(now, property.count, told);
            if (property.changed)
                RunGuarded(*behaviour, property.name, [&] { property.changed(*behaviour); });
            if (!peer_ || !reference)
                break; // it has ended itself
        }
    }
    return true;
}

void NetworkObject::Render()
{
    ForEach("OnRender", [this](NetworkBehaviour& behaviour) {
        if (peer_ && behaviour.IsActiveAndEnabled())
            behaviour.OnRender();
    });
}

void NetworkObject::Confirmed()
{
    ForEach("OnPredictionConfirmed", &NetworkBehaviour::OnPredictionConfirmed);
}

void NetworkObject::Failed()
{
    ForEach("OnPredictionFailed", &NetworkBehaviour::OnPredictionFailed);
}

bool NetworkObject::TakeCall(size_t behaviour, size_t call, CallReader& arguments, PlayerRef sender)
{
    if (behaviour >= behaviours_.size())
        return false;
    const NetworkBehaviour* owner = behaviours_[behaviour].Get();
    if (!owner)
        return true; // removed meanwhile
    return call < owner->calls_.size() && owner->calls_[call]->IsAllowed(sender) &&
           owner->calls_[call]->Receive(arguments);
}

void NetworkObject::End()
{
    if (!peer_)
        return;
    ForEach("OnDespawned", &NetworkBehaviour::OnDespawned);
    peer_ = nullptr;
    Object().Destroy();
}

template <class Call> void NetworkObject::ForRolledBack(Call call) const
{
    for (const auto& behaviour : behaviours_)
        if (behaviour) {
            size_t at = behaviour->rolledBackPlace_;
            for (const auto& value : behaviour->rolledBack_) {
                call(value.value, at, value.size);
                at += value.size;
            }
        }
}

void NetworkObject::Remember(int32_t tick)
{
    past_.resize(Remembered);
    Moment& moment = past_[static_cast<size_t>(tick % Remembered)];
    moment.tick = tick;
    moment.words.assign(words_, words_ + wordCount_);
    moment.rolledBack.resize(rolledBackSize_);
    ForRolledBack(
        [&](const void* value, size_t at, size_t size) { std::memcpy(&moment.rolledBack[at], value, size); });
}

bool NetworkObject::Remembers(int32_t tick, const uint32_t* words) const
{
    if (past_.empty())
        return false;
    const Moment& moment = past_[static_cast<size_t>(tick % Remembered)];
    return moment.tick == tick && std::equal(moment.words.begin(), moment.words.end(), words);
}

void NetworkObject::ReturnTo(int32_t tick, const uint32_t* words)
{
    std::copy_n(words, wordCount_, words_);
    if (past_.empty() || past_[static_cast<size_t>(tick % Remembered)].tick != tick)
        return; // it has only just come
    const auto& kept = past_[static_cast<size_t>(tick % Remembered)].rolledBack;
    ForRolledBack([&](void* value, size_t at, size_t size) { std::memcpy(value, &kept[at], size); });
}

} // namespace Engine
