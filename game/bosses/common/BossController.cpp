#include "game/bosses/common/BossController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/SoundFeedback.h"
#include "game/bosses/common/BossAttackController.h"
#include "game/bosses/common/BossAttackable.h"
#include "game/bosses/common/BossDeathState.h"
#include "game/campaign/IInGameManager.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/combat/ICombatService.h"
#include "game/combat/IEffectsManager.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"

using namespace Engine;

namespace Tovak {

BossController::BossController() = default;
BossController::~BossController() = default;

void BossController::OnCreated()
{
    attackController = FindInChildren<BossAttackController>();
    attackable = Find<BossAttackable>();
    animator = FindInChildren<Animator>();
    effectsManager = Find<IEffectsManager>();
    attackable->OnHit().Add(this, &BossController::OnHitHandler);
    attackable->OnDeath().Add(this, &BossController::OnDeathHandler);

    const auto& sounds = Service<IAudioService>().SfxMixerGroup();
    for (AudioSource* source : Object().FindAllInChildren<AudioSource>())
        source->output = sounds;
    for (const FeedbackSequence* feedbacks : Object().FindAllInChildren<FeedbackSequence>())
        for (SoundFeedback* sound : feedbacks->All<SoundFeedback>())
            sound->output = sounds;
}

void BossController::OnStart()
{
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnMapStarPlayEventArgs>(this);
    events.Subscribe<OnDazuDeathEventArgs>(this);
    coroutinesHandler = CoroutinesHandler::Create("");
    stateMachine = std::make_unique<EnemyStateMachine>();
    InitStateMachine();
}

void BossController::OnUpdate()
{
    if (isActive)
        stateMachine->Update();
}

void BossController::OnDestroyed()
{
    if (stateMachine)
        stateMachine->Dispose();
    if (coroutinesHandler) // else his death would still be told after the level was left
        coroutinesHandler->Dispose();
}

void BossController::InitStateMachine()
{
    stateMachine->SetBlackBoardValue(BossKeys::DelayBetweenGetHit, delayBetweenGetHitReactions);
    stateMachine->SetBlackBoardValue(BossKeys::HitTimerOn, false);
    stateMachine->SetBlackBoardValue(EnemyKeys::DazuAttackable,
                                     Ref<IAttackable>(Service<ITracker<DazuAttackable>>().GetRandom()));
}

std::shared_ptr<IState> BossController::MakeDeathState()
{
    return std::make_shared<BossDeathState>(*coroutinesHandler, deathDelay, *animator, *attackController);
}

void BossController::OnSpawn()
{
    const Vec3 place = GetTransform().Position();
    GetTransform().SetPosition({place.x, spawnYOffset, place.z});
    if (const auto* hero = Service<ITracker<DazuAttackable>>().GetFirst()) {
        const Vec3 at = hero->GetTransform().Position();
        GetTransform().LookAt({at.x, spawnYOffset, at.z});
    }
    if (OnSpawnFeedbacks)
        OnSpawnFeedbacks->Play();
}

void BossController::Handler(const void*, const OnMapStarPlayEventArgs&)
{
    isActive = true;
    stateMachine->ChangeState(initialState);
    UpdateEnemyDifficultyValues();
}

void BossController::UpdateEnemyDifficultyValues()
{
    const auto& maps = Service<IMapsManagerService>();
    const auto effects = Service<ICombatService>().GetBossProgressionEffects(maps.SelectedLevelDifficulty(),
                                                                             maps.SelectedLevelIndex());
    if (!effectsManager)
        effectsManager = Find<IEffectsManager>();
    for (const EffectData& effect : effects)
        effectsManager->AddEffect(effect);
}

void BossController::Handler(const void*, const OnDazuDeathEventArgs&)
{
    if (attackable->IsDead()) // both fell: he stays down
        return;
    stateMachine->ChangeState(EnemyStateType::IDLE_INFINITE);
    attackController->HideSigns();
    if (resetAnimatorOnWin) {
        animator->Rebind();
        animator->Advance(0);
    }
}

void BossController::OnHitHandler(const void*, const OnHitEventArgs& e)
{
    if (stateMachine)
        stateMachine->SetBlackBoardValue(EnemyKeys::HitArgs, e);
}

void BossController::OnDeathHandler()
{
    Service<IInGameManager>().OnBossKill(*attackable);
    stateMachine->ChangeState(EnemyStateType::DEATH);
}

void BossController::Describe(Fields& f)
{
    f("bossType", bossType)("initialState", initialState)("deathDelay", deathDelay);
    f("afterAttackIdleDurationRange", afterAttackIdleDurationRange);
    f("delayBetweenGetHitReactions", delayBetweenGetHitReactions)("spawnYOffset", spawnYOffset);
    f("turretDetectionDistance", turretDetectionDistance)("dazuDetectionDistance", dazuDetectionDistance);
    f("OnSpawnFeedbacks", OnSpawnFeedbacks)("maxNormalAttacks", maxNormalAttacks);
    f("maxWalkDistance", maxWalkDistance)("resetAnimatorOnWin", resetAnimatorOnWin);
}

} // namespace Tovak
