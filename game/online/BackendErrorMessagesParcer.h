/*
 * Declares the asset that maps error codes to localized texts and serves them through the message
 * service interface.
 */
#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/online/IBackendErrorMessageParcerService.h"

#include <vector>

namespace Tovak {

struct ErrorCodeMessagePair
{
    int ErrorCode = 0;
    Engine::LocalizedText LocalizedString;

    void Describe(Engine::Fields& fields);
};

// The table of what the player is told about errors.
class BackendErrorMessagesParcer : public Engine::Asset, public IBackendErrorMessageParcerService
{
public:
    void Describe(Engine::Fields& fields) override;
    std::string GetLocalizedErrorMessage(int errorCode) const override;

private:
    // Used for a code that has no pair below.
    Engine::LocalizedText defaultErrorMessage;
    // Needs no sorting, but with duplicate codes only the first is found.
    std::vector<ErrorCodeMessagePair> errorPairs;
};

} // namespace Tovak
