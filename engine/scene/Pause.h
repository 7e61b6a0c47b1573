#pragma once

#include <memory>

namespace Engine {

struct Pauses;

// Stops game time for as long as it is held. Time runs again, as fast as before, when nobody holds it.
class Pause
{
public:
    Pause() = default;
    Pause(const Pause&) = delete;
    ~Pause() { Release(); }

    void Hold();
    void Release();
    bool IsHeld() const { return pauses_ != nullptr; }

private:
    std::shared_ptr<Pauses> pauses_;
};

// Lets game time run whoever holds it: a match waits for nobody.
class NoPause
{
public:
    NoPause();
    NoPause(const NoPause&) = delete;
    ~NoPause();

private:
    std::shared_ptr<Pauses> pauses_;
};

} // namespace Engine
