#include "engine/screen/Shaders.h"

#include <OgreHighLevelGpuProgram.h>
#include <OgreHighLevelGpuProgramManager.h>
#include <OgreMaterialManager.h>
#include <OgrePass.h>
#include <OgreTechnique.h>
#include <OgreTextureUnitState.h>

#include <fstream>
#include <sstream>
#include <stdexcept>

namespace Engine {

std::string Shaders::Read(const char* file) const
{
    std::ifstream stream(folder_ + "/" + file);
    std::ostringstream text;
    text << stream.rdbuf();
    if (!stream)
        throw std::runtime_error("cannot read the shader " + folder_ + "/" + file);
    return text.str();
}

Ogre::MaterialPtr Shaders::MakeMaterial(const std::string& name)
{
    Ogre::MaterialPtr material = Ogre::MaterialManager::getSingleton().create(name, Ogre::RGN_DEFAULT);
    material->removeAllTechniques();
    material->setReceiveShadows(false);
    return material;
}

Ogre::Pass& Shaders::AddPass(Ogre::Material& material, const std::string& scheme,
                             std::initializer_list<const char*> vertexFiles,
                             std::initializer_list<const char*> fragmentFiles,
                             std::initializer_list<const char*> samplers)
{
    Ogre::Technique* technique = material.createTechnique();
    technique->setSchemeName(scheme);
    Ogre::Pass& pass = *technique->createPass();
    pass.setLightingEnabled(false);
    Compile(pass, Ogre::GPT_VERTEX_PROGRAM, vertexFiles);
    const auto fragment = Compile(pass, Ogre::GPT_FRAGMENT_PROGRAM, fragmentFiles);
    int unit = 0;
    for (const char* sampler : samplers) {
        pass.createTextureUnitState()->setTextureAddressingMode(Ogre::TAM_CLAMP);
        fragment->setNamedConstant(sampler, unit++);
    }
    return pass;
}

Ogre::GpuProgramParametersPtr Shaders::Compile(Ogre::Pass& pass, Ogre::GpuProgramType type,
                                               std::initializer_list<const char*> files)
{
    std::string name, source = "#version 330\n" + Read("common.glsl");
    for (const char* file : files) {
        name += file;
        source += Read(file);
    }
    auto& programs = Ogre::HighLevelGpuProgramManager::getSingleton();
    Ogre::HighLevelGpuProgramPtr program = programs.getByName(name, Ogre::RGN_DEFAULT);
    if (!program) {
        program = programs.createProgram(name, Ogre::RGN_DEFAULT, "glsl", type);
        program->setSource(source);
        program->load();
        if (program->hasCompileError())
            throw std::runtime_error("the shader " + name + " has errors; the log tells them");
    }
    const bool isVertex = type == Ogre::GPT_VERTEX_PROGRAM;
    isVertex ? pass.setVertexProgram(name) : pass.setFragmentProgram(name);
    const auto parameters =
        isVertex ? pass.getVertexProgramParameters() : pass.getFragmentProgramParameters();
    parameters->setIgnoreMissingParams(true);
    using Constants = Ogre::GpuProgramParameters;
    parameters->setNamedAutoConstant("viewProjection", Constants::ACT_VIEWPROJ_MATRIX);
    parameters->setNamedAutoConstant("inverseViewProjection", Constants::ACT_INVERSE_VIEWPROJ_MATRIX);
    parameters->setNamedAutoConstant("eyeMirrored", Constants::ACT_CAMERA_POSITION);
    parameters_.push_back(parameters);
    return parameters;
}

void Shaders::SetList(const char* name, const float* values, size_t count)
{
    for (const auto& parameters : parameters_)
        parameters->setNamedConstant(name, values, count);
}

} // namespace Engine
