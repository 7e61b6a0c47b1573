#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

#include <functional>
#include <vector>

namespace Tovak {

class CoroutinesHandler;

// Runs several routines side by side and tells when all of them have ended.
class CocurrentRoutineHandler
{
public:
    using RoutineFactory = std::function<Engine::Routine()>;

    CocurrentRoutineHandler(std::function<void()> OnFinishAction, bool disposeOnFinish,
                            std::vector<RoutineFactory> routines = {});
    ~CocurrentRoutineHandler();
    CocurrentRoutineHandler(const CocurrentRoutineHandler&) = delete;

    void AddOnFinishCallback(std::function<void()> OnFinish);
    void AddRoutine(RoutineFactory routine); // too late once started
    void Start();
    void Abort(); // without the finish callbacks
    void Dispose();

private:
    Engine::Routine Run();
    Engine::Routine Track(size_t index);
    static bool GetCheckSum(const std::vector<bool>& record);

    Engine::Ref<CoroutinesHandler> coroutinesHandler;
    std::vector<RoutineFactory> enumerators;
    std::vector<bool> routinesRecord; // true while the routine of that place runs
    bool disposeOnFinish;
    std::vector<std::function<void()>> OnFinishAction;
};

} // namespace Tovak
