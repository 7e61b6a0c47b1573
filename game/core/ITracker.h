#pragma once

#include "game/core/IService.h"
#include "game/core/KnownLife.h"

#include <vector>

namespace Tovak {

// The live scene objects of one kind. They announce themselves; the tracker does not own them,
// and forgets those that are destroyed.
template <class T> class ITracker : public IService
{
public:
    void Register(T* trackable) { Add(trackable, KnownLife(trackable)); }
    virtual void Unregister(T* trackable) = 0;
    // The live list: it changes when objects come and go.
    virtual const std::vector<T*>& GetAll() const = 0;
    virtual T* GetRandom() const = 0; // none when there is none
    virtual T* GetFirst() const = 0;

protected:
    virtual void Add(T* trackable, KnownLife life) = 0;
};

} // namespace Tovak
