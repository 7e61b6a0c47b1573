/*
 * Turns what ImGui paints in a frame into geometry that OGRE draws as one object of the scene.
 * Begin opens the ImGui frame, loading the font texture first if there is none; End closes it and
 * copies all lists into one vertex and one index buffer. When the scene is rendered, preRender
 * walks the same commands in the same order and draws each with its own texture and clipping area.
 * The draw data stays in ImGui between End and preRender, so the next Begin must wait until the
 * picture is drawn.
 */
#include "engine/screen/InterfaceDrawing.h"

#include "engine/screen/Finish.h"
#include "engine/screen/Shaders.h"

#include <OgreHardwareBufferManager.h>
#include <OgreHardwarePixelBuffer.h>
#include <OgrePass.h>
#include <OgreRenderQueue.h>
#include <OgreRenderSystem.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <OgreTechnique.h>
#include <OgreTextureManager.h>
#include <OgreTextureUnitState.h>

#include <imgui.h>

#include <vector>

namespace Engine {

InterfaceDrawing::InterfaceDrawing(Ogre::SceneManager& scene, Shaders& shaders)
    : shaders_(shaders), vertexData_(std::make_unique<Ogre::VertexData>()),
      indexData_(std::make_unique<Ogre::IndexData>())
{
    ImGui::CreateContext();
    ImGui::GetIO().IniFilename = nullptr;
    // Lets ImGui put more than 65536 vertices in a list while its indices have 16 bits: a command
    // then brings a VtxOffset, which End adds.
    ImGui::GetIO().BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;

    // The layout must match ImDrawVert byte for byte, since End copies whole vertices into the
    // buffer.
    Ogre::VertexDeclaration& declaration = *vertexData_->vertexDeclaration;
    declaration.addElement(0, offsetof(ImDrawVert, pos), Ogre::VET_FLOAT2, Ogre::VES_POSITION);
    declaration.addElement(0, offsetof(ImDrawVert, uv), Ogre::VET_FLOAT2, Ogre::VES_TEXTURE_COORDINATES, 0);
    declaration.addElement(0, offsetof(ImDrawVert, col), Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE);
    mRenderOp.vertexData = vertexData_.get();
    mRenderOp.indexData = indexData_.get();
    // The box is infinite so that the interface is not culled, wherever the camera looks.
    mBox.setInfinite();

    const Ogre::MaterialPtr material = Shaders::MakeMaterial("interface");
    Ogre::Pass& pass = shaders.AddPass(*material, "", {"interface.vert"}, {"interface.frag"}, {"sheet"});
    pass.setSceneBlending(Ogre::SBT_TRANSPARENT_ALPHA);
    // Order alone decides what covers what: depth is neither tested nor written, and later
    // commands lie over earlier ones.
    pass.setDepthCheckEnabled(false);
    pass.setDepthWriteEnabled(false);
    pass.setCullingMode(Ogre::CULL_NONE);
    pass.getTextureUnitState(0)->setTextureFiltering(Ogre::FO_LINEAR, Ogre::FO_LINEAR, Ogre::FO_NONE);
    setMaterial(material);
    setVisibilityFlags(Finish::InterfaceFlag);
    setRenderQueueGroup(Ogre::RENDER_QUEUE_OVERLAY);
    scene.getRootSceneNode()->attachObject(this);
}

InterfaceDrawing::~InterfaceDrawing()
{
    // Detached first, so that the scene can't call preRender once ImGui's draw data is gone.
    detachFromParent();
    ImGui::DestroyContext();
}

void* InterfaceDrawing::IdOf(const Ogre::TexturePtr& texture)
{
    // The handle itself is carried in the pointer and is not an address; preRender casts it back.
    return reinterpret_cast<void*>(static_cast<uintptr_t>(texture->getHandle()));
}

void InterfaceDrawing::LoadFonts()
{
    unsigned char* pixels = nullptr;
    int width = 0, height = 0;
    ImGui::GetIO().Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
    // The old texture has to go before another can be made under the same name.
    if (fonts_)
        Ogre::TextureManager::getSingleton().remove(fonts_);
    fonts_ = Ogre::TextureManager::getSingleton().createManual(
        "fonts", Ogre::RGN_DEFAULT, Ogre::TEX_TYPE_2D, static_cast<unsigned>(width),
        static_cast<unsigned>(height), 0, Ogre::PF_BYTE_RGBA);
    fonts_->getBuffer()->blitFromMemory(Ogre::PixelBox(
        static_cast<unsigned>(width), static_cast<unsigned>(height), 1, Ogre::PF_BYTE_RGBA, pixels));
    // Text commands carry this ID, so it has to be set before any text is painted; it also keeps
    // Begin from loading again.
    ImGui::GetIO().Fonts->SetTexID(IdOf(fonts_));
    // Where a material has none, a picture that warns of it is made first, which takes several frames.
    getMaterial()->getTechnique(0)->getPass(0)->getTextureUnitState(0)->setTexture(fonts_);
}

void InterfaceDrawing::Begin(float width, float height, float seconds)
{
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = {width, height};
    io.DeltaTime = seconds;
    // NewFrame needs a finished font atlas, so this can't come after it.
    if (!io.Fonts->TexID)
        LoadFonts();
    ImGui::NewFrame();
}

void InterfaceDrawing::End()
{
    ImGui::Render();
    const ImDrawData& data = *ImGui::GetDrawData();
    // With nothing to draw the object is hidden and the buffers stay as they were.
    setVisible(data.TotalIdxCount > 0);
    if (data.TotalIdxCount == 0)
        return;
    auto& buffers = Ogre::HardwareBufferManager::getSingleton();
    const auto vertexCount = static_cast<size_t>(data.TotalVtxCount);
    const auto indexCount = static_cast<size_t>(data.TotalIdxCount);
    const auto& binding = vertexData_->vertexBufferBinding;
    // Half as much again is reserved, so that a growing interface doesn't need a new buffer in
    // each frame: 1000 vertices make room for 1500.
    if (!binding->isBufferBound(0) || binding->getBuffer(0)->getNumVertices() < vertexCount)
        binding->setBinding(
            0, buffers.createVertexBuffer(sizeof(ImDrawVert), vertexCount * 3 / 2,
                                          Ogre::HardwareBuffer::HBU_DYNAMIC_WRITE_ONLY_DISCARDABLE));
    if (!indexData_->indexBuffer || indexData_->indexBuffer->getNumIndexes() < indexCount)
        indexData_->indexBuffer =
            buffers.createIndexBuffer(Ogre::HardwareIndexBuffer::IT_32BIT, indexCount * 3 / 2,
                                      Ogre::HardwareBuffer::HBU_DYNAMIC_WRITE_ONLY_DISCARDABLE);
    // One buffer for all lists: each command's indices are moved to where its vertices lie.
    std::vector<ImDrawVert> vertices;
    std::vector<uint32_t> indices;
    vertices.reserve(vertexCount);
    indices.reserve(indexCount);
    for (int i = 0; i < data.CmdListsCount; ++i) {
        const ImDrawList& list = *data.CmdLists[i];
        // Where this list's vertices begin in the common buffer. If 100 came before, index 5 of a
        // command with VtxOffset 0 becomes 105.
        const auto first = static_cast<uint32_t>(vertices.size());
        vertices.insert(vertices.end(), list.VtxBuffer.begin(), list.VtxBuffer.end());
        for (const ImDrawCmd& command : list.CmdBuffer)
            for (unsigned j = 0; j < command.ElemCount; ++j)
                indices.push_back(first + command.VtxOffset +
                                  list.IdxBuffer[static_cast<int>(command.IdxOffset + j)]);
    }
    // The last argument discards the old content, so the write need not wait for a picture still
    // being drawn from it.
    binding->getBuffer(0)->writeData(0, vertices.size() * sizeof(ImDrawVert), vertices.data(), true);
    indexData_->indexBuffer->writeData(0, indices.size() * sizeof(uint32_t), indices.data(), true);
    // The index count is left to preRender, which sets it for each command.
    vertexData_->vertexCount = vertices.size();
    shaders_.Set("displaySize", Ogre::Vector2(data.DisplaySize.x, data.DisplaySize.y));
}

bool InterfaceDrawing::preRender(Ogre::SceneManager*, Ogre::RenderSystem* system)
{
    const ImDrawData& data = *ImGui::GetDrawData();
    size_t first = 0;
    for (int i = 0; i < data.CmdListsCount; ++i)
        for (const ImDrawCmd& command : data.CmdLists[i]->CmdBuffer) {
            // End laid the indices down command by command, so a running sum finds them: counts of
            // 6, 12 and 6 start at 0, 6 and 18. The sum must grow before any command is skipped,
            // or all later ones would draw the wrong triangles.
            indexData_->indexStart = first;
            indexData_->indexCount = command.ElemCount;
            first += command.ElemCount;
            const ImVec4 clip = command.ClipRect;
            // Kept within the picture: in one of 1280 by 720, a clip from (-5, 10) to (2000, 50)
            // becomes (0, 10) to (1280, 50).
            const Ogre::Rect area(static_cast<int32_t>(std::max(clip.x, 0.0f)),
                                  static_cast<int32_t>(std::max(clip.y, 0.0f)),
                                  static_cast<int32_t>(std::min(clip.z, data.DisplaySize.x)),
                                  static_cast<int32_t>(std::min(clip.w, data.DisplaySize.y)));
            if (command.ElemCount == 0 || area.left >= area.right || area.top >= area.bottom)
                continue;
            const auto handle =
                static_cast<Ogre::ResourceHandle>(reinterpret_cast<uintptr_t>(command.TextureId));
            const auto texture = Ogre::static_pointer_cast<Ogre::Texture>(
                Ogre::TextureManager::getSingleton().getByHandle(handle));
            // A texture removed since it was painted is no longer found by its handle, and its
            // command is left out.
            if (!texture)
                continue;
            // Replaces the font texture that the material holds, for this command.
            system->_setTexture(0, true, texture);
            system->setScissorTest(true, area);
            system->_render(mRenderOp);
        }
    // Otherwise the last command's area would cut off what is drawn afterwards. False tells OGRE
    // that the drawing is done, so it doesn't render the operation once more.
    system->setScissorTest(false);
    return false;
}

} // namespace Engine
