/*
 * Registers the Mesh asset and hands its parts to Fields.
 */
#include "engine/visual/Mesh.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterAsset<Mesh> registration("Mesh");

void Mesh::Describe(Fields& f)
{
    f("parts", parts);
}

} // namespace Engine
