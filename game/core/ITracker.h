#pragma once

#include "game/core/IService.h"

#include <vector>

namespace Tovak {

// The live scene objects of one kind. They announce themselves; the tracker does not own them.
template <class T> class ITracker : public IService
{
public:
    virtual void Register(T* trackable) = 0;
    virtual void Unregister(T* trackable) = 0;
    // The live list: it changes when objects come and go.
    virtual const std::vector<T*>& GetAll() const = 0;
    virtual T* GetRandom() const = 0; // none when there is none
    virtual T* GetFirst() const = 0;
};

} // namespace Tovak
