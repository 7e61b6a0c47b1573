#pragma once

namespace Tovak {

// Where each account panel stands in the tab switcher.
namespace AccountTab {
inline constexpr int Login = 0, Creation = 1, SignedIn = 2, DeleteConfirmation = 3, Waiting = 4;
}

} // namespace Tovak
