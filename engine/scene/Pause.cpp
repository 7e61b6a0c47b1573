#include "engine/scene/Pause.h"

#include "engine/scene/World.h"

namespace Engine {

// Who holds a world's time, and who forbids it.
struct Pauses
{
    void Update()
    {
        const bool stands = holders > 0 && runners == 0;
        if (!time || std::exchange(isStanding, stands) == stands)
            return;
        if (stands)
            scale = time->Scale();
        time->SetScale(stands ? 0 : scale);
    }

    Time* time = nullptr; // none once the world is gone
    int holders = 0, runners = 0;
    bool isStanding = false;
    float scale = 1; // before
};

namespace {

class PauseSystem : public System
{
public:
    ~PauseSystem() override { pauses->time = nullptr; }

    static std::shared_ptr<Pauses> Current()
    {
        World& world = World::Get();
        const auto& pauses = world.System<PauseSystem>().pauses;
        pauses->time = &world.GetTime();
        return pauses;
    }

private:
    std::shared_ptr<Pauses> pauses = std::make_shared<Pauses>();
};

} // namespace

void Pause::Hold()
{
    if (pauses_)
        return;
    pauses_ = PauseSystem::Current();
    ++pauses_->holders;
    pauses_->Update();
}

void Pause::Release()
{
    if (const auto pauses = std::exchange(pauses_, nullptr)) {
        --pauses->holders;
        pauses->Update();
    }
}

NoPause::NoPause() : pauses_(PauseSystem::Current())
{
    ++pauses_->runners;
    pauses_->Update();
}

NoPause::~NoPause()
{
    --pauses_->runners;
    pauses_->Update();
}

} // namespace Engine
