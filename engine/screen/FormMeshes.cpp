#include "engine/screen/FormMeshes.h"

#include "engine/math/Math.h"
#include "engine/visual/Solid.h"

#include <OgreHardwareBufferManager.h>

#include <algorithm>
#include <cmath>
#include <vector>

namespace Engine {

namespace {

constexpr float Turn = 6.2831853f;

struct Vertex
{
    Vec3 corner, bulge;
};

struct Builder
{
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;

    // A grid of vertices that was added row by row.
    void Weave(size_t first, size_t rows, size_t columns)
    {
        for (size_t row = 0; row + 1 < rows; ++row)
            for (size_t column = 0; column + 1 < columns; ++column) {
                const auto a = static_cast<uint16_t>(first + row * columns + column);
                const auto b = static_cast<uint16_t>(a + 1), c = static_cast<uint16_t>(a + columns);
                const auto d = static_cast<uint16_t>(c + 1);
                indices.insert(indices.end(), {a, b, c, b, d, c});
            }
    }

    FormMeshes::Mesh Finish() const
    {
        auto& buffers = Ogre::HardwareBufferManager::getSingleton();
        FormMeshes::Mesh mesh;
        mesh.vertices = buffers.createVertexBuffer(sizeof(Vertex), vertices.size(),
                                                   Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
        mesh.vertices->writeData(0, mesh.vertices->getSizeInBytes(), vertices.data());
        mesh.indices = buffers.createIndexBuffer(Ogre::HardwareIndexBuffer::IT_16BIT, indices.size(),
                                                 Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
        mesh.indices->writeData(0, mesh.indices->getSizeInBytes(), indices.data());
        return mesh;
    }
};

// Each edge is rounded off in `steps` on either side of it; none keeps it sharp.
FormMeshes::Mesh MakeBox(int steps)
{
    std::vector<std::pair<float, float>> lines; // corner, slope of the bulge
    for (int i = steps; i >= 0; --i)
        lines.emplace_back(-1.0f, -std::tan(Turn / 8 * static_cast<float>(i) / std::max(steps, 1)));
    for (int i = 0; i <= steps; ++i)
        lines.emplace_back(1.0f, std::tan(Turn / 8 * static_cast<float>(i) / std::max(steps, 1)));
    Builder builder;
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {-1.0f, 1.0f}) {
            const size_t first = builder.vertices.size();
            for (const auto& [cornerU, slopeU] : lines)
                for (const auto& [cornerV, slopeV] : lines) {
                    Vertex vertex;
                    const int u = (axis + 1) % 3, v = (axis + 2) % 3;
                    // The order of u and v gives both sides the same sense of rotation.
                    vertex.corner[axis] = vertex.bulge[axis] = side;
                    vertex.corner[side > 0 ? u : v] = cornerU;
                    vertex.corner[side > 0 ? v : u] = cornerV;
                    vertex.bulge[side > 0 ? u : v] = slopeU;
                    vertex.bulge[side > 0 ? v : u] = slopeV;
                    vertex.bulge = Normalized(vertex.bulge);
                    builder.vertices.push_back(vertex);
                }
            builder.Weave(first, lines.size(), lines.size());
        }
    return builder.Finish();
}

FormMeshes::Mesh MakeRound(int segments, int steps)
{
    Builder builder;
    std::vector<std::pair<Vec2, Vec2>> profile; // corner and bulge: outwards, up
    profile.push_back({{0, -1}, {0, -1}});
    for (int i = 0; i <= steps; ++i) {
        const float angle = Turn / 4 * (static_cast<float>(i) / static_cast<float>(steps) - 1);
        profile.push_back({{1, -1}, {std::cos(angle), std::sin(angle)}});
    }
    for (int i = 0; i <= steps; ++i) {
        const float angle = Turn / 4 * static_cast<float>(i) / static_cast<float>(steps);
        profile.push_back({{1, 1}, {std::cos(angle), std::sin(angle)}});
    }
    profile.push_back({{0, 1}, {0, 1}});
    for (int i = 0; i <= segments; ++i) {
        const float angle = Turn * static_cast<float>(i) / static_cast<float>(segments);
        const float x = std::cos(angle), z = -std::sin(angle);
        for (const auto& [corner, bulge] : profile)
            builder.vertices.push_back(
                {{corner.x * x, corner.y, corner.x * z}, {bulge.x * x, bulge.y, bulge.x * z}});
    }
    builder.Weave(0, static_cast<size_t>(segments) + 1, profile.size());
    return builder.Finish();
}

FormMeshes::Mesh MakeRing(int segments, int sides)
{
    Builder builder;
    for (int i = 0; i <= segments; ++i) {
        const float angle = Turn * static_cast<float>(i) / static_cast<float>(segments);
        const float x = std::cos(angle), z = -std::sin(angle);
        for (int j = 0; j <= sides; ++j) {
            const float around = Turn * static_cast<float>(j) / static_cast<float>(sides);
            const float out = std::cos(around);
            builder.vertices.push_back({{x, 0, z}, {out * x, std::sin(around), out * z}});
        }
    }
    builder.Weave(0, static_cast<size_t>(segments) + 1, static_cast<size_t>(sides) + 1);
    return builder.Finish();
}

} // namespace

FormMeshes::FormMeshes()
{
    meshes_[SharpBox] = MakeBox(0);
    meshes_[Box] = MakeBox(1);
    meshes_[FineBox] = MakeBox(2);
    meshes_[SmallRound] = MakeRound(8, 2);
    meshes_[Round] = MakeRound(14, 3);
    meshes_[FineRound] = MakeRound(22, 5);
    meshes_[WideRound] = MakeRound(56, 2);
    meshes_[Ring] = MakeRing(36, 8);
    meshes_[Floor] = meshes_[SharpBox];
}

FormMeshes::Kind FormMeshes::For(const Form& form, float metre)
{
    return For(form, {0.5f / metre, 14 / metre, 20 / metre, 50 / metre, 1000 / metre});
}

FormMeshes::Kind FormMeshes::ForScenery(const Form& form, float scale)
{
    return For(form, {0.024f / scale, 0.2f / scale, 0.28f / scale, 2 / scale, 4 / scale});
}

FormMeshes::Kind FormMeshes::For(const Form& form, const Limits& limits)
{
    const float largest = std::max({form.size.x, form.size.y, form.size.z});
    switch (form.kind) {
    case FormKind::Ground:
        return Floor;
    case FormKind::Box:
    case FormKind::Wedge:
        return form.rounding <= limits.boxRounding   ? SharpBox
               : form.rounding < limits.fineRounding ? Box
                                                     : FineBox;
    case FormKind::Ring:
        return Ring;
    default:
        if (form.size.y < largest * 0.12f && largest > limits.fineRound) // a disc shows its corners
            return WideRound;
        return largest > limits.wide        ? WideRound
               : largest < limits.round     ? SmallRound
               : largest < limits.fineRound ? Round
                                            : FineRound;
    }
}

} // namespace Engine
