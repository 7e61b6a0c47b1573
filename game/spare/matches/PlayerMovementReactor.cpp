/*
 * Plays an idle or a running sound to suit the velocity it is told, and stops it when locomotion
 * ends. The audio source itself holds the state: its current clip decides whether anything has to
 * change.
 */
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/net/NetworkBehaviour.h"
#include "game/core/IActivatable.h"

using namespace Engine;

namespace Tovak {

namespace {

// The steps of a figure that is told its velocity, and not moved by a NetworkMovementController.
class PlayerMovementReactor : public NetworkBehaviour, public IActivatable
{
public:
    void Activate(bool) override {}
    void OnRender() override {}
    void Describe(Fields& f) override
    {
        f("idleClip", idleClip)("runClip", runClip)("audioSource", audioSource);
    }

    void OnLocomotionUpdate(Vec3 velocity)
    {
        // The dot product is the squared speed, so running starts above about 0.63: speed 0.5
        // gives 0.25 and idles.
        const auto& clip = glm::dot(velocity, velocity) > 0.4f ? runClip : idleClip;
        // Repeated calls must not restart a clip that is still playing.
        if (!audioSource || (audioSource->IsPlaying() && audioSource->Clip() == clip))
            return;
        audioSource->Stop();
        audioSource->SetClip(clip);
        audioSource->Play();
    }
    void OnLocomotionExit()
    {
        if (audioSource)
            audioSource->Stop();
    }

private:
    std::shared_ptr<Sound> idleClip, runClip;
    Ref<AudioSource> audioSource;
};

const RegisterComponent<PlayerMovementReactor> registration("PlayerMovementReactor");

} // namespace

} // namespace Tovak
