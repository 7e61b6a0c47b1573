#pragma once

#include "engine/math/Math.h"

#include <OgreGpuProgram.h>
#include <OgreGpuProgramParams.h>
#include <OgreMaterial.h>

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// The programs that run on the graphics chip, read from the content's shaders/, and the values
// that all of them share.
class Shaders
{
public:
    explicit Shaders(std::string folder) : folder_(std::move(folder)) {}

    // A pass from common.glsl and the named files, in their order. Textures take the units in the
    // order of `samplers`.
    Ogre::Pass& AddPass(Ogre::Material& material, const std::string& scheme,
                        std::initializer_list<const char*> vertexFiles,
                        std::initializer_list<const char*> fragmentFiles,
                        std::initializer_list<const char*> samplers = {});
    static Ogre::MaterialPtr MakeMaterial(const std::string& name);

    // For every program that has a value of this name.
    template <class T> void Set(const char* name, const T& value)
    {
        for (const auto& parameters : parameters_)
            parameters->setNamedConstant(name, value);
    }
    void Set(const char* name, Vec3 value) { Set(name, Ogre::Vector3(value.x, value.y, value.z)); }
    void SetList(const char* name, const float* values, size_t count); // of four numbers each

private:
    std::string Read(const char* file) const;
    Ogre::GpuProgramParametersPtr Compile(Ogre::Pass& pass, Ogre::GpuProgramType type,
                                          std::initializer_list<const char*> files);

    std::string folder_;
    std::vector<Ogre::GpuProgramParametersPtr> parameters_;
};

} // namespace Engine
