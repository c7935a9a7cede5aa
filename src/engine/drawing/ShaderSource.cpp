#include "engine/drawing/ShaderSource.h"

#include "engine/base/Error.h"
#include "engine/drawing/CompilerCode.h"
#include "engine/drawing/Graphics.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

/// In front of every shader. `Place` gives a vertex its place in the world, `Bend` and `Fog` the world's curve and air.
const char* const CommonText = R"(
precision highp float;
precision highp int;
layout(std140) uniform Camera { mat4 ViewProjection; vec4 Eye; vec4 LightDirection; vec4 Screen; }; // width, height, 1 / width, time

vec4 CurveAndFog(float curveType) { // distance at which the fog begins, one over its depth, curve sideways and up
    vec4 fog = curveType > 0.5 ? _GlobalBuilderFogParameters : _GlobalFogParameters;
    return vec4(fog.z - 0.5 * fog.w, fog.w > 0.0 ? 1.0 / fog.w : 0.0, fog.xy);
}
float Fog(float distance, float curveType) {
    vec4 air = CurveAndFog(curveType);
    float f = clamp((distance - air.x) * air.y, 0.0, 1.0);
    return f * (2.0 - f);
}
/// What the backdrop shows at this height of the screen: mist below, haze above.
vec3 Air(float curveType) {
    vec2 heights = CurveAndFog(curveType).zw;
    vec3 haze = curveType > 0.5 ? _GlobalBuilderFogColor.rgb : _GlobalHazeColor.rgb;
    vec3 mist = _GlobalShadowFade.a > 0.0 ? _GlobalShadowFade.rgb : haze;
    return mix(mist, haze, clamp((FragmentY * Screen.z - heights.x) / max(heights.y - heights.x, 0.001), 0.0, 1.0));
}
)";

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
vec3 Place() {
#ifdef MADE
    Origin = position;
    WorldNormal = normal;
    return position;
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
    vec4 p = vec4(position, 1.0);
    WorldNormal = vec3(dot(x.xyz, normal), dot(y.xyz, normal), dot(z.xyz, normal));
    return vec3(dot(x, p), dot(y, p), dot(z, p));
#endif
}
float Ahead(vec3 world, float curveType) {
    return curveType > 0.5 ? distance(world, Eye.xyz) : max(world.z - _CharacterPositionZ.x, 0.0);
}
vec3 Bend(vec3 world, float curveType) {
    if (curveType > 1.5) return world;
    if (curveType > 0.5) {
        vec2 away = (world.xz - Eye.xz) * _OneOverWorldCurvatureDistance.x;
        return world + _WorldCurvatureFactor.xyz * dot(away * away, vec2(_BuilderCurvatureXStrength.x, _BuilderCurvatureZStrength.x));
    }
    float ahead = Ahead(world, curveType) * _OneOverWorldCurvatureDistance.x;
    return world + vec3(_WorldCurvatureFactor.xy * ahead * ahead, 0.0);
}
)";

/// Two tones with a hard edge.
const char* const LitText = R"(
#define CurveType (_CURVED_NONE.x > 0.5 ? 2.0 : _CURVED_BUILDER.x > 0.5 ? 1.0 : _CurveType.x)
#ifdef VERTEX
out vec3 Normal_;
out vec4 Colour_; // alpha: how much of the light it takes
out vec2 Air_;    // fog and mist
#if defined(TEXTURED) || defined(EXTRAS)
out vec2 Uv_;
#endif
#ifdef FIGURE
flat out float Part_;
#endif
void main() {
    vec3 local = position;
    vec3 world = Place();
#ifdef EXTRAS
    world += _DirectionAndSpeed.xyz * local.y;
    world.y += sin(local.x * _Deform.z + Screen.w * _Deform.w) * _Deform.x + cos(local.z * _Deform.z + Screen.w * _Deform.w) * _Deform.y;
#endif
    float curveType = CurveType;
    float fog = 0.0;
    if (_FogEnabled.x > 0.5) {
#ifdef FIGURE
        fog = Fog(Ahead(Origin, curveType), curveType);
#else
        fog = _Surface.x > 1.5 ? Fog(Ahead(world, curveType), curveType) : Fog(Ahead(Origin, curveType) + 7.0, curveType);
#endif
    }
    float mist = 0.0;
#ifndef FIGURE
    if (_GlobalShadowFade.a > 0.0 && curveType < 0.5) mist = smoothstep(0.0, 1.0, (-0.2 - world.y) / (_Surface.x > 1.5 ? mix(6.5, 0.5, fog) : 6.5)); // far piers of the road would flicker
#endif
    Air_ = vec2(fog, mist);
    Normal_ = WorldNormal;
    Colour_ = vec4(colour.rgb * _Color.rgb * (1.0 + 0.15 * _CoinBrightness.x), colour.a);
#if defined(TEXTURED) || defined(EXTRAS)
    Uv_ = uv;
#endif
#ifdef FIGURE
    Part_ = 0.0;
  #ifdef EXTRAS
    if (_HOLOGRAM_ON.x > 0.5) {
        int part = int(uv2.x + 0.5);
        float parts[9] = float[9](0.0, _ItemR.x, _ItemG.x, _ItemB.x, _Item1.x, _Item2.x, _Item3.x, _Item4.x, _Item5.x);
        Part_ = clamp(max(_ItemALL.x, parts[clamp(part, 0, 8)]), 0.0, 1.0);
    }
  #endif
#endif
    gl_Position = ViewProjection * vec4(Bend(world, curveType), 1.0);
}
#else
in vec3 Normal_;
in vec4 Colour_;
in vec2 Air_;
#if defined(TEXTURED) || defined(EXTRAS)
in vec2 Uv_;
#endif
#ifdef FIGURE
flat in float Part_;
#endif
out vec4 Pixel;
float Edge(float value) { return clamp(value / (fwidth(value) * 1.2 + 0.012) + 0.5, 0.0, 1.0); }
void main() {
    vec3 c = Colour_.rgb;
    float alpha = _Color.a;
#ifdef TEXTURED
    vec2 place = Uv_ * _MainTex_ST.xy + _MainTex_ST.zw;
  #ifdef EXTRAS
    // Both eyes on one mesh: the left one has the lower half of the picture's width.
    if (_EyeMaterial.x > 0.5) {
        vec4 eye = Uv_.x < 0.5 ? _LeftEyeParameters : _RightEyeParameters;
        if (eye.x != 0.0) place = Uv_ * eye.xy + eye.zw;
    }
  #endif
    vec4 texel = texture(_MainTex, place);
    c *= texel.rgb;
    alpha *= texel.a;
#endif
#ifdef EXTRAS
    c *= mix(_MultColor0.rgb, _MultColor1.rgb, clamp(Uv_.y, 0.0, 1.0));
    c = mix(c, mix(vec3(dot(c, vec3(0.3, 0.6, 0.1))), c, 1.0 - clamp(_DirtContrast.x, 0.0, 1.0)) * _DirtColor.rgb, _DirtColor.a);
#endif
    float most = max(c.r, max(c.g, c.b)), least = min(c.r, min(c.g, c.b));
    float s = (most - least) / max(most, 0.01);
    vec3 shade = mix(c, c * c, 0.55 * s) * mix(DarkTint.rgb, vec3(0.84, 0.68, 0.78) * DarkTint.a, s * s * (3.0 - 2.0 * s));
    vec3 lit = c * LightTint.rgb;
    vec3 n = normalize(Normal_);
    vec3 shown = mix(shade, lit, Edge(dot(n, LightDirection.xyz) - 0.06)) * (1.0 + 0.09 * n.y);
#ifdef FIGURE
    float reach = mix(_RimOffset.x, -1.0, clamp(_RimSmooth.x, 0.0, 1.0));
    shown = mix(shown, _RimColor.rgb, Edge(dot(n, vec3(0.50, 0.42, 0.757)) - reach) * _RimColor.a);
#endif
    float takesLight = Colour_.a;
#ifdef EXTRAS
    if (_EnableBlinking.x > 0.5 && fract(Screen.w * 2.0) > 0.5) c *= 0.35;
#endif
    c = mix(c, shown, takesLight);
#ifdef EXTRAS
  #ifdef FIGURE
    if (_GlowOn.x > 0.5) {
        c = mix(c, _GlowColor0.rgb, Edge(-n.x - 0.75) * clamp(_GlowColor0.a * _GlobalGlowParametersX.x, 0.0, 1.0));
        c = mix(c, _GlowColor1.rgb, Edge(n.x - 0.75) * clamp(_GlowColor1.a * _GlobalGlowParametersX.x, 0.0, 1.0));
        c = mix(c, _GlowColor2.rgb, Edge(n.y - 0.85) * clamp(_GlowColor2.a * _GlobalGlowParametersY.x, 0.0, 1.0));
    }
    #ifdef ONLY_PARTS
    float hologram = 1.0 - Part_; // a part that is picked out shows its own colours
    #else
    float hologram = Part_;
    #endif
    c = mix(c, vec3(0.56, 0.56, 0.84) * (fract(gl_FragCoord.y / 6.0) > 0.5 ? 1.0 : 0.82) + 0.12 * c, hologram);
  #endif
    // A reflection is a band of light that lies on the picture like another texture.
    vec2 band = vec2(n.x, n.y) * _ReflectionTex.xy + _ReflectionTex.zw;
    c = mix(c, _ReflectionColor.rgb, _ReflectionColor.a * Edge(0.12 - abs(fract(band.x + band.y) - 0.5)));
    c = mix(c, vec3(1.0), clamp(_FlashMult.x, 0.0, 1.0)) + _ShineColor.rgb;
#endif
    float air = 1.0 - (1.0 - Air_.x) * (1.0 - Air_.y);
#ifdef ONLY_PARTS
    if (Part_ <= 0.0) discard;
    alpha *= Part_;
#endif
    // What blends dissolves into what is behind it; the rest takes the backdrop's colour.
    if (_Blend.x > 0.5) Pixel = vec4(c, alpha * (1.0 - air));
    else Pixel = vec4(mix(c, Air(CurveType), air), 1.0);
}
#endif
)";

/// Colours as they are, for whatever isn't lit.
const char* const FlatText = R"(
#ifdef VERTEX
out vec4 Colour_;
out vec2 Uv_;
out float Air_;
void main() {
#ifdef BACKDROP
    // One triangle that covers the screen. The picture keeps the width and stands at the bottom: taller screens get more sky.
    vec2 corner = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
    gl_Position = vec4(corner * 2.0 - 1.0, 0.9999, 1.0);
    Uv_ = corner;
  #ifdef TEXTURED
    vec2 size = vec2(textureSize(_MainTex, 0));
    Uv_.y *= Screen.y * Screen.z * size.x / size.y;
  #endif
    Colour_ = _Color;
    Air_ = 0.0;
#else
    vec3 world = Place();
    Colour_ = colour * _Color;
    Uv_ = uv;
    Air_ = _FogEnabled.x > 0.5 ? Fog(Ahead(Origin, _CurveType.x), _CurveType.x) : 0.0;
    gl_Position = ViewProjection * vec4(Bend(world, _CurveType.x), 1.0);
#endif
}
#else
in vec4 Colour_;
in vec2 Uv_;
in float Air_;
out vec4 Pixel;
void main() {
    vec4 c = Colour_;
    vec2 place = Uv_ * _MainTex_ST.xy + _MainTex_ST.zw;
#ifdef TEXTURED
    vec4 texel = texture(_MainTex, place);
  #ifdef EXTRAS
    // Three colours for the three channels of the picture.
    if (_Tex0Color0.a + _Tex0Color1.a + _Tex0Color2.a > 0.0)
        texel = vec4(texel.r * _Tex0Color0.rgb + texel.g * _Tex0Color1.rgb + texel.b * _Tex0Color2.rgb, texel.a);
  #endif
    c *= texel;
#endif
#ifdef EXTRAS
    float up = clamp(Uv_.y, 0.0, 1.0);
    c *= mix(_Color0, _Color1, up) * mix(_MultColor0, _MultColor1, up);
  #ifdef INTERFACE
    if (_UseGradient.x > 0.5) c.rgb *= texture(_Gradient, vec2(0.5, Uv_.y)).rgb;
    c.rgb = mix(c.rgb, vec3(dot(c.rgb, vec3(0.3, 0.59, 0.11))), clamp(_GrayscaleAmount.x, 0.0, 1.0));
    c.rgb = mix(c.rgb, _OverlayColor.rgb, _OverlayColor.a);
    // A bar that is filled from the left and has a round end; `_Aspect` is its width over its height.
    if (_Progress.x < 1.0) {
        float end = _Progress.x * _Aspect.x, x = Uv_.x * _Aspect.x;
        float outside = x > end - 0.5 ? length(vec2(x - end + 0.5, Uv_.y - 0.5)) - 0.5 : -1.0;
        if (_Progress.x <= 0.0) outside = 1.0;
        c.a *= clamp(0.5 - outside / max(fwidth(outside), 0.001), 0.0, 1.0);
    }
  #endif
#endif
    c.a *= _AlphaMult.x * _Transparency.x;
#if defined(INTERFACE) && defined(EXTRAS)
    if (c.a < _AlphaCut.x) discard; // the shape of a mask
#endif
    if (_Blend.x > 0.5) c.a *= 1.0 - Air_;
    else c.rgb = mix(c.rgb, Air(_CurveType.x), Air_);
    Pixel = c;
}
#endif
)";

/// A plain shape on the ground.
const char* const ShadowText = R"(
#ifdef VERTEX
out float Air_;
void main() {
    vec3 world = Place();
    Air_ = _FogEnabled.x > 0.5 ? Fog(Ahead(Origin, _CurveType.x), _CurveType.x) : 0.0;
    gl_Position = ViewProjection * vec4(Bend(world, _CurveType.x), 1.0);
}
#else
in float Air_;
out vec4 Pixel;
void main() {
    vec4 c = _Color.a > 0.0 ? _Color : _Surface.x > 0.5 ? _GlobalObstacleShadowColor : _GlobalShadowColor;
    Pixel = vec4(c.rgb, 0.4 * c.a * clamp(_Fade.x, 0.0, 1.0) * (1.0 - Air_));
}
#endif
)";

const char* const OverdrawText = R"(
#ifdef VERTEX
void main() { gl_Position = ViewProjection * vec4(Bend(Place(), _CurveType.x), 1.0); }
#else
out vec4 Pixel;
void main() { Pixel = vec4(0.1, 0.04, 0.02, 1.0); }
#endif
)";

std::vector<ShaderSource> MakeSources() {
    using Number = ShaderSource::Number;
    const Vector4 one{1, 0, 0, 0}, white{1}, none{0};
    const std::vector<Number> surface{{"LightTint", white},
                                      {"DarkTint", white},
                                      {"_Color", white},
                                      {"_Surface", none},
                                      {"_FogEnabled", one},
                                      {"_CurveType", none},
                                      {"_CURVED_BUILDER", none},
                                      {"_CURVED_NONE", none},
                                      {"_Blend", none},
                                      {"_MultColor0", white, true},
                                      {"_MultColor1", white, true},
                                      {"_CoinBrightness", none},
                                      {"_DirtColor", none, true},
                                      {"_DirtContrast", none, true},
                                      {"_EnableBlinking", none, true},
                                      {"_FlashMult", none, true},
                                      {"_ShineColor", none, true},
                                      {"_ReflectionColor", none, true},
                                      {"_ReflectionTex", {1, 1, 0, 0}},
                                      {"_DirectionAndSpeed", none, true},
                                      {"_Deform", none, true},
                                      {"_EyeMaterial", none, true},
                                      {"_LeftEyeParameters", none, true},
                                      {"_RightEyeParameters", none, true}};
    std::vector<Number> figure = surface, part;
    for (const Number& number : std::vector<Number>{{"_RimColor", {1, 0.965f, 0.863f, 1}},
                                                    {"_RimOffset", {0.62f, 0, 0, 0}},
                                                    {"_RimSmooth", none},
                                                    {"_GlowOn", none, true},
                                                    {"_HOLOGRAM_ON", none, true},
                                                    {"_ItemALL", none},
                                                    {"_ItemR", none},
                                                    {"_ItemG", none},
                                                    {"_ItemB", none},
                                                    {"_Item1", none},
                                                    {"_Item2", none},
                                                    {"_Item3", none},
                                                    {"_Item4", none},
                                                    {"_Item5", none}})
        figure.push_back(number);
    part = figure;
    part[8].usual = one;
    const std::vector<Number> flat{{"_Color", white},
                                   {"_AlphaMult", one},
                                   {"_Transparency", one},
                                   {"_FogEnabled", none},
                                   {"_CurveType", none},
                                   {"_Blend", one},
                                   {"_Color0", white, true},
                                   {"_Color1", white, true},
                                   {"_MultColor0", white, true},
                                   {"_MultColor1", white, true},
                                   {"_Tex0Color0", none, true},
                                   {"_Tex0Color1", none, true},
                                   {"_Tex0Color2", none, true}};
    std::vector<Number> unbent = flat, interface, backdrop;
    unbent[4].usual = {2, 0, 0, 0};
    interface = backdrop = unbent;
    for (const Number& number : std::vector<Number>{{"_UseGradient", none, true},
                                                    {"_GrayscaleAmount", none, true},
                                                    {"_OverlayColor", none, true},
                                                    {"_Progress", one, true},
                                                    {"_Aspect", one},
                                                    {"_AlphaCut", none, true}})
        interface.push_back(number);
    backdrop[5].usual = none;

    auto lit = [](const char* name, const char* defines, std::vector<Number> numbers) {
        ShaderSource source{
            .name = name, .defines = defines, .numbers = std::move(numbers), .textures = {"_MainTex"}, .text = LitText};
        source.isLit = true;
        return source;
    };
    auto blended = [](const char* name, const char* defines, std::vector<Number> numbers,
                      std::vector<ValueId> textures) {
        ShaderSource source{.name = name,
                            .defines = defines,
                            .numbers = std::move(numbers),
                            .textures = std::move(textures),
                            .text = FlatText};
        source.queue = 3000;
        source.writesDepth = false;
        source.cull = 0;
        return source;
    };
    std::vector<ShaderSource> all;
    all.push_back(lit("world", "", surface));
    all.push_back(lit("figure", "#define FIGURE\n", figure));
    all.push_back(lit("figure part", "#define FIGURE\n#define ONLY_PARTS\n", part));
    all.push_back(blended("unlit", "", flat, {"_MainTex"}));
    all.push_back(blended("sprite", "", unbent, {"_MainTex"}));
    all.push_back(blended("particle", "", flat, {"_MainTex"}));
    ShaderSource& pictures =
        all.emplace_back(blended("interface", "#define INTERFACE\n", interface, {"_MainTex", "_Gradient"}));
    pictures.testsDepth = false;
    ShaderSource& behind = all.emplace_back(blended("backdrop", "#define BACKDROP\n", backdrop, {"_MainTex"}));
    behind.queue = 1000;
    behind.testsDepth = false;
    behind.fillsScreen = true;
    ShaderSource& shadow = all.emplace_back(ShaderSource{.name = "shadow",
                                                         .defines = "",
                                                         .numbers = {{"_Color", none},
                                                                     {"_Surface", none},
                                                                     {"_Fade", one},
                                                                     {"_FogEnabled", one},
                                                                     {"_CurveType", none},
                                                                     {"_ShadowOffset", none},
                                                                     {"_Radius", none}},
                                                         .textures = {},
                                                         .text = ShadowText});
    shadow.queue = 2900;
    shadow.blend = 1;
    shadow.writesDepth = false;
    shadow.cull = 0;
    shadow.isShadow = true;
    ShaderSource& overdraw = all.emplace_back(ShaderSource{
        .name = "overdraw", .defines = "", .numbers = {{"_CurveType", none}}, .textures = {}, .text = OverdrawText});
    overdraw.queue = 3000;
    overdraw.blend = 2;
    overdraw.writesDepth = false;
    return all;
}

GLuint Compile(GLenum kind, const std::string& text, const std::string& name) {
    const GLuint shader = glCreateShader(kind);
    const char* source = text.c_str();
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    std::string message(4000, '\0');
    GLsizei length = 0;
    glGetShaderInfoLog(shader, static_cast<GLsizei>(message.size()), &length, message.data());
    message.resize(static_cast<size_t>(length));
    glDeleteShader(shader);
    throw InvalidOperationError("shader \"" + name + "\": " + message);
}

}

std::vector<ShaderSource>& ShaderSource::All() {
    static auto& all = *new std::vector<ShaderSource>(MakeSources());
    return all;
}

const std::vector<ValueId>& OptionalValueNames() {
    static auto& names = *new std::vector<ValueId>{
        "_Cull",      "_ColorMask", "_Ztest",       "_ObstacleZTest", "_Zwrite",   "_Blend",
        "_Stencil",   "_StencilOp", "_StencilComp", "_FlipX",         "_Radius",   "_LightColor",
        "_WrapColor", "_Light",     "_Wrap",        "_FrontMult",     "_BackMult", "_CURVED_RUNNER"};
    return names;
}

const std::vector<ValueId>& GlobalValueNames() {
    static auto& names = *new std::vector<ValueId>{"_GlobalShadowColor",
                                                   "_GlobalObstacleShadowColor",
                                                   "_GlobalDunmarShadowParams",
                                                   "_GlobalShadowParams",
                                                   "_GlobalObstacleShadowParams",
                                                   "_GlobalShadowFade",
                                                   "_GlobalHazeColor",
                                                   "_GlobalFogParameters",
                                                   "_LightEnv",
                                                   "_DarkEnv",
                                                   "_LightObstacle",
                                                   "_DarkObstacle",
                                                   "_LightPavement",
                                                   "_DarkPavement",
                                                   "_WorldCurvatureFactor",
                                                   "_GlobalBuilderFogParameters",
                                                   "_GlobalBuilderFogColor",
                                                   "_GlowColor0",
                                                   "_GlowColor1",
                                                   "_GlowColor2",
                                                   "_FrontMultEnv",
                                                   "_BackMultEnv",
                                                   "_FrontMultObstacle",
                                                   "_BackMultObstacle",
                                                   "_CharacterPositionZ",
                                                   "_OneOverWorldCurvatureDistance",
                                                   "_BuilderCurvatureXStrength",
                                                   "_BuilderCurvatureZStrength",
                                                   "_GlobalGlowParametersX",
                                                   "_GlobalGlowParametersY"};
    return names;
}

static bool isCompilerLoaded = false;

void ShaderSource::ReleaseCompiler() {
    if (std::exchange(isCompilerLoaded, false)) glReleaseShaderCompiler();
    // The driver also compiles by itself: when a program first meets another way of blending, or another kind of mesh.
    constexpr int64_t FramesBetweenReleases = 30;
    static int64_t lastRelease = 0;
    if (Clock::FrameCount() - lastRelease < FramesBetweenReleases) return;
    lastRelease = Clock::FrameCount();
    ReleaseCompilerCode();
}

const ShaderSource::Program& ShaderSource::GetProgram(unsigned uses) const {
    Program& program = programs[uses];
    if (program.context == Graphics::Context()) {
        if (!program.handle) throw InvalidOperationError("shader \"" + name + "\" can't be used");
        return program;
    }
    for (const ShaderSource& other : All()) {
        const bool isTheSame = other.text == text && other.defines == defines && other.numbers.size() == numbers.size();
        if (isTheSame && other.programs[uses].context == Graphics::Context() && other.programs[uses].handle)
            return program = other.programs[uses]; // they differ in their usual values
    }
    program = {.context = Graphics::Context()};
    isCompilerLoaded = true;

    std::string head = "#version 300 es\n" + defines;
    const char* const names[]{"TEXTURED", "SKINNED", "COPIES", "MADE", "EXTRAS"};
    for (unsigned i = 0; i < std::size(names); ++i)
        if (uses >> i & 1) head += std::string("#define ") + names[i] + "\n";
    auto define = [&](const std::string& value, const char* list, size_t place) {
        head += "#define " + value + " " + list + "[" + std::to_string(place) + "]\n";
    };
    for (size_t i = 0; i < numbers.size(); ++i) define(numbers[i].id.Name(), "Own", i);
    for (size_t i = 0; i < textures.size(); ++i) define(textures[i].Name() + "_ST", "Own", numbers.size() + i);
    const auto& globals = GlobalValueNames();
    for (size_t i = 0; i < globals.size(); ++i) define(globals[i].Name(), "Global", i);
    std::string common = "precision highp float;\nlayout(std140) uniform Globals { vec4 Global[" +
                         std::to_string(globals.size()) + "]; };\nuniform vec4 Own[" + std::to_string(ValueCount()) +
                         "];\n";
    for (ValueId texture : textures) common += "uniform sampler2D " + texture.Name() + ";\n";

    const GLuint vertex =
        Compile(GL_VERTEX_SHADER,
                head + "#define VERTEX\n#define FragmentY 0.0\n" + common + CommonText + VertexText + text, name);
    const GLuint fragment =
        Compile(GL_FRAGMENT_SHADER, head + "#define FragmentY gl_FragCoord.y\n" + common + CommonText + text, name);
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
