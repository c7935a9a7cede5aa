/*
 * Holds a mesh as separate lists that can be edited and turns them into buffers for drawing. After
 * an edit, Changed has to be called: it checks the lists, and notes where each sub-mesh lies among
 * the indices. Pack weaves the lists into one array of vertices, and Handle uploads that when the
 * mesh is drawn, together with coarser forms if the mesh isn't dynamic. GetPart then picks the
 * form that suits the size on the screen. Pack and Handle are const but replace the packed data
 * and the buffers.
 */
#include "engine/drawing/Mesh.h"

#include <cstddef>

#include <meshoptimizer.h>

#include "engine/drawing/Graphics.h"

namespace Engine {
namespace {

// The error in pixels up to which a coarser form may stand in for a finer one.
constexpr float UnseenPixels = 0.8f;
// Below that there is nothing to gain; above it a mesh is seldom small on the screen, and would hold up a frame.
constexpr int FewestTrianglesToCoarsen = 100;
constexpr int MostTrianglesToCoarsen = 6000;

/// What a mesh lacks keeps the usual value.
struct MeshVertex {
    Vector3 position{0}, normal{0, 1, 0};
    Colour32 colour{255, 255, 255, 255};
    Vector2 uv{0}, uv2{0};
};
// Kept apart from MeshVertex and in a buffer of their own, so that meshes without bones don't
// carry them.
struct MeshVertexWeights {
    std::array<uint8_t, 4> bones{};
    std::array<float, 4> weights{};
};

}

// The data between packing and upload. It is released or emptied once the buffers have it.
struct Mesh::Packed {
    std::vector<MeshVertex> vertices;
    std::vector<MeshVertexWeights> weights;
    std::vector<uint32_t> indices;
};

// Owns the names of the vertex array and its buffers, and remembers the context they belong to.
struct Mesh::Buffers {
    int context = Graphics::Context();
    GLuint array = 0, vertices = 0, weights = 0, indices = 0;

    Buffers() {
        glGenVertexArrays(1, &array);
        GLuint made[3];
        glGenBuffers(3, made);
        vertices = made[0];
        weights = made[1];
        indices = made[2];
    }
    ~Buffers() {
        // The names went with their context. In a newer one the same numbers may belong to other
        // meshes, whose buffers would be deleted here.
        if (context != Graphics::Context()) return;
        const GLuint made[]{vertices, weights, indices};
        glDeleteVertexArrays(1, &array);
        glDeleteBuffers(3, made);
    }
};

// Both are defined here because a unique_ptr can only delete Packed and Buffers where their
// definitions are known.
Mesh::Mesh() = default;
Mesh::~Mesh() = default;

void Mesh::Check() const {
    const size_t count = positions.size();
    auto fail = [&](const std::string& what) { throw ArgumentError("mesh \"" + Name() + "\": " + what); };
    // An empty list means that the mesh lacks this input; any other has to have one entry for each
    // position.
    auto fits = [&](size_t size, const char* what) {
        if (size && size != count)
            fail(std::to_string(size) + " " + what + " for " + std::to_string(count) + " vertices");
    };
    fits(normals.size(), "normals");
    fits(colours.size(), "colours");
    fits(uv.size(), "texture coordinates");
    fits(uv2.size(), "second texture coordinates");
    fits(weights.size(), "bone weights");
    for (auto& triangles : subMeshes) {
        // Merge takes the corners in threes and relies on this.
        if (triangles.size() % 3) fail("a triangle lacks corners");
        for (uint32_t index : triangles)
            if (index >= count)
                fail("triangle index " + std::to_string(index) + " outside its " + std::to_string(count) + " vertices");
    }
    // The block of matrices that a draw call sees holds no more than this.
    if (bindPoses.size() > Graphics::LargestPlaces) fail(std::to_string(bindPoses.size()) + " bones are too many");
    // A weight of 0 may name any bone, so unused places need no valid number.
    for (auto& weight : weights)
        for (size_t i = 0; i < 4; ++i)
            if (weight.weight[i] != 0 && weight.bone[i] >= bindPoses.size())
                fail("bone " + std::to_string(weight.bone[i]) + " of " + std::to_string(bindPoses.size()));
}

void Mesh::Changed() {
    Check();
    vertexCount = static_cast<int>(positions.size());
    // Each part is a first index and a count: sub-meshes of 6 and 9 indices give {0, 6} and {6,
    // 9}. Pack has to append them in this same order.
    parts.clear();
    int first = 0;
    for (auto& triangles : subMeshes) {
        parts.push_back({first, static_cast<int>(triangles.size())});
        first += static_cast<int>(triangles.size());
    }
    hasWeights = !weights.empty();
    // Without buffers, the first Handle does the packing. With them, the fresh data waits for the
    // next Handle to upload it.
    if (buffers) Pack(); // many meshes of a model are never drawn
    RecalculateBounds();
}

void Mesh::Pack() const {
    if (!packed) packed = std::make_unique<Packed>();
    auto& [vertices, bones, indices] = *packed;
    const size_t count = positions.size();
    vertices.resize(count);
    bones.resize(weights.size());
    indices.clear();
    // They point to indices behind the sub-meshes, which have just been dropped.
    coarserForms.clear();
    for (size_t i = 0; i < count; ++i) {
        MeshVertex vertex{.position = positions[i]};
        if (!normals.empty()) vertex.normal = normals[i];
        if (!colours.empty()) vertex.colour = colours[i];
        if (!uv.empty()) vertex.uv = uv[i];
        if (!uv2.empty()) vertex.uv2 = uv2[i];
        vertices[i] = vertex;
    }
    for (size_t i = 0; i < weights.size(); ++i) bones[i] = {weights[i].bone, weights[i].weight};
    for (auto& triangles : subMeshes) indices.insert(indices.end(), triangles.begin(), triangles.end());
}

// Adds only indices; all forms share the same vertices. Needs packed data with at least one
// vertex, which Handle sees to.
void Mesh::AddCoarserForms() const {
    const std::vector<MeshVertex>& vertices = packed->vertices;
    std::vector<uint32_t>& indices = packed->indices;
    const float* points = &vertices[0].position.x;
    // meshoptimizer takes errors as a share of the mesh's size, and this factor turns them into
    // the mesh's own units: a share of 0.015 at a size of 2 is an error of 0.03.
    const float size = meshopt_simplifyScale(points, vertices.size(), sizeof(MeshVertex));
    std::vector<uint32_t> fewer;
    for (int subMesh = 0; subMesh < SubMeshCount(); ++subMesh) {
        // Starts as the whole sub-mesh. Each form that is kept becomes the source for the next
        // one, which saves work.
        Part finer = parts[static_cast<size_t>(subMesh)];
        // Parts count indices, three to a triangle, so the limits are 300 and 18000.
        if (finer.count < 3 * FewestTrianglesToCoarsen || finer.count > 3 * MostTrianglesToCoarsen) continue;
        for (const float shareOfSize : {0.006f, 0.015f, 0.035f, 0.08f}) {
            // The result may be as long as the source, so there has to be room for all of it;
            // afterwards the list is cut to what was written. The wanted count is 0, so the
            // allowed error alone decides how far it goes.
            fewer.resize(static_cast<size_t>(finer.count));
            fewer.resize(meshopt_simplify(fewer.data(), &indices[static_cast<size_t>(finer.first)], fewer.size(),
                                          points, vertices.size(), sizeof(MeshVertex), 0, shareOfSize, 0, nullptr));
            // A larger error would leave nothing either.
            if (fewer.empty()) break;
            // Fewer than 15 in 100 saved isn't worth a form: of 3000 indices at most 2550 may
            // remain. The next larger error is tried from the same source.
            if (static_cast<float>(fewer.size()) > 0.85f * static_cast<float>(finer.count)) continue;
            finer = {static_cast<int>(indices.size()), static_cast<int>(fewer.size())};
            indices.insert(indices.end(), fewer.begin(), fewer.end());
            coarserForms.push_back({subMesh, shareOfSize * size, finer});
        }
    }
}

// The forms of a sub-mesh stand in order of growing error, so the last one that fits is the
// coarsest. At 50 pixels per unit an error of 0.012 makes 0.6 pixels and fits, 0.03 makes 1.5 and
// doesn't. Before the first Handle there are no forms and the whole part is returned. The sub-mesh
// has to exist.
Mesh::Part Mesh::GetPart(int subMesh, float pixelsPerUnit) const {
    Part part = parts[static_cast<size_t>(subMesh)];
    for (const CoarserForm& form : coarserForms)
        if (form.subMesh == subMesh && form.error * pixelsPerUnit <= UnseenPixels) part = form.part;
    return part;
}

void Mesh::Clear() {
    positions.clear();
    normals.clear();
    colours.clear();
    uv.clear();
    uv2.clear();
    weights.clear();
    bindPoses.clear();
    // One empty sub-mesh remains, so triangles can be put into the first one straight away.
    subMeshes.assign(1, {});
    Changed();
}

std::unique_ptr<Mesh> Mesh::Copy() const {
    auto copy = std::make_unique<Mesh>();
    copy->SetName(Name());
    copy->positions = positions;
    copy->normals = normals;
    copy->colours = colours;
    copy->uv = uv;
    copy->uv2 = uv2;
    copy->weights = weights;
    copy->bindPoses = bindPoses;
    copy->subMeshes = subMeshes;
    copy->dynamic = dynamic;
    copy->Changed();
    // Changed has just worked them out from the positions; this brings back bounds that were set
    // by hand.
    copy->bounds = bounds;
    return copy;
}

void Mesh::RecalculateBounds() {
    bounds = {};
    if (positions.empty()) return;
    Vector3 least = positions[0], most = positions[0];
    for (Vector3 position : positions) {
        least = glm::min(least, position);
        most = glm::max(most, position);
    }
    bounds.SetLeastMost(least, most);
}

void Mesh::RecalculateNormals() {
    // Starts from zero, as the normals of all triangles at a vertex are summed up.
    normals.assign(positions.size(), Vector3(0));
    for (auto& triangles : subMeshes)
        for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
            const uint32_t a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
            // The lists may not have been checked yet, so triangles with corners outside are
            // passed over.
            if (a >= positions.size() || b >= positions.size() || c >= positions.size()) continue;
            // Larger triangles count for more.
            const Vector3 normal = Cross(positions[b] - positions[a], positions[c] - positions[a]);
            normals[a] += normal;
            normals[b] += normal;
            normals[c] += normal;
        }
    // A vertex without triangles, or one whose normals cancel out, has no direction; dividing by
    // its length of 0 would give no number.
    for (Vector3& normal : normals) normal = SquaredLength(normal) > 0 ? normal / Length(normal) : Up;
    // A mesh that hasn't been through Changed with vertices is still being built, and its maker
    // makes that call.
    if (vertexCount > 0) Changed();
}

int Mesh::IndexCount(int subMesh) const {
    return subMesh >= 0 && subMesh < SubMeshCount() ? parts[static_cast<size_t>(subMesh)].count : 0;
}

uint32_t Mesh::Handle() const {
    // Buffers of an earlier context are dropped here; their destructor notices the other context
    // and deletes nothing.
    if (buffers && buffers->context != Graphics::Context()) buffers.reset();
    const bool isNew = !buffers;
    if (isNew) {
        // New buffers are filled from the lists themselves, which may have been edited since the
        // last Changed.
        Check();
        const auto isAsLong = [](const Part& part, const auto& triangles) {
            return part.count == std::ssize(triangles);
        };
        // Compares only the lengths. If they differ, the parts would point to the wrong indices.
        if (!std::ranges::equal(parts, subMeshes, isAsLong) && vertexCount > 0)
            throw InvalidOperationError("mesh \"" + Name() + "\" has other triangles than at its last `Changed`");
        Pack();
        buffers = std::make_unique<Buffers>();
    }
    // Nothing was packed since the last upload, or the mesh is empty, so the buffers stay as they
    // are.
    if (!packed || packed->vertices.empty()) return buffers->array;

    // A dynamic mesh is uploaded again after its changes, and simplifying it each time would cost
    // too much.
    if (!dynamic) AddCoarserForms();
    const GLenum usage = dynamic ? GL_DYNAMIC_DRAW : GL_STATIC_DRAW;
    auto fill = [&](GLenum target, GLuint buffer, const auto& list) {
        glBindBuffer(target, buffer);
        glBufferData(target, static_cast<GLsizeiptr>(list.size() * sizeof(list[0])), list.data(), usage);
    };
    auto input = [](GLuint place, GLint size, GLenum type, bool normalised, size_t stride, size_t offset) {
        glVertexAttribPointer(place, size, type, normalised, static_cast<GLsizei>(stride),
                              reinterpret_cast<const void*>(offset));
        glEnableVertexAttribArray(place);
    };
    // Bound first, because the vertex array records the index buffer and the inputs that are set
    // from here on.
    glBindVertexArray(buffers->array);
    fill(GL_ELEMENT_ARRAY_BUFFER, buffers->indices, packed->indices);
    fill(GL_ARRAY_BUFFER, buffers->vertices, packed->vertices);
    // The vertex array remembers these, and refilling a buffer keeps its name, so once is enough.
    // Each input reads from the buffer bound last, here the vertices.
    if (isNew) {
        input(Graphics::Position, 3, GL_FLOAT, false, sizeof(MeshVertex), offsetof(MeshVertex, position));
        input(Graphics::Normal, 3, GL_FLOAT, false, sizeof(MeshVertex), offsetof(MeshVertex, normal));
        // Normalised, so bytes from 0 to 255 reach the shader as 0 to 1.
        input(Graphics::VertexColour, 4, GL_UNSIGNED_BYTE, true, sizeof(MeshVertex), offsetof(MeshVertex, colour));
        input(Graphics::Uv, 2, GL_FLOAT, false, sizeof(MeshVertex), offsetof(MeshVertex, uv));
        input(Graphics::Uv2, 2, GL_FLOAT, false, sizeof(MeshVertex), offsetof(MeshVertex, uv2));
    }
    // Checked at every upload, since a change may add or remove the weights. Bone numbers go in as
    // integers, as they are used to pick a matrix.
    if (hasWeights) {
        fill(GL_ARRAY_BUFFER, buffers->weights, packed->weights);
        glVertexAttribIPointer(Graphics::Bones, 4, GL_UNSIGNED_BYTE, sizeof(MeshVertexWeights), nullptr);
        glEnableVertexAttribArray(Graphics::Bones);
        input(Graphics::Weights, 4, GL_FLOAT, false, sizeof(MeshVertexWeights), offsetof(MeshVertexWeights, weights));
    } else {
        glDisableVertexAttribArray(Graphics::Bones);
        glDisableVertexAttribArray(Graphics::Weights);
    }
    // Either way the next Handle finds no vertices and skips the upload, until Pack fills them
    // again.
    if (dynamic)
        packed->vertices.clear(); // the memory serves the next change
    else
        packed.reset();
    return buffers->array;
}

// Joins the pieces into a single sub-mesh, with their places worked into the vertices. Bone
// weights and bind poses are not taken over. No pieces give an empty mesh.
std::unique_ptr<Mesh> Mesh::Merge(std::span<const Piece> pieces) {
    auto merged = std::make_unique<Mesh>();
    bool hasColours = false, hasUv = false, hasUv2 = false;
    // All pieces are looked at before any is added: one with colours or texture coordinates makes
    // the others need them too.
    for (auto& piece : pieces) {
        if (piece.subMesh < 0 || piece.subMesh >= static_cast<int>(piece.mesh->subMeshes.size()))
            throw ArgumentOutOfRangeError("mesh \"" + piece.mesh->Name() + "\" has no sub-mesh " +
                                          std::to_string(piece.subMesh));
        piece.mesh->Check();
        hasColours |= !piece.mesh->colours.empty();
        hasUv |= !piece.mesh->uv.empty();
        hasUv2 |= !piece.mesh->uv2.empty();
    }
    for (auto& [mesh, place, subMesh] : pieces) {
        // Indices are shifted by the vertices already there: behind a piece of 100 vertices, index
        // 5 becomes 105. All vertices of a mesh are added, even if the chosen sub-mesh uses only
        // some.
        const auto first = static_cast<uint32_t>(merged->positions.size());
        const size_t count = mesh->positions.size();
        const glm::mat3 turned = glm::mat3(place);
        // A mirroring place turns the corners the other way round. Swapping two of them below
        // keeps the front sides in front.
        const bool mirrored = glm::determinant(turned) < 0;
        // Keeps normals upright on their surface under uneven scaling: doubling x turns (1, 1, 0)
        // into (0.5, 1, 0) before normalising, not into (2, 1, 0).
        const glm::mat3 forNormals = glm::transpose(glm::inverse(turned));
        for (size_t i = 0; i < count; ++i) {
            merged->positions.push_back(Vector3(place * Vector4(mesh->positions[i], 1)));
            merged->normals.push_back(mesh->normals.empty() ? Up : Normalised(Vector3(forNormals * mesh->normals[i])));
        }
        // Fills up with the usual value where a piece lacks the list, so its length keeps matching
        // the positions, as Check demands.
        auto append = [&](auto& to, const auto& from, bool wanted, auto usual) {
            if (!wanted) return;
            if (from.empty())
                to.insert(to.end(), count, usual);
            else
                to.insert(to.end(), from.begin(), from.end());
        };
        append(merged->colours, mesh->colours, hasColours, Colour32{255, 255, 255, 255});
        append(merged->uv, mesh->uv, hasUv, Vector2(0));
        append(merged->uv2, mesh->uv2, hasUv2, Vector2(0));
        const auto& triangles = mesh->subMeshes[static_cast<size_t>(subMesh)];
        for (size_t i = 0; i < triangles.size(); i += 3) {
            const uint32_t a = first + triangles[i], b = first + triangles[i + 1], c = first + triangles[i + 2];
            merged->subMeshes[0].insert(merged->subMeshes[0].end(), {a, mirrored ? c : b, mirrored ? b : c});
        }
    }
    merged->Changed();
    return merged;
}

}
