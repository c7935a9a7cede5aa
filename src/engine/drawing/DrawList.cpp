/*
 * Collects what one camera sees, sorts and joins it, and hands it to OpenGL. Begin empties the
 * lists and sets the view; the Add functions then append items, with rows of matrices for meshes
 * and finished vertices for batches. Draw sorts indices of the items, groups neighbours into runs,
 * uploads their data and issues one draw call per run. Items keep pointers to materials, values,
 * meshes and textures, so these must live until Draw is done. Places are stored less `origin`,
 * which the uploaded camera matrix adds again.
 */
#include "engine/drawing/DrawList.h"

#include "engine/base/Log.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/ShaderSource.h"
#include "engine/drawing/Shading.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

constexpr int TrianglesPerHandOver = 8000; // measured: 3,000 is slower than never

/// Buffers of the driver that are filled anew for each picture.
struct Streams {
    int context = 0;
    GLuint globals = 0, camera = 0, places = 0, vertexArray = 0, vertices = 0, indices = 0;
    GLint alignment = 16;

    static Streams& Get() {
        static Streams streams;
        if (streams.context != Graphics::Context()) streams.Make();
        return streams;
    }
    void Make() {
        context = Graphics::Context();
        GLuint made[5];
        glGenBuffers(5, made);
        globals = made[0];
        camera = made[1];
        places = made[2];
        vertices = made[3];
        indices = made[4];
        glGetIntegerv(GL_UNIFORM_BUFFER_OFFSET_ALIGNMENT, &alignment);
        glGenVertexArrays(1, &vertexArray);
        // The vertex array records the index buffer bound while it is bound, and each attribute
        // records the vertex buffer bound at its call. Both buffers therefore have to be bound
        // before the inputs are described.
        glBindVertexArray(vertexArray);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
        glBindBuffer(GL_ARRAY_BUFFER, vertices);
        auto input = [](GLuint place, GLint size, GLenum type, size_t offset) {
            glVertexAttribPointer(place, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                                  reinterpret_cast<const void*>(offset));
            glEnableVertexAttribArray(place);
        };
        input(Graphics::Position, 3, GL_FLOAT, offsetof(Vertex, position));
        input(Graphics::VertexColour, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, colour));
        input(Graphics::Uv, 2, GL_FLOAT, offsetof(Vertex, uv));
        input(Graphics::Uv2, 2, GL_FLOAT, offsetof(Vertex, uv2));
        glVertexAttrib3f(Graphics::Normal, 0, 0, -1);
    }
};

template <class T> void FillStream(GLenum target, GLuint buffer, const std::vector<T>& list) {
    glBindBuffer(target, buffer);
    glBufferData(target, static_cast<GLsizeiptr>(list.size() * sizeof(T)), list.data(), GL_STREAM_DRAW);
}

float LargestScale(const Matrix& place) {
    return std::max({Length(Vector3(place[0])), Length(Vector3(place[1])), Length(Vector3(place[2]))});
}

}

CallbackList<DrawList&>& DrawList::OnCollect() {
    static auto& list = *new CallbackList<DrawList&>;
    return list;
}

void DrawList::Begin(const Camera* newCamera, const Matrix& newViewProjection, const Matrix& culling, int newWidth,
                     int newHeight) {
    camera = newCamera;
    viewProjection = newViewProjection;
    width = newWidth;
    height = newHeight;
    eye = camera ? camera->GetTransform().Position() : Vector3(0);
    // Near z = 10000 neighbouring floats lie about 0.001 apart. Taking the eye's z off each place
    // keeps the small differences near the camera.
    origin = {0, 0, eye.z};
    const Rotation turned = camera ? camera->GetTransform().WorldRotation() : NoRotation;
    forward = Rotate(turned, Forward);
    aside = Rotate(turned, Right);
    upwards = Rotate(turned, Up);
    // Matrices are stored by columns, so a row is gathered from all four. A point is inside when
    // -w <= x <= w, which gives the planes row 3 + row 0 and row 3 - row 0; y and z follow alike.
    // Their normals point inwards and aren't of length 1, which is enough for the sign that Sees
    // asks for.
    auto row = [&](int i) { return Vector4(culling[0][i], culling[1][i], culling[2][i], culling[3][i]); };
    for (int i = 0; i < 3; ++i) {
        planes[size_t(i) * 2] = row(3) + row(i);
        planes[size_t(i) * 2 + 1] = row(3) - row(i);
    }
    items.clear();
    rows.clear();
    vertices.clear();
    indices.clear();
    drawn = {};
}

float DrawList::DistanceOf(Vector3 world) const {
    return camera && !camera->orthographic ? Distance(world, eye) : Dot(world - eye, forward);
}

float DrawList::PixelsPerUnitAt(Vector3 world) const {
    // w is the depth in perspective and 1 in an orthographic view. The picture is 2 units high in
    // clip space, hence the half: a height of 1000 with a stretch of 0.2 and w = 1 gives 100
    // pixels per unit. The lower limit keeps points at or behind the eye from dividing by zero or
    // turning negative.
    const float depth = (viewProjection * Vector4(world, 1)).w;
    const float stretch = Length(Vector3(viewProjection[0].y, viewProjection[1].y, viewProjection[2].y));
    return 0.5f * static_cast<float>(height) * stretch / std::max(depth, 0.001f);
}

bool DrawList::Sees(const Bounds& bounds) const {
    Bounds bent = bounds;
    const Vector3 far = Shading::Get().Bend(bounds.Most(), eye), near = Shading::Get().Bend(bounds.Least(), eye);
    // What lies between the corners may not be bent at all: a sky stands all round the eye.
    if (far != Vector3(0) || near != Vector3(0))
        bent.SetLeastMost(bounds.Least() + glm::min(glm::min(near, far), Zero),
                          bounds.Most() + glm::max(glm::max(near, far), Zero));
    for (const Vector4& plane : planes) {
        const Vector3 normal(plane);
        // The corner farthest along the plane's normal decides: if even that lies outside, the
        // whole box does. A box outside near a corner of the view can still pass, which costs a
        // draw but loses nothing.
        if (Dot(normal, bent.centre) + Dot(glm::abs(normal), bent.extents) + plane.w < 0) return false;
    }
    return true;
}

// The pointer holds only until the next item is added, as the vector may move. Returns null, with
// nothing added, when the material has no shader or the shader no source.
DrawList::Item* DrawList::NewItem(const Material& material, const ShaderValues* values, int sortingOrder, Vector3 at) {
    const Shader* shader = material.GetShader();
    if (!shader || !shader->Source()) return nullptr;
    Item& item = items.emplace_back();
    item.material = &material;
    item.values = values && !values->Empty() ? values : nullptr;
    item.shader = shader->Source();
    item.order = sortingOrder;
    item.queue = material.queue;
    item.distance = DistanceOf(at);
    item.rows = static_cast<uint32_t>(rows.size());
    return &item;
}

DrawList::Item* DrawList::NewMeshItem(const Mesh& mesh, int subMesh, const Material& material,
                                      const ShaderValues* values, Vector3 at, float scale, int sortingOrder) {
    if (mesh.IndexCount(subMesh) == 0) return nullptr;
    Item* item = NewItem(material, values, sortingOrder, at);
    if (!item) return nullptr;
    const Mesh::Part part = mesh.GetPart(subMesh, scale * PixelsPerUnitAt(at));
    item->mesh = &mesh;
    item->first = static_cast<uint32_t>(part.first);
    item->count = static_cast<uint32_t>(part.count);
    return item;
}

void DrawList::AddRows(Item& item, const Matrix& place) {
    // Three rows of four numbers: the last row of a place is 0, 0, 0, 1 and needn't be sent. With
    // origin z at 1000, a place at z = 1005 is stored as 5. Rows land at the end of the list, so
    // they have to be added before the next item is begun.
    for (int i = 0; i < 3; ++i) rows.emplace_back(place[0][i], place[1][i], place[2][i], place[3][i] - origin[i]);
    item.rowCount += 3;
}

void DrawList::AddMesh(const Mesh& mesh, int subMesh, const Material& material, const ShaderValues* values,
                       const Matrix& place, int sortingOrder) {
    static const ValueId FlipX("_FlipX"), InstanceData("_InstanceData");
    const Surface surface{material, values};
    if (AddReplacement(surface, Vector3(place[3]), sortingOrder)) return;
    const auto* data = surface.Find(InstanceData);
    const bool placesItself = data && !data->numbers.empty();
    const Vector3 centre(place * Vector4(mesh.GetBounds().centre, 1));
    const float scale = placesItself ? std::numeric_limits<float>::infinity() : LargestScale(place);
    Item* item = NewMeshItem(mesh, subMesh, material, values, centre, scale, sortingOrder);
    if (!item) return;
    // A negative determinant means the place turns the shape inside out, which reverses the
    // winding; DrawRun then culls the other side.
    item->mirrored = glm::determinant(glm::mat3(place)) < 0;
    if (placesItself) {
        item->uses |= ShaderSource::Copies;
        const size_t count = std::min(data->numbers.size(), size_t(Graphics::LargestPlaces) * 3);
        rows.insert(rows.end(), data->numbers.begin(), data->numbers.begin() + static_cast<ptrdiff_t>(count));
        item->rowCount = static_cast<uint32_t>(count);
        // The rows are already in the world and come three to a copy: i % 3 is the axis whose
        // position stands in w.
        for (size_t i = 0; i < count; ++i) rows[item->rows + i].w -= origin[static_cast<int>(i % 3)];
        if (count >= 3) item->distance = DistanceOf({data->numbers[0].w, data->numbers[1].w, data->numbers[2].w});
        return;
    }
    Matrix at = place;
    if (surface.Number(FlipX, 1) < 0) at[0] = -at[0];
    AddRows(*item, at);
}

void DrawList::AddSkinned(const Mesh& mesh, int subMesh, const Material& material, const ShaderValues* values,
                          std::span<const Matrix> bones, const Matrix& at, int sortingOrder) {
    const Vector3 position(at[3]);
    if (AddReplacement({material, values}, position, sortingOrder)) return;
    const float scale = LargestScale(bones.empty() ? at : bones.front());
    Item* item = NewMeshItem(mesh, subMesh, material, values, position, scale, sortingOrder);
    if (!item) return;
    item->uses |= ShaderSource::Skinned;
    for (const Matrix& bone : bones) AddRows(*item, bone);
}

// True means the caller is done: the surface was replaced by another shape, or by a shape without
// a mesh, which draws nothing. False leaves the caller to add its own mesh.
bool DrawList::AddReplacement(const Surface& surface, Vector3 at, int sortingOrder) {
    const auto shape = Shading::Get().Replace(surface, at);
    if (!shape) return false;
    if (!shape->mesh) return true;
    Item* item = NewMeshItem(*shape->mesh, 0, surface.material, surface.values, Vector3(shape->place[3]),
                             LargestScale(shape->place), sortingOrder);
    if (item) AddRows(*item, shape->place);
    return true;
}

void DrawList::AddBackdrop(const Material& material, const ShaderValues* values, Texture& picture, int sortingOrder) {
    if (Item* item = NewItem(material, values, sortingOrder, eye)) item->texture = &picture;
}

void DrawList::Add(const DrawBatch& batch) {
    if (!batch.material || batch.vertices.empty()) return;
    Item* item = NewItem(*batch.material, batch.values, batch.sortingOrder, Vector3(batch.place[3]));
    if (!item) return;
    if (batch.distance >= 0) item->distance = batch.distance;
    if (batch.queue >= 0) item->queue = batch.queue;
    item->uses |= ShaderSource::Made;
    item->texture = batch.texture;
    item->stencil = batch.stencil;
    if (batch.clip) {
        // The corners tell which pixels it covers.
        Vector2 least(1e9f), most(-1e9f);
        for (int i = 0; i < 4; ++i) {
            const Vector4 corner = viewProjection * batch.place *
                                   Vector4(batch.clip->x + (i & 1 ? batch.clip->width : 0),
                                           batch.clip->y + (i & 2 ? batch.clip->height : 0), 0, 1);
            const Vector2 pixel = (Vector2(corner) / std::max(corner.w, 1e-6f) * 0.5f + 0.5f) * Vector2(width, height);
            least = glm::min(least, pixel);
            most = glm::max(most, pixel);
        }
        const int x = Clamp(RoundToInt(least.x), 0, width), y = Clamp(RoundToInt(least.y), 0, height);
        item->clipped = true;
        // Both edges are clamped, so width and height can't be negative: in a picture 800 wide,
        // edges at 700 and 900 give x = 700 and width 100, while 900 and 950 give x = 800 and
        // width 0.
        item->clip = {x, y, Clamp(RoundToInt(most.x), x, width) - x, Clamp(RoundToInt(most.y), y, height) - y};
        if (item->clip[2] == 0 || item->clip[3] == 0) return items.pop_back();
    }
    const auto firstVertex = static_cast<uint32_t>(vertices.size());
    item->first = static_cast<uint32_t>(indices.size());
    Matrix place = batch.place;
    place[3] -= Vector4(origin, 0);
    for (Vertex vertex : batch.vertices) {
        // Moved to the world here, so that batches with different places need no matrix of their
        // own and can share a draw call.
        vertex.position = Vector3(place * Vector4(vertex.position, 1));
        vertices.push_back(vertex);
    }
    if (batch.triangles.empty()) {
        for (uint32_t i = firstVertex; i + 4 <= vertices.size(); i += 4)
            for (uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) indices.push_back(i + corner);
    } else {
        for (uint32_t index : batch.triangles) {
            // A bad index takes back the indices, vertices and item of this batch before throwing,
            // so the list stays as it was before the call.
            if (index >= batch.vertices.size()) {
                indices.resize(item->first);
                vertices.resize(firstVertex);
                items.pop_back();
                throw ArgumentError("triangle index " + std::to_string(index) + " outside " +
                                    std::to_string(batch.vertices.size()) + " vertices");
            }
            indices.push_back(firstVertex + index);
        }
    }
    item->count = static_cast<uint32_t>(indices.size()) - item->first;
}

bool DrawList::CanJoin(const Item& a, const Item& b) {
    // DrawRun takes program, values and state from a run's first item, so items that differ in
    // these stay apart. Copies of a mesh share one range of indices, hence the same `first`;
    // batches have their own ranges, which Upload puts side by side.
    if (a.material != b.material || a.values != b.values || a.mesh != b.mesh || a.uses != b.uses ||
        a.mirrored != b.mirrored || a.shader->fillsScreen)
        return false;
    if (a.mesh) return !a.values && a.uses == 0 && a.first == b.first;
    return a.texture == b.texture && a.clipped == b.clipped && a.clip == b.clip && a.stencil == b.stencil;
}

void DrawList::Sort() {
    sorted.resize(items.size());
    for (uint32_t i = 0; i < sorted.size(); ++i) sorted[i] = i;
    // The partition may shuffle items; the index as last key in both sorts below brings back the
    // order of adding among equals.
    const auto blended =
        std::partition(sorted.begin(), sorted.end(), [&](uint32_t i) { return items[i].queue < FirstBlendedQueue; });

    // What covers: equal ones side by side, the nearest first.
    auto kind = [](const Item& item) {
        return std::tuple(item.queue, item.material->InstanceId(), item.mesh ? item.mesh->InstanceId() : 0, item.first);
    };
    std::sort(sorted.begin(), blended, [&](uint32_t x, uint32_t y) {
        const Item &a = items[x], &b = items[y];
        return std::tuple(kind(a), a.distance, x) < std::tuple(kind(b), b.distance, y);
    });
    std::sort(blended, sorted.end(), [&](uint32_t x, uint32_t y) {
        const Item &a = items[x], &b = items[y];
        return std::tuple(a.order, a.queue, -a.distance, x) < std::tuple(b.order, b.queue, -b.distance, y);
    });

    runs.clear();
    const auto firstBlended = static_cast<uint32_t>(blended - sorted.begin());
    uint32_t blendedRuns = 0;
    for (uint32_t i = 0; i < sorted.size(); ++i) {
        if (i == firstBlended) blendedRuns = static_cast<uint32_t>(runs.size());
        // Items are held against the first of the run. A run also ends at LargestPlaces, as the
        // block that DrawRun binds has room for that many places, and at the border to the blended
        // items, where the two parts are ordered differently.
        if (!runs.empty() && i != firstBlended && runs.back().count < Graphics::LargestPlaces &&
            CanJoin(items[sorted[runs.back().first]], items[sorted[i]]))
            ++runs.back().count;
        else
            runs.push_back({i, 1, 0});
    }
    if (firstBlended == sorted.size()) blendedRuns = static_cast<uint32_t>(runs.size());
    // Runs were formed by kind; now they go by queue and distance, so that near ones fill the
    // depth buffer first and hide pixels of later ones. A run's first item is its nearest.
    // `sorted` stays untouched, so each run still points at its own items. Blended runs keep their
    // order.
    std::sort(runs.begin(), runs.begin() + blendedRuns, [&](const Run& x, const Run& y) {
        const Item &a = items[sorted[x.first]], &b = items[sorted[y.first]];
        return std::tuple(a.queue, a.distance, x.first) < std::tuple(b.queue, b.distance, y.first);
    });
}

void DrawList::Upload() {
    Streams& streams = Streams::Get();

    sentRows.clear();
    sentIndices.clear();
    const size_t step = std::max<size_t>(1, static_cast<size_t>(streams.alignment) / sizeof(Vector4));
    for (Run& run : runs) {
        if (items[sorted[run.first]].mesh) {
            // Each mesh run's rows start at a multiple of the alignment, which glBindBufferRange
            // demands. With 256 bytes a step is 16 rows, so after 9 rows the next run starts at
            // row 16, byte 256.
            sentRows.resize((sentRows.size() + step - 1) / step * step);
            run.start = static_cast<uint32_t>(sentRows.size() * sizeof(Vector4));
        } else {
            run.start = static_cast<uint32_t>(sentIndices.size());
        }
        for (uint32_t i = run.first; i < run.first + run.count; ++i) {
            const Item& item = items[sorted[i]];
            if (item.mesh)
                sentRows.insert(sentRows.end(), rows.begin() + item.rows, rows.begin() + item.rows + item.rowCount);
            else if (!item.shader->fillsScreen)
                sentIndices.insert(sentIndices.end(), indices.begin() + item.first,
                                   indices.begin() + item.first + item.count);
        }
    }
    sentRows.resize(sentRows.size() + Graphics::LargestPlaces * 3); // the driver wants a whole block behind each start

    FillStream(GL_UNIFORM_BUFFER, streams.places, sentRows);
    if (!vertices.empty()) {
        // Binding an index buffer changes the current vertex array; without this line it would go
        // into whichever was bound last, such as a mesh's.
        glBindVertexArray(streams.vertexArray);
        FillStream(GL_ARRAY_BUFFER, streams.vertices, vertices);
        FillStream(GL_ELEMENT_ARRAY_BUFFER, streams.indices, sentIndices);
    }

    own.clear();
    for (ValueId id : GlobalValueNames()) own.push_back(ShaderGlobals::Values().GetVector(id));
    FillStream(GL_UNIFORM_BUFFER, streams.globals, own);
    own.clear();
    // Puts `origin` back. Multiplying it in here lets the large parts cancel before the shader
    // sees them.
    const Matrix fromOrigin = viewProjection * Place(origin, NoRotation, One);
    // The shaders' camera block has to list these in the same order: four columns, eye, light,
    // then size and time. Time starts over each hour, because a float that keeps growing loses its
    // fine steps.
    for (int i = 0; i < 4; ++i) own.push_back(fromOrigin[i]);
    own.emplace_back(eye - origin, origin.z);
    own.emplace_back(Light::Direction(), 0);
    const auto w = static_cast<float>(width);
    own.emplace_back(w, static_cast<float>(height), 1 / w, static_cast<float>(std::fmod(Clock::SinceStart(), 3600)));
    FillStream(GL_UNIFORM_BUFFER, streams.camera, own);
    glBindBufferBase(GL_UNIFORM_BUFFER, Graphics::GlobalsBlock, streams.globals);
    glBindBufferBase(GL_UNIFORM_BUFFER, Graphics::CameraBlock, streams.camera);
}

void DrawList::Draw(const Shader* instead) {
    Sort();
    Upload();
    glEnable(GL_DEPTH_TEST);
    glFrontFace(GL_CW);
    int handedOver = drawn.triangles;
    for (const Run& run : runs) {
        Guarded("drawing", [&] { DrawRun(run, instead); });
        // Without a graphics card other threads then fill these pixels while this one prepares the next triangles.
        if (items[sorted[run.first]].shader->fillsScreen || drawn.triangles - handedOver > TrianglesPerHandOver) {
            glFlush();
            handedOver = drawn.triangles;
        }
    }
    // What others expect, clearing among them.
    glColorMask(true, true, true, true);
    glDepthMask(true);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
}

/// Everything that the shader reads, in its order; and what of it is in use.
unsigned DrawList::FillValues(const Item& item, const ShaderSource& shader) {
    unsigned uses = 0;
    own.resize(shader.ValueCount());
    auto find = [&](ValueId id, size_t place) {
        if (item.values)
            if (auto* value = item.values->Find(id)) return value;
        return item.material->values.Find(id, place);
    };
    for (size_t i = 0; i < shader.numbers.size(); ++i) {
        auto& number = shader.numbers[i];
        auto* value = find(number.id, i);
        Vector4& sent = own[shader.PlaceOfNumber(i)];
        sent = value ? value->number : number.usual;
        if (number.isExtra && sent != number.usual) uses |= ShaderSource::Extras;
    }
    for (size_t i = 0; i < shader.textures.size(); ++i) {
        const size_t place = shader.numbers.size() + i;
        auto* value = find(shader.textures[i], place);
        Texture* texture = i == 0 && item.texture ? item.texture : value ? value->texture.Get() : nullptr;
        if (!texture) // the renderer may only have set the place
            if (auto* common = item.material->values.Find(shader.textures[i], place)) texture = common->texture;
        own[shader.PlaceOfTexture(i)] = value ? value->number : Vector4(1, 1, 0, 0);
        if (texture && i == 0) uses |= ShaderSource::Textured;
        glActiveTexture(static_cast<GLenum>(GL_TEXTURE0 + i));
        // White stands in for a missing texture, so the unit doesn't keep that of an earlier run.
        glBindTexture(GL_TEXTURE_2D, (texture ? *texture : Texture::PlainWhite()).Handle());
    }
    glActiveTexture(GL_TEXTURE0);
    // A lit shader needs at least two numbers: the first two places go to FindLight, after the
    // loop above has filled them.
    if (shader.isLit)
        Shading::Get().FindLight({*item.material, item.values}, own[shader.PlaceOfNumber(0)],
                                 own[shader.PlaceOfNumber(1)]);
    return uses;
}

static void SetStencil(const Stencil& stencil) {
    glColorMask(stencil.colours, stencil.colours, stencil.colours, stencil.colours);
    if (stencil.test == Stencil::Test::Always && stencil.change == Stencil::Change::Keep)
        return glDisable(GL_STENCIL_TEST);
    // Both tables are read by enum value, so their order has to follow Test and Change.
    static constexpr GLenum Tests[]{GL_ALWAYS, GL_EQUAL, GL_NOTEQUAL}, Changes[]{GL_KEEP, GL_REPLACE, GL_INCR, GL_DECR};
    glEnable(GL_STENCIL_TEST);
    glStencilMask(stencil.bits);
    glStencilFunc(Tests[static_cast<size_t>(stencil.test)], stencil.value, stencil.bits);
    glStencilOp(GL_KEEP, GL_KEEP, Changes[static_cast<size_t>(stencil.change)]);
}

DrawList::DepthUse DrawList::DepthUseOf(const Item& item, const ShaderSource& shader) {
    static const ValueId Test("_Ztest"), Write("_Zwrite");
    constexpr int Always = 8, Nearest = 4;
    const Surface surface{*item.material, item.values};
    return {.tests = RoundToInt(surface.Number(Test, shader.testsDepth ? Nearest : Always)) != Always,
            .writes = RoundToInt(surface.Number(Write, shader.writesDepth)) != 0};
}

bool DrawList::UsesDepth() const {
    return std::ranges::any_of(items, [](const Item& item) {
        const DepthUse use = DepthUseOf(item, *item.shader);
        return use.tests || use.writes;
    });
}

void DrawList::DrawRun(const Run& run, const Shader* instead) {
    static const ValueId Cull("_Cull"), Blend("_Blend"), ColorMask("_ColorMask"), StencilValue("_Stencil"),
        StencilOp("_StencilOp"), StencilComp("_StencilComp");
    const Item& item = items[sorted[run.first]];
    const ShaderSource& shader = instead && instead->Source() ? *instead->Source() : *item.shader;
    const Surface surface{*item.material, item.values};
    const auto number = [&](ValueId id, int usual) {
        return RoundToInt(surface.Number(id, static_cast<float>(usual)));
    };

    // Comes first, since it fills `own` and tells which variant of the program is needed. What the
    // item asked for when it was added is joined with what its values ask for now.
    const unsigned uses = item.uses | FillValues(item, shader);
    const ShaderSource::Program& program = shader.GetProgram(uses);
    glUseProgram(program.handle);
    if (program.own >= 0) glUniform4fv(program.own, static_cast<GLsizei>(own.size()), &own[0].x);

    const int cull = item.mesh ? number(Cull, shader.cull) : 0;
    if (cull == 0) {
        glDisable(GL_CULL_FACE);
    } else {
        glEnable(GL_CULL_FACE);
        // 1 culls the front and other numbers the back; a mirrored place swaps the two. With 2 and
        // a mirrored item, 2 == 1 is false and differs from true, so the front goes.
        glCullFace((cull == 1) != item.mirrored ? GL_FRONT : GL_BACK);
    }
    const DepthUse depth = DepthUseOf(item, shader);
    // GL_ALWAYS rather than switching the test off, because OpenGL writes no depth while
    // GL_DEPTH_TEST is disabled.
    glDepthFunc(depth.tests ? GL_LEQUAL : GL_ALWAYS);
    glDepthMask(depth.writes);
    const int blend = instead ? shader.blend : number(Blend, shader.blend);
    if (blend == 0) {
        glDisable(GL_BLEND);
    } else {
        glEnable(GL_BLEND);
        // 2 adds light to what is there, other numbers cover it by alpha. Alpha itself adds up as
        // coverage: 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75.
        glBlendFuncSeparate(GL_SRC_ALPHA, blend == 2 ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }
    Stencil stencil = item.stencil;
    // A material's stencil goes before the batch's, but only if its value isn't 0. Value 1 with
    // comparison 6 draws where the stencil isn't 1; other comparisons except 0 draw where it is.
    if (const int value = number(StencilValue, 0)) {
        stencil.value = static_cast<uint8_t>(value);
        if (number(StencilOp, 0) == 2) stencil.change = Stencil::Change::Set;
        if (const int comparison = number(StencilComp, 0))
            stencil.test = comparison == 6 ? Stencil::Test::NotEqual : Stencil::Test::Equal;
    }
    if (number(ColorMask, 15) == 0) stencil.colours = false;
    SetStencil(stencil);
    if (item.clipped) {
        glEnable(GL_SCISSOR_TEST);
        glScissor(item.clip[0], item.clip[1], item.clip[2], item.clip[3]);
    } else {
        glDisable(GL_SCISSOR_TEST);
    }

    Streams& streams = Streams::Get();
    ++drawn.drawCalls;
    if (item.mesh) {
        glBindVertexArray(item.mesh->Handle());
        // A whole block even for a run of one place; the spare rows at the end of the upload keep
        // the last range inside the buffer.
        glBindBufferRange(GL_UNIFORM_BUFFER, Graphics::PlacesBlock, streams.places, run.start,
                          Graphics::LargestPlaces * 3 * sizeof(Vector4));
        glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(item.count), GL_UNSIGNED_INT,
                                reinterpret_cast<const void*>(size_t(item.first) * sizeof(uint32_t)),
                                static_cast<GLsizei>(run.count));
        drawn.triangles += static_cast<int>(item.count / 3 * run.count);
        return;
    }
    glBindVertexArray(streams.vertexArray);
    if (item.shader->fillsScreen) return glDrawArrays(GL_TRIANGLES, 0, 3);
    uint32_t count = 0;
    // Joined batches lie side by side in the index list, so one call from the run's start draws
    // them all.
    for (uint32_t i = run.first; i < run.first + run.count; ++i) count += items[sorted[i]].count;
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(size_t(run.start) * sizeof(uint32_t)));
    drawn.triangles += static_cast<int>(count / 3);
}

}
