#pragma once

#include "engine/scene/Trackable.h"

#include <memory>
#include <string>

namespace Engine {

class Fields;

// An authored piece of configuration: a weapon, a level, a database. Shared by all who name it;
// its name and its exact class may carry meaning.
class Asset : public Trackable
{
public:
    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }

    virtual void Describe(Fields& fields) = 0;
    // After all content was read, and on each copy: build indexes here.
    virtual void OnEnabled() {}

private:
    std::string name_;
};

// Makes an asset class available to content: `const RegisterAsset<MapInfo> registration("MapInfo");`
class AssetType
{
public:
    std::shared_ptr<Asset> (*make)();
    std::shared_ptr<Asset> (*copy)(const Asset&);

    static const AssetType* Find(const std::string& name);
    static const AssetType& Of(const Asset& asset); // raises for an unregistered class
    static std::string NameOf(const Asset& asset);

protected:
    static void Register(std::string name, const std::type_info& info, AssetType type);
};

template <class T> class RegisterAsset : AssetType
{
public:
    explicit RegisterAsset(std::string name)
    {
        AssetType type;
        type.make = []() -> std::shared_ptr<Asset> { return std::make_shared<T>(); };
        type.copy = [](const Asset& asset) -> std::shared_ptr<Asset> {
            return std::make_shared<T>(static_cast<const T&>(asset));
        };
        Register(std::move(name), typeid(T), type);
    }
};

// A private run-time copy of the asset's exact class: fields copied, references to other assets
// shared, no subscribers, OnEnabled run on the copy.
std::shared_ptr<Asset> CopyOfAsset(const Asset& asset);
template <class T> std::shared_ptr<T> CopyOf(const T& asset)
{
    return std::static_pointer_cast<T>(CopyOfAsset(asset));
}

} // namespace Engine
