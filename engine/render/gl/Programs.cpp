/*
 * Builds GL ES programs from a set of variant bits and keeps each for later use. A lookup that
 * finds nothing writes a head of switches and value names, compiles both stages behind it, links
 * them and asks for the places of the uniforms. The program in use is remembered across calls, so
 * binding the same one again costs no GL call.
 */
#include "engine/render/gl/Programs.h"

#include <string>

#include "engine/assets/ReadTuned.h"
#include "engine/render/frame/Look.h"
#include "engine/render/gl/Gpu.h"
#include "engine/render/gl/ShaderSources.h"

namespace Zorvan {

namespace {

// The place of a name is its bit: CUTOUT stands at place 12, counted from 0, and answers to 1 <<
// 12. A name put in between would shift all that follow, so Variant must change along with it.
constexpr std::string_view SwitchNames =
    "SCENERY TOON UNLIT WATER PORTAL TEXT CLOUD INK SILHOUETTE MAIN_MAP SHADE_MAPS EMISSION_MAP "
    "CUTOUT BLENDED ADDITIVE DECAL SHADOWS EFFECTS SWAY INSTANCED CROWD BACKDROP SCREEN_MAPPED "
    "FULL_SCREEN BRIGHT BLUR FXAA BLOOM EDGE DISTORTION GLITCH DEPTH_MAP LAMPS";

// Turns a struct of vectors into one uniform array with a macro for each vector. PassValues
// becomes "uniform vec4 pass[2];" with Step as pass[0] and Amount as pass[1]. Names must therefore
// follow the order of the members, with one name for each Vector4.
template <class Values>
std::string Declare(const std::string& array) {
  std::string text =
      "uniform vec4 " + array + "[" + std::to_string(sizeof(Values) / sizeof(Vector4)) + "];\n";
  for (int place = 0; const std::string_view name : SplitTuned(Values::Names, ' ')) {
    text += "#define " + std::string(name) + " " + array + "[" + std::to_string(place++) + "]\n";
  }
  return text;
}

// GLSL wants #version on the very first line, so the head goes before all other text. Switches
// that are off are defined as 0 and not left out, since the shaders also use them within
// expressions.
std::string Head(std::uint64_t variant) {
  std::string head = "#version 300 es\nprecision highp float;\nprecision highp sampler2D;\n";
  for (int bit = 0; const std::string_view name : SplitTuned(SwitchNames, ' ')) {
    head += "#define " + std::string(name) + (variant >> bit++ & 1 ? " 1\n" : " 0\n");
  }
  // Light lies above all the switches, so the division drops them: 2 * Light + Toon gives LIGHTS
  // 2.
  head += "#define LIGHTS " + std::to_string(variant / Variant::Light) + "\n";
  if (variant & Variant::FullScreen) return head + Declare<PassValues>("pass");
  return head + Declare<FrameValues>("frame") + Declare<LookValues>("look") +
         Declare<DrawValues>("draw") + Declare<ToonValues>("toon");
}

void Compile(GLuint program, GLenum stage, const std::string& source) {
  const GLuint shader = glCreateShader(stage);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  GLint isCompiled = 0;
  char log[1024] = "";
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
  glGetShaderInfoLog(shader, sizeof log, nullptr, log);
  glAttachShader(program, shader);
  // GL keeps an attached shader alive until its program lets go of it, so the name can be given up
  // at once, even if compiling failed.
  glDeleteShader(shader);
  if (!isCompiled) throw GraphicsError(std::string("a shader does not compile: ") + log);
}

Program Build(std::uint64_t variant) {
  const GLuint name = glCreateProgram();
  const std::string head = Head(variant);
  if (variant & Variant::FullScreen) {
    Compile(name, GL_VERTEX_SHADER, head + FullScreenVertexShader);
    Compile(name, GL_FRAGMENT_SHADER, head + FullScreenFragmentShader);
  } else {
    // Both stages get the same varyings, written out for the one and in for the other, so that
    // they cannot disagree.
    Compile(name, GL_VERTEX_SHADER,
            head + "#define VARYING out\n" + SurfaceVaryings + SurfaceVertexShader);
    Compile(name, GL_FRAGMENT_SHADER,
            head + "#define VARYING in\n" + SurfaceVaryings + SurfaceFragmentShader);
  }
  glLinkProgram(name);
  GLint isLinked = 0;
  char log[1024] = "";
  glGetProgramiv(name, GL_LINK_STATUS, &isLinked);
  glGetProgramInfoLog(name, sizeof log, nullptr, log);
  if (!isLinked) throw GraphicsError(std::string("a shader does not link: ") + log);

  // glUniform1i sets the program in use, so this comes before the samplers get their units. A map
  // that this variant lacks has the place -1, which GL ignores.
  glUseProgram(name);
  const auto place = [name](const char* uniform) { return glGetUniformLocation(name, uniform); };
  for (int unit = MainUnit;
       const char* map : {"mainMap", "secondMap", "rimMap", "emissionMap", "shadowMap"}) {
    glUniform1i(place(map), unit++);
  }
  return {name,           place("frame"),     place("look"),
          place("draw"),  place("toon"),      place("lights"),
          place("lamps"), place("lampCount"), place("pass")};
}

}  // namespace

// The reference stays valid when more programs are added, as an unordered_map does not move its
// elements. If Build throws, nothing is stored, and the next call tries again.
Program& Programs::Use(std::uint64_t variant) {
  auto found = _programs.find(variant);
  if (found == _programs.end()) found = _programs.emplace(variant, Build(variant)).first;
  Program& program = found->second;
  if (std::exchange(_inUse, program.Name) != program.Name) glUseProgram(program.Name);
  return program;
}

}  // namespace Zorvan
