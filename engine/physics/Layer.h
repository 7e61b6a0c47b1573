#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>

namespace Engine {

class Fields;

// What a collider counts as, for casts and for who meets whom. All layers stand here, in one place;
// content knows them by these names.
enum class Layer : uint8_t
{
    Default, // scenery: floors, walls
    Hero,
    Companion, // never in the hero's way
    Enemy,
    Boss,
    Summon,         // turrets and the like
    Prop,           // what can be broken
    Hazard,         // balloons, eggs: in the hero's way alone, who breaks them
    PickUp,         // meets the hero only
    Volume,         // an area or a limb that notices units only
    BossVolume,     // a boss's body or weapon in an attack: notices the hero's side only
    Projectile,     // notices everything solid
    BossProjectile, // notices scenery, props and the hero's side
    Debris,         // pieces and limp bodies: lies on scenery and other debris, in nobody's way
    IgnoreCasts,
    // A match's avatars and what they aim at.
    Agent,
    Target,
    FirstPerson,
    ThirdPerson,
    Interaction
};

using LayerMask = uint32_t;

constexpr LayerMask MaskOf(Layer layer)
{
    return LayerMask{1} << (static_cast<unsigned>(layer) % 32);
}
constexpr LayerMask MaskOf(std::initializer_list<Layer> layers)
{
    LayerMask mask = 0;
    for (const Layer layer : layers)
        mask |= MaskOf(layer);
    return mask;
}
constexpr LayerMask AllLayers = ~LayerMask{0};
constexpr LayerMask DefaultLayers = AllLayers & ~MaskOf(Layer::IgnoreCasts); // what casts see unless told

// The layers that block or notice one of this layer; mutual.
LayerMask MetBy(Layer layer);

// A mask in content is a list of layer names: `DescribeMask(f, "targets", targets)`.
void DescribeMask(Fields& fields, std::string_view key, LayerMask& mask);

} // namespace Engine
