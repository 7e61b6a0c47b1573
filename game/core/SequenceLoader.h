#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

#include <functional>
#include <map>
#include <vector>

namespace Tovak {

class CoroutinesHandler;

// Runs routines one after another, in the order of their keys and then of their coming, and calls
// its finish actions at the end. Whoever hears of a loading adds steps of his own.
class SequenceLoader
{
public:
    using Step = std::function<Engine::Routine()>;

    // On a host that its owner may use for more: aborting ends all that runs there.
    explicit SequenceLoader(CoroutinesHandler& coroutinesHandler);
    SequenceLoader(std::function<void()> OnFinish, bool disposeOnFinish);
    ~SequenceLoader();
    SequenceLoader(const SequenceLoader&) = delete;

    void AddEnumerator(Step step, int order);
    [[noreturn]] void RemoveEnumerator(const Step& step); // steps can only be cleared together
    void AddOnFinishAction(std::function<void()> action);
    void Start(); // with the steps there are now
    void AbortSequence();
    void Reset();
    void Clear();
    void ClearOnFinishActions() { OnFinish.clear(); }
    void Dispose();

private:
    Engine::Routine Run(std::vector<Step> steps);

    Engine::Ref<CoroutinesHandler> coroutinesHandler;
    std::map<int, std::vector<Step>> orderDictionary;
    std::vector<std::function<void()>> OnFinish;
    bool disposeOnFinish = false;
    bool ownsHost = false;
};

} // namespace Tovak
