/*
 * Keeps a table of asset classes, by name for making them from content and by exact C++ class for
 * finding the name or the copy function of an asset at hand. Register fills both maps, and the
 * lookups go through them.
 */
#include "engine/content/Asset.h"

#include <map>
#include <stdexcept>
#include <typeindex>

namespace Engine {

namespace {

struct Types
{
    std::map<std::string, AssetType> byName;
    std::map<std::type_index, std::string> names;

    static Types& Get()
    {
        // Made on first use, so that registrations in other files can run during static
        // initialisation, whatever order those files are initialised in.
        static Types types;
        return types;
    }
};

} // namespace

const AssetType* AssetType::Find(const std::string& name)
{
    const auto found = Types::Get().byName.find(name);
    return found == Types::Get().byName.end() ? nullptr : &found->second;
}

const AssetType& AssetType::Of(const Asset& asset)
{
    return *Find(NameOf(asset));
}

std::string AssetType::NameOf(const Asset& asset)
{
    const auto found = Types::Get().names.find(typeid(asset));
    if (found == Types::Get().names.end())
        throw std::logic_error(std::string("an asset class is not registered: ") + typeid(asset).name());
    return found->second;
}

void AssetType::Register(std::string name, const std::type_info& info, AssetType type)
{
    if (!Types::Get().byName.emplace(name, type).second)
        throw std::logic_error("two asset classes are registered as " + name);
    Types::Get().names.emplace(info, std::move(name));
}

std::shared_ptr<Asset> CopyOfAsset(const Asset& asset)
{
    auto copy = AssetType::Of(asset).copy(asset);
    copy->OnEnabled();
    return copy;
}

} // namespace Engine
