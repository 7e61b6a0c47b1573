#pragma once

namespace Tovak {

// The player asked to delete his account, and that request has ended, well or not.
struct OnDeleteAccountEventArgs
{
};

} // namespace Tovak
