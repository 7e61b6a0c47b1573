#pragma once

#include "engine/scene/Routine.h"

#include <memory>

namespace Tovak {

class CombatTutorialDatabase;

// What the fighting lesson says in the corner of the screen. Each hint stays as long as its place in
// the order says, whichever it is.
class CombatTutorialHints
{
public:
    explicit CombatTutorialHints(std::shared_ptr<CombatTutorialDatabase> data) : data(std::move(data)) {}

    void Restart() { shownCount = 0; }
    void Show(int text);
    void Hide() const;
    void Next() { ++shownCount; }
    float Duration() const; // seconds, of the one that is shown

private:
    std::shared_ptr<CombatTutorialDatabase> data;
    size_t shownCount = 0;
};

} // namespace Tovak
