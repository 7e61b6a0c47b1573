/*
 * Turns a backend error code into text for the player by searching a table that is filled from
 * content, with a default for codes it doesn't list.
 */
#include "game/online/BackendErrorMessagesParcer.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<BackendErrorMessagesParcer> registration("BackendErrorMessagesParcer");

} // namespace

void ErrorCodeMessagePair::Describe(Engine::Fields& fields)
{
    fields("ErrorCode", ErrorCode)("LocalizedString", LocalizedString);
}

void BackendErrorMessagesParcer::Describe(Engine::Fields& fields)
{
    fields("defaultErrorMessage", defaultErrorMessage)("errorPairs", errorPairs);
}

std::string BackendErrorMessagesParcer::GetLocalizedErrorMessage(int errorCode) const
{
    const auto isIt = [errorCode](const ErrorCodeMessagePair& pair) { return pair.ErrorCode == errorCode; };
    // Searches in table order, so the first of two pairs with the same code wins.
    const auto found = std::find_if(errorPairs.begin(), errorPairs.end(), isIt);
    return (found != errorPairs.end() ? found->LocalizedString : defaultErrorMessage).Get();
}

} // namespace Tovak
