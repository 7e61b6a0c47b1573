#include "engine/physics/Layer.h"

#include "engine/content/Fields.h"

namespace Engine {

namespace {

constexpr LayerMask HeroSide = MaskOf({Layer::Hero, Layer::Companion, Layer::Summon});
constexpr LayerMask Units = HeroSide | MaskOf({Layer::Enemy, Layer::Boss, Layer::Agent, Layer::Target});

constexpr struct
{
    Layer layer;
    LayerMask meets;
} Choosy[] = {
    {Layer::Companion, AllLayers & ~MaskOf(Layer::Hero)},
    {Layer::Hazard, MaskOf({Layer::Hero, Layer::Projectile})},
    {Layer::PickUp, MaskOf({Layer::Hero, Layer::Agent})},
    {Layer::Volume, Units},
    {Layer::BossVolume, HeroSide},
    {Layer::Projectile, Units | MaskOf({Layer::Default, Layer::Prop, Layer::Hazard})},
    {Layer::BossProjectile, HeroSide | MaskOf({Layer::Default, Layer::Prop})},
    // Else a predicted walk bumps into where others were, or into the heroes of the hub, who stand here only.
    {Layer::Agent, AllLayers & ~MaskOf({Layer::Agent, Layer::Hero, Layer::Companion})},
    {Layer::Debris, MaskOf({Layer::Default, Layer::Debris})},
};

constexpr bool Wants(Layer layer, Layer other)
{
    for (const auto& choosy : Choosy)
        if (choosy.layer == layer)
            return choosy.meets & MaskOf(other);
    return true;
}

} // namespace

LayerMask MetBy(Layer layer)
{
    static const auto table = [] {
        std::array<LayerMask, 32> met;
        met.fill(AllLayers);
        for (const EnumName& a : NamesOf<Layer>())
            for (const EnumName& b : NamesOf<Layer>())
                if (!Wants(static_cast<Layer>(a.value), static_cast<Layer>(b.value)) ||
                    !Wants(static_cast<Layer>(b.value), static_cast<Layer>(a.value)))
                    met[static_cast<size_t>(a.value)] &= ~MaskOf(static_cast<Layer>(b.value));
        return met;
    }();
    return table[static_cast<size_t>(layer) % 32];
}

void DescribeMask(Fields& fields, std::string_view key, LayerMask& mask)
{
    std::vector<Layer> layers;
    for (const EnumName& known : NamesOf<Layer>())
        if (mask & MaskOf(static_cast<Layer>(known.value)))
            layers.push_back(static_cast<Layer>(known.value));
    fields(key, layers);
    if (!fields.IsReading())
        return;
    mask = 0;
    for (const Layer layer : layers)
        mask |= MaskOf(layer);
}

} // namespace Engine
