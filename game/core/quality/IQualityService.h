#pragma once

#include "game/core/IService.h"
#include "game/core/quality/GameQuality.h"

#include <memory>

namespace Tovak {

class QualityHandler;
class QualitySettings;

// How much the picture may cost.
class IQualityService : public IService
{
public:
    virtual std::shared_ptr<QualitySettings> CurrentSettings() const = 0; // none before the first
    virtual Tovak::GameQuality GameQuality() const = 0;
    virtual void Register(QualityHandler& handler) = 0; // gets the current settings at once
    virtual void Unregister(QualityHandler& handler) = 0;
    virtual void SetQuality(Tovak::GameQuality quality) = 0; // and remembers it
    virtual int SettingsCount() const = 0;
};

} // namespace Tovak
