#pragma once

namespace Tovak {

class ServiceRoster;

// Registers what the rooms offer, always in the same order.
void RegisterInOrder(ServiceRoster& services);

} // namespace Tovak
