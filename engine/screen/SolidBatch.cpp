#include "engine/screen/SolidBatch.h"

#include "engine/screen/Graphics.h"
#include "engine/visual/Solid.h"

#include <OgreHardwareBufferManager.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>

#include <algorithm>
#include <cmath>

namespace Engine {

SolidInstance SolidInstance::From(const Solid& solid, FormMeshes::Kind mesh)
{
    const Form& form = solid.GetForm();
    const auto [position, rotation, scale] = solid.DrawnPlace();
    const Vec3 half = form.size * 0.5f;
    const glm::mat3 turned = glm::mat3_cast(rotation);
    const glm::mat3 inner = glm::mat3_cast(form.turn);
    glm::mat3 matrix;
    for (int i = 0; i < 3; ++i)
        matrix[i] = turned * (scale * inner[i]);
    Vec3 at = form.at;
    if (form.kind == FormKind::Ground)
        at.y -= half.y;
    const Vec3 middle = position + turned * (scale * at);

    SolidInstance made;
    for (int row = 0; row < 3; ++row)
        made.rows[row] = {matrix[0][row], matrix[1][row], matrix[2][row], middle[row]};
    made.half = {half, static_cast<float>(static_cast<int>(form.pattern) + 16 * form.beat) +
                           (solid.CastsShadow() ? 0.0f : 0.5f)};
    const float least = std::min({half.x, half.y, half.z});
    const float rounding = mesh == FormMeshes::SharpBox ? 0 : std::min(form.rounding, least);
    Vec3 rounded(rounding);
    Vec2 taper = form.taper;
    float lean = 0;
    switch (form.kind) {
    case FormKind::Ball:
        rounded = half;
        break;
    case FormKind::Capsule:
        rounded = {half.x, std::min({half.x, half.z, half.y}), half.z};
        break;
    case FormKind::Cone:
        taper = form.taper == Vec2(1) ? Vec2(0) : form.taper;
        break;
    case FormKind::Wedge:
        taper.y = 0;
        lean = half.z;
        break;
    case FormKind::Ring:
        rounded = Vec3(form.rounding);
        made.half.y = form.rounding;
        break;
    case FormKind::Ground:
        rounded = Vec3(0);
        break;
    default:
        break;
    }
    made.rounding = {rounded, form.gloss};
    made.taper = {taper, lean, form.glow};
    const Solid::Look& look = solid.GetLook();
    Color color = form.color;
    color.a *= look.opacity;
    made.color = Packed(color);
    made.rim = Packed(form.rim);
    made.flash = Packed(look.flash);
    return made;
}

float SolidInstance::Radius() const
{
    float largest = 0;
    for (int column = 0; column < 3; ++column)
        largest = std::max(largest, Length({rows[0][column], rows[1][column], rows[2][column]}));
    return Length(Vec3(half)) * largest;
}

SolidBatch::SolidBatch(Ogre::SceneManager& scene, const FormMeshes::Mesh& mesh,
                       const Ogre::MaterialPtr& material, uint32_t seenBy, size_t queue)
    : vertexData_(std::make_unique<Ogre::VertexData>()), indexData_(std::make_unique<Ogre::IndexData>())
{
    Ogre::VertexDeclaration& declaration = *vertexData_->vertexDeclaration;
    declaration.addElement(0, 0, Ogre::VET_FLOAT3, Ogre::VES_POSITION);
    declaration.addElement(0, sizeof(Vec3), Ogre::VET_FLOAT3, Ogre::VES_NORMAL);
    size_t offset = 0;
    for (unsigned short set = 0; set < 6; ++set, offset += sizeof(Vec4))
        declaration.addElement(1, offset, Ogre::VET_FLOAT4, Ogre::VES_TEXTURE_COORDINATES, set);
    declaration.addElement(1, offset, Ogre::VET_UBYTE4_NORM, Ogre::VES_TEXTURE_COORDINATES, 6);
    declaration.addElement(1, offset + 4, Ogre::VET_UBYTE4_NORM, Ogre::VES_TEXTURE_COORDINATES, 7);
    declaration.addElement(1, offset + 8, Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE);
    vertexData_->vertexBufferBinding->setBinding(0, mesh.vertices);
    vertexData_->vertexCount = mesh.vertices->getNumVertices();
    indexData_->indexBuffer = mesh.indices;
    indexData_->indexCount = mesh.indices->getNumIndexes();
    mRenderOp.vertexData = vertexData_.get();
    mRenderOp.indexData = indexData_.get();
    mRenderOp.useGlobalInstancingVertexBufferIsAvailable = false;
    setMaterial(material);
    setVisibilityFlags(seenBy);
    setRenderQueueGroup(static_cast<uint8_t>(queue));
    setVisible(false);
    mBox.setInfinite();
    scene.getRootSceneNode()->attachObject(this);
}

SolidBatch::~SolidBatch()
{
    detachFromParent();
}

void SolidBatch::Fill(const std::vector<SolidInstance>& solids, bool bounded)
{
    setVisible(!solids.empty());
    if (solids.empty())
        return;
    if (!instances_ || instances_->getNumVertices() < solids.size()) {
        const size_t room = bounded ? solids.size() : std::max<size_t>(64, solids.size() * 3 / 2);
        instances_ = Ogre::HardwareBufferManager::getSingleton().createVertexBuffer(
            sizeof(SolidInstance), room,
            bounded ? Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY
                    : Ogre::HardwareBuffer::HBU_DYNAMIC_WRITE_ONLY_DISCARDABLE);
        instances_->setIsInstanceData(true);
        instances_->setInstanceDataStepRate(1);
        vertexData_->vertexBufferBinding->setBinding(1, instances_);
    }
    instances_->writeData(0, solids.size() * sizeof(SolidInstance), solids.data(), !bounded);
    mRenderOp.numberOfInstances = solids.size();
    if (!bounded)
        return;
    Ogre::AxisAlignedBox box;
    for (const SolidInstance& solid : solids) {
        const Ogre::Vector3 middle = ToOgre(solid.Middle()), reach(solid.Radius());
        box.merge(Ogre::AxisAlignedBox(middle - reach, middle + reach));
    }
    setBoundingBox(box);
}

} // namespace Engine
