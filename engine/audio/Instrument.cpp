/*
 * Registers the instrument asset and names the fields it is described by.
 */
#include "engine/audio/Instrument.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterAsset<Instrument> registration("Instrument");

void Instrument::Describe(Fields& fields)
{
    fields("layers", layers)("strum", strum);
}

} // namespace Engine
