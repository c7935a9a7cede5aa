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
#ifdef EXTRAS
    vec3 world = Place(local + _DirectionAndSpeed.xyz * _DirectionAndSpeed.w * local.y);
    world.y += sin(local.x * _Deform.z + Screen.w * _Deform.w) * _Deform.x + cos(local.z * _Deform.z + Screen.w * _Deform.w) * _Deform.y;
#else
    vec3 world = Place();
#endif
    float curveType = CurveType;
    float fog = 0.0;
    if (_FogEnabled.x > 0.5) {
#ifdef FIGURE
        fog = Fog(Ahead(Origin, curveType), curveType);
#else
        fog = _Surface.x > 1.5 ? Fog(Ahead(world, curveType), curveType) : Fog(Ahead(Origin, curveType) + 7.0, curveType);
        if (_Surface.x > 2.5) fog = max(fog, _GlobalUpperRoadFog.x);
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
    // Wholly in the mist, a thing would only cut its shape out of the sun.
    if (fog >= 1.0 && _Surface.x < 1.5) gl_Position = vec4(0.0, 0.0, 2.0, 1.0);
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
    bool isPaint = c.r - max(c.g, c.b) > 0.5; // the raccoons' red stays
    c = mix(c, mix(vec3(dot(c, vec3(0.3, 0.6, 0.1))), c, 1.0 - clamp(_DirtContrast.x, 0.0, 1.0)) * _DirtColor.rgb, isPaint ? 0.0 : _DirtColor.a);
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
    // A reflection is a band of light that lies on the picture like another texture. It crosses flat faces, too.
    vec2 band = vec2(n.x, n.y) * _ReflectionTex.xy + _ReflectionTex.zw + 1.5 * gl_FragCoord.xy * Screen.z;
    c = mix(c, _ReflectionColor.rgb, _ReflectionColor.a * Edge(0.12 - abs(fract(band.x + band.y) - 0.5)));
    c = mix(c, vec3(1.0), clamp(_FlashMult.x, 0.0, 1.0)) + _ShineColor.rgb;
#endif
    float air = 1.0 - (1.0 - Air_.x) * (1.0 - Air_.y);
#ifdef ONLY_PARTS
    if (Part_ <= 0.0) discard;
    alpha *= Part_;
#endif
    // What blends dissolves into what is behind it; the rest takes the backdrop's colour.
    if (_Blend.x > 0.5) {
        if (_GlobalGlare.w > 0.0) { // what passes the sun leaves the score on it readable
            vec2 away = (gl_FragCoord.xy - _GlobalGlare.xy) * _GlobalGlare.z * vec2(0.62, 1.1);
            alpha *= 1.0 - 0.96 * _GlobalGlare.w * (1.0 - smoothstep(0.5, 1.0, length(away)));
        }
        Pixel = vec4(c, alpha * (1.0 - air));
    }
    else Pixel = vec4(mix(c, Air(CurveType), air), 1.0);
}
#endif
