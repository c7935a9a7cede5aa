// What every shader begins with: the world's values, its curve and its air. docs/drawing.md tells what the values mean.

layout(std140) uniform Globals { // each a vec4, and one to a line
    vec4 _GlobalShadowColor;
    vec4 _GlobalObstacleShadowColor;
    vec4 _GlobalDunmarShadowParams;
    vec4 _GlobalShadowParams;
    vec4 _GlobalObstacleShadowParams;
    vec4 _GlobalShadowFade;
    vec4 _GlobalHazeColor;
    vec4 _GlobalFogParameters;
    vec4 _LightEnv;
    vec4 _DarkEnv;
    vec4 _LightObstacle;
    vec4 _DarkObstacle;
    vec4 _LightPavement;
    vec4 _DarkPavement;
    vec4 _WorldCurvatureFactor;
    vec4 _GlobalBuilderFogParameters;
    vec4 _GlobalBuilderFogColor;
    vec4 _GlowColor0;
    vec4 _GlowColor1;
    vec4 _GlowColor2;
    vec4 _FrontMultEnv;
    vec4 _BackMultEnv;
    vec4 _FrontMultObstacle;
    vec4 _BackMultObstacle;
    vec4 _CharacterPositionZ;
    vec4 _OneOverWorldCurvatureDistance;
    vec4 _BuilderCurvatureXStrength;
    vec4 _BuilderCurvatureZStrength;
    vec4 _GlobalGlowParametersX;
    vec4 _GlobalGlowParametersY;
    vec4 _GlobalGlare;
    vec4 _GlobalUpperRoadFog;
};

vec4 CurveAndFog(float curveType) { // distance at which the fog begins, one over its depth, curve sideways and up
    vec4 fog = curveType > 0.5 ? _GlobalBuilderFogParameters : _GlobalFogParameters;
    return vec4(fog.z - 0.5 * fog.w, fog.w > 0.0 ? 1.0 / fog.w : 0.0, fog.xy);
}
float Fog(float distance, float curveType) {
    vec4 air = CurveAndFog(curveType);
    float f = clamp((distance - air.x) * air.y, 0.0, 1.0);
    return f * (2.0 - f);
}

#ifdef VERTEX
// Places count from Eye.w along z, so the character's is taken there too.
float Ahead(vec3 world, float curveType) {
    return curveType > 0.5 ? distance(world, Eye.xyz) : max(world.z - (_CharacterPositionZ.x - Eye.w), 0.0);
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
#else
// What the backdrop shows at this height of the screen: mist below, haze above.
vec3 Air(float curveType) {
    vec2 heights = CurveAndFog(curveType).zw;
    vec3 haze = curveType > 0.5 ? _GlobalBuilderFogColor.rgb : _GlobalHazeColor.rgb;
    vec3 mist = _GlobalShadowFade.a > 0.0 ? _GlobalShadowFade.rgb : haze;
    return mix(mist, haze, clamp((gl_FragCoord.y * Screen.z - heights.x) / max(heights.y - heights.x, 0.001), 0.0, 1.0));
}
#endif
