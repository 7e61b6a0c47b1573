/*
 * Draws a list of quads as one indexed object of the scene. The constructor sets up the vertex
 * layout and attaches the object hidden; each Fill replaces the whole content and shows it, or
 * hides it when the list is empty. The buffers grow with the largest list and are then used again.
 */
#include "engine/screen/QuadBatch.h"

#include <OgreHardwareBufferManager.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>

#include <algorithm>

namespace Engine {

QuadBatch::QuadBatch(Ogre::SceneManager& scene, const Ogre::MaterialPtr& material, uint32_t seenBy,
                     uint8_t queue)
    : vertexData_(std::make_unique<Ogre::VertexData>()), indexData_(std::make_unique<Ogre::IndexData>())
{
    // The offsets and types must match QuadVertex, whose bytes are copied as they are; the shader
    // finds `first`, `second` and `color2` as texture coordinates 0, 1 and 2.
    Ogre::VertexDeclaration& declaration = *vertexData_->vertexDeclaration;
    declaration.addElement(0, offsetof(QuadVertex, position), Ogre::VET_FLOAT3, Ogre::VES_POSITION);
    declaration.addElement(0, offsetof(QuadVertex, first), Ogre::VET_FLOAT4, Ogre::VES_TEXTURE_COORDINATES,
                           0);
    declaration.addElement(0, offsetof(QuadVertex, second), Ogre::VET_FLOAT4, Ogre::VES_TEXTURE_COORDINATES,
                           1);
    declaration.addElement(0, offsetof(QuadVertex, color), Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE);
    declaration.addElement(0, offsetof(QuadVertex, color2), Ogre::VET_UBYTE4_NORM,
                           Ogre::VES_TEXTURE_COORDINATES, 2);
    mRenderOp.vertexData = vertexData_.get();
    mRenderOp.indexData = indexData_.get();
    mBox.setInfinite();
    setMaterial(material);
    setVisibilityFlags(seenBy);
    setRenderQueueGroup(queue);
    // There are no buffers before the first Fill, so nothing may be drawn yet.
    setVisible(false);
    scene.getRootSceneNode()->attachObject(this);
}

QuadBatch::~QuadBatch()
{
    // The scene must let go of the object before its vertex and index data are destroyed.
    detachFromParent();
}

void QuadBatch::Fill(const std::vector<std::array<QuadVertex, 4>>& quads)
{
    setVisible(!quads.empty());
    if (quads.empty())
        return;
    // Room grows by half again, from at least 64: 10 quads reserve 64, and 100 reserve 150. The
    // first list with quads always comes through here.
    if (room_ < quads.size()) {
        room_ = std::max<size_t>(64, quads.size() * 3 / 2);
        auto& buffers = Ogre::HardwareBufferManager::getSingleton();
        vertexData_->vertexBufferBinding->setBinding(
            0, buffers.createVertexBuffer(sizeof(QuadVertex), room_ * 4,
                                          Ogre::HardwareBuffer::HBU_DYNAMIC_WRITE_ONLY_DISCARDABLE));
        std::vector<uint32_t> indices;
        // Two triangles for each quad, sharing the diagonal from corner 0 to corner 2; the second
        // quad gets 4, 5, 6, 4, 6, 7. They depend only on the room, so they are written once for
        // each size and not with every Fill.
        for (uint32_t first = 0; first < room_ * 4; first += 4)
            for (const uint32_t corner : {0, 1, 2, 0, 2, 3})
                indices.push_back(first + corner);
        indexData_->indexBuffer = buffers.createIndexBuffer(
            Ogre::HardwareIndexBuffer::IT_32BIT, indices.size(), Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
        indexData_->indexBuffer->writeData(0, indices.size() * sizeof(uint32_t), indices.data());
    }
    // The arrays lie one after another without gaps, so they go over in one piece; the old content
    // is discarded.
    vertexData_->vertexBufferBinding->getBuffer(0)->writeData(0, quads.size() * sizeof(quads[0]),
                                                              quads.data(), true);
    // Only the filled part is drawn: 10 quads use 40 vertices and 60 indices, whatever the room.
    vertexData_->vertexCount = quads.size() * 4;
    indexData_->indexCount = quads.size() * 6;
}

} // namespace Engine
