/*
 * Registers nine empty components by name, so that content can refer to them although they add
 * nothing to Engine::Component. The classes sit in an unnamed namespace, which leaves the
 * registered string as the way to reach them from elsewhere.
 */
#include "engine/scene/Component.h"

namespace Tovak {

namespace {

// Names that scenes may carry and that do nothing.
class EnemyDamageBonusEffect : public Engine::Component
{
};
class IPhoneLocalNotifier : public Engine::Component
{
};
class SpawnablesSpawner : public Engine::Component
{
};
class AnimChangedPair : public Engine::Component
{
};
class LocalizedTextFontEvent : public Engine::Component
{
};
// A name of its own, not a base of the other spawners here.
class Spawner : public Engine::Component
{
};
class EditorConsentManager : public Engine::Component
{
};
class EnemySpawner : public Engine::Component
{
};
class StartUIController : public Engine::Component
{
};

// The string is what counts for content: a class may be renamed here as long as its string stays
// the same.
const Engine::RegisterComponent<EnemyDamageBonusEffect> bonus("EnemyDamageBonusEffect");
const Engine::RegisterComponent<IPhoneLocalNotifier> notifier("IPhoneLocalNotifier");
const Engine::RegisterComponent<SpawnablesSpawner> spawner("SpawnablesSpawner");
const Engine::RegisterComponent<AnimChangedPair> pair("AnimChangedPair");
const Engine::RegisterComponent<LocalizedTextFontEvent> fontEvent("LocalizedTextFontEvent");
const Engine::RegisterComponent<Spawner> anySpawner("Spawner");
const Engine::RegisterComponent<EditorConsentManager> consent("EditorConsentManager");
const Engine::RegisterComponent<EnemySpawner> enemies("EnemySpawner");
const Engine::RegisterComponent<StartUIController> start("StartUIController");

} // namespace

} // namespace Tovak
