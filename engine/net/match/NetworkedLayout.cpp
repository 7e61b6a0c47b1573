#include "engine/net/match/NetworkedLayout.h"

#include "engine/net/NetworkBehaviour.h"
#include "engine/text/TextHash.h"

#include <cxxabi.h>

namespace Engine {

namespace {

// Told from the types alone, since making one of each component only to ask it would start half the game.
bool Derives(const std::type_info& type, const std::type_info& base)
{
    if (type == base)
        return true;
    if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type))
        return Derives(*single->__base_type, base);
    if (const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type))
        for (unsigned i = 0; i < several->__base_count; ++i)
            if (Derives(*several->__base_info[i].__base_type, base))
                return true;
    return false;
}

} // namespace

uint32_t NetworkedLayout()
{
    static const uint32_t layout = [] {
        std::string all;
        for (const std::string& name : ComponentType::Names()) { // sorted
            const ComponentType& type = *ComponentType::Find(name);
            if (type.make && Derives(*type.info, typeid(NetworkBehaviour))) {
                const std::unique_ptr<Component> one(type.make());
                all += name + static_cast<NetworkBehaviour&>(*one).Layout();
            }
        }
        return TextHash(all);
    }();
    return layout;
}

} // namespace Engine
