#pragma once

namespace Zorvan {

// GLSL without its head, which has the switches and the names of the values (Programs.h).
extern const char* const SurfaceVaryings;
extern const char* const SurfaceVertexShader;
extern const char* const SurfaceFragmentShader;
extern const char* const FullScreenVertexShader;
extern const char* const FullScreenFragmentShader;

}  // namespace Zorvan
