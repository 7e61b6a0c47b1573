#pragma once

#include <cstddef>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

namespace Engine {

class Component;

enum class Hook : unsigned
{
    Update,
    LateUpdate,
    PhysicsStep,
    ApplicationPause,
    ApplicationFocus,
    ApplicationQuit,
    Start,
    Listed = Start, // the hooks above are called over a list, the rest one by one
    TriggerEnter,
    TriggerStay,
    TriggerExit,
    ContactEnter,
    ContactStay,
    ContactExit
};

// A number for each class or interface that components are looked up by.
int NextInterfaceNumber();
template <class T> int InterfaceNumber()
{
    static const int number = NextInterfaceNumber();
    return number;
}

// What the engine knows of a component class: its name in content, which hooks it overrides,
// and where in it each interface lies.
class ComponentType
{
public:
    std::string name;
    const std::type_info* info;
    unsigned hooks;
    int creationOrder; // lower ones are created first within a scene; 0 unless the class says otherwise
    Component* (*make)();

    bool Has(Hook hook) const { return hooks >> static_cast<unsigned>(hook) & 1; }

    template <class T> T* Cast(Component* component) const;

    template <class T> static ComponentType& Of();

    // By its name in content; none when no such class is registered.
    static const ComponentType* Find(const std::string& name);
    static std::vector<std::string> Names();
    static std::string ReadableName(const std::type_info& info); // without its namespaces

private:
    static constexpr std::ptrdiff_t Unknown = -1, Absent = -2;
    mutable std::vector<std::ptrdiff_t> offsets_; // by interface number

    static void Register(ComponentType& type, std::string name);
    template <class T> friend class RegisterComponent;
};

// Makes a class available to content: `const RegisterComponent<Cannon> registration("Cannon");`
template <class T> class RegisterComponent
{
public:
    explicit RegisterComponent(std::string name)
    {
        ComponentType::Register(ComponentType::Of<T>(), std::move(name));
    }
};

} // namespace Engine
