#ifdef VERTEX
void main() { gl_Position = ViewProjection * vec4(Bend(Place(), _CurveType.x), 1.0); }
#else
out vec4 Pixel;
void main() { Pixel = vec4(0.1, 0.04, 0.02, 1.0); }
#endif
