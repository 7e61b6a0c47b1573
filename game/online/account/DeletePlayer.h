#pragma once

namespace Tovak {

// Deletes first the save, then the account, and publishes OnDeleteAccountEventArgs when both requests have
// ended, well or not.
void DeletePlayer(const void* sender);

} // namespace Tovak
