#include "engine/drawing/ShaderSource.h"

#include <regex>

#include "engine/base/Error.h"
#include "engine/content/Content.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Shader.h"

namespace Engine {
namespace {

constexpr std::string_view ShaderFolder = "shaders/";

/// What each text can use. Along z, places count from `Eye.w`.
const char* const CameraText = R"(
precision highp float;
precision highp int;
layout(std140) uniform Camera { mat4 ViewProjection; vec4 Eye; vec4 LightDirection; vec4 Screen; }; // width, height, 1 / width, time
)";

/// `Place` gives a vertex its place in the world.
const char* const VertexText = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec2 uv;
layout(location = 4) in vec2 uv2;
layout(location = 5) in uvec4 bones;
layout(location = 6) in vec4 weights;
layout(std140) uniform Places { vec4 Rows[768]; }; // three rows for each place

vec3 Origin; // of the object
vec3 WorldNormal;
vec3 Place(vec3 local) {
#ifdef MADE
    Origin = local;
    WorldNormal = normal;
    return local;
#else
  #if defined(SKINNED)
    ivec4 at = ivec4(bones) * 3;
    vec4 x = Rows[at.x] * weights.x + Rows[at.y] * weights.y + Rows[at.z] * weights.z + Rows[at.w] * weights.w;
    vec4 y = Rows[at.x + 1] * weights.x + Rows[at.y + 1] * weights.y + Rows[at.z + 1] * weights.z + Rows[at.w + 1] * weights.w;
    vec4 z = Rows[at.x + 2] * weights.x + Rows[at.y + 2] * weights.y + Rows[at.z + 2] * weights.z + Rows[at.w + 2] * weights.w;
    Origin = vec3(Rows[0].w, Rows[1].w, Rows[2].w);
  #else
    #ifdef COPIES
    int at = clamp(int(uv2.x + 0.5), 0, 255) * 3;
    #else
    int at = gl_InstanceID * 3;
    #endif
    vec4 x = Rows[at], y = Rows[at + 1], z = Rows[at + 2];
    Origin = vec3(x.w, y.w, z.w);
  #endif
    vec4 p = vec4(local, 1.0);
    WorldNormal = vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal));
    return vec3(dot(x, p), dot(y, p), dot(z, p));
#endif
}
vec3 Place() { return Place(position); }
)";

std::string FileOf(std::string_view code) { return std::string(ShaderFolder) + std::string(code) + ".glsl"; }

/// A text of the pack, kept once it was read.
const std::string& TextOf(const std::string& code) {
    static auto& texts = *new std::unordered_map<std::string, std::string>;
    if (auto found = texts.find(code); found != texts.end()) return found->second;
    const auto file = Content::Read(FileOf(code));
    if (!file) throw ContentError("the pack has no " + FileOf(code));
    return texts[code] = std::string(file->begin(), file->end());
}

/// The lines of each text count from another number, since not every driver tells the texts apart.
constexpr int LinesOfCommon = 10'000, LinesOfOwn = 20'000;

std::string Numbered(int lines, const std::string& text) {
    return "\n#line " + std::to_string(lines + 1) + "\n" + text;
}

/// "0:20012(5): error" becomes "shaders/lit.glsl:12(5): error".
std::string WithFiles(const std::string& message, const std::string& code) {
    static const std::regex place(R"(\d+:([12])(\d{4})\b)");
    std::string told;
    auto rest = message.cbegin();
    for (std::sregex_iterator found(message.begin(), message.end(), place), end; found != end; ++found) {
        const std::smatch& match = *found;
        told.append(rest, match[0].first);
        told += FileOf(match[1] == "1" ? "common" : code) + ":" + std::to_string(std::stoi(match[2]));
        rest = match[0].second;
    }
    return told.append(rest, message.cend());
}

GLuint Compile(GLenum kind, const std::string& text, const ShaderSource& source) {
    const GLuint shader = glCreateShader(kind);
    const char* start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    char message[4000]{};
    glGetShaderInfoLog(shader, sizeof(message), nullptr, message);
    glDeleteShader(shader);
    throw InvalidOperationError("shader \"" + source.name + "\": " + WithFiles(message, source.code));
}

std::vector<std::shared_ptr<const ShaderSource>> ReadShaders() {
    std::vector<std::shared_ptr<const ShaderSource>> all;
    for (Object* object : Content::LoadAll(*FindType(typeid(Shader)), ShaderFolder)) {
        const auto& shader = static_cast<Shader&>(*object);
        auto source = std::make_shared<ShaderSource>(*shader.Source());
        source->name = shader.Path().substr(ShaderFolder.size());
        TextOf(source->code);
        all.push_back(std::move(source));
    }
    if (all.empty()) throw ContentError("the pack has no shaders");
    TextOf("common");
    return all;
}

/// The values that a program reads, by name, each with its place.
std::vector<std::pair<std::string, size_t>> ValuesOf(const ShaderSource& shader, unsigned uses) {
    const bool hasExtras = uses & ShaderSource::Extras;
    std::vector<std::pair<std::string, size_t>> values;
    for (size_t i = 0; i < shader.numbers.size(); ++i)
        if (hasExtras || !shader.numbers[i].isExtra)
            values.emplace_back(shader.numbers[i].id.Name(), shader.PlaceOfNumber(i));
    for (size_t i = 0; i < shader.textures.size(); ++i)
        if (hasExtras || i == 0) values.emplace_back(shader.textures[i].Name() + "_ST", shader.PlaceOfTexture(i));
    return values;
}

/// They differ in their usual values at most, or in extras.
bool HaveTheSameProgram(const ShaderSource& a, const ShaderSource& b, unsigned uses) {
    return a.code == b.code && a.defines == b.defines && ValuesOf(a, uses) == ValuesOf(b, uses);
}

}

const std::vector<std::shared_ptr<const ShaderSource>>& ShaderSource::All() {
    static auto& all = *new std::vector<std::shared_ptr<const ShaderSource>>(ReadShaders());
    return all;
}

const std::vector<ValueId>& OptionalValueNames() {
    static auto& names = *new std::vector<ValueId>{"_Cull",    "_ColorMask", "_Ztest",       "_Zwrite", "_Blend",
                                                   "_Stencil", "_StencilOp", "_StencilComp", "_FlipX"};
    return names;
}

const std::vector<ValueId>& GlobalValueNames() {
    static auto& names = *new std::vector<ValueId>([] {
        std::vector<ValueId> found;
        const std::string text = TextOf("common");
        const size_t start = text.find("uniform Globals"), end = text.find('}', start);
        constexpr std::string_view Kind = " vec4 ";
        for (size_t at = text.find(Kind, start); at < end; at = text.find(Kind, at + 1)) {
            const size_t name = at + Kind.size();
            found.emplace_back(text.substr(name, text.find(';', name) - name));
        }
        return found;
    }());
    return names;
}

const ShaderSource::Program& ShaderSource::GetProgram(unsigned uses) const {
    Program& program = programs[uses];
    if (program.context == Graphics::Context()) {
        if (!program.handle) throw InvalidOperationError("shader \"" + name + "\" can't be used");
        return program;
    }
    for (const auto& other : All()) {
        const Program& made = other->programs[uses];
        if (made.handle && made.context == Graphics::Context() && HaveTheSameProgram(*this, *other, uses))
            return program = made;
    }
    program = {.context = Graphics::Context()};

    std::string head = "#version 300 es\n";
    for (const std::string& define : defines) head += "#define " + define + "\n";
    for (size_t i = 0; i < UseNames.size(); ++i)
        if (uses >> i & 1) head += "#define " + std::string(UseNames[i]) + "\n";
    for (const auto& [value, place] : ValuesOf(*this, uses))
        head += "#define " + value + " Own[" + std::to_string(place) + "]\n";
    std::string values = "uniform vec4 Own[" + std::to_string(ValueCount()) + "];\n";
    for (ValueId texture : textures) values += "uniform sampler2D " + texture.Name() + ";\n";

    const std::string own = Numbered(LinesOfCommon, TextOf("common")) + Numbered(LinesOfOwn, TextOf(code));
    const GLuint vertex =
        Compile(GL_VERTEX_SHADER, head + "#define VERTEX\n" + CameraText + values + VertexText + own, *this);
    const GLuint fragment = Compile(GL_FRAGMENT_SHADER, head + CameraText + values + own, *this);
    const GLuint handle = glCreateProgram();
    glAttachShader(handle, vertex);
    glAttachShader(handle, fragment);
    glLinkProgram(handle);
    for (const GLuint shader : {vertex, fragment}) {
        glDetachShader(handle, shader); // or the driver keeps all that it compiled
        glDeleteShader(shader);
    }
    GLint good = 0;
    glGetProgramiv(handle, GL_LINK_STATUS, &good);
    if (!good) {
        char message[2000]{};
        glGetProgramInfoLog(handle, sizeof(message), nullptr, message);
        glDeleteProgram(handle);
        throw InvalidOperationError("shader \"" + name + "\": " + message);
    }
    const std::pair<const char*, GLuint> blocks[]{
        {"Globals", Graphics::GlobalsBlock}, {"Camera", Graphics::CameraBlock}, {"Places", Graphics::PlacesBlock}};
    for (auto& [block, place] : blocks)
        if (const GLuint index = glGetUniformBlockIndex(handle, block); index != GL_INVALID_INDEX)
            glUniformBlockBinding(handle, index, place);
    glUseProgram(handle);
    for (size_t i = 0; i < textures.size(); ++i)
        glUniform1i(glGetUniformLocation(handle, textures[i].Name().c_str()), static_cast<GLint>(i));
    program.own = glGetUniformLocation(handle, "Own");
    program.handle = handle;
    return program;
}

}
