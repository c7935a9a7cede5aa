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
