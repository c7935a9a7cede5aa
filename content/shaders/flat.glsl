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
  #ifdef _UseGradient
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
#ifdef _AlphaCut
    if (c.a < _AlphaCut.x) discard; // the shape of a mask
#endif
    if (_Blend.x > 0.5) c.a *= 1.0 - Air_;
    else c.rgb = mix(c.rgb, Air(_CurveType.x), Air_);
    Pixel = c;
}
#endif
