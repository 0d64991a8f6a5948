/*
 * Makes a framebuffer together with the textures that its kind calls for, and frees them together.
 * Shadow maps have depth alone, plain pictures colour alone.
 */
#include "engine/render/gl/GlTarget.h"

#include "engine/render/gl/Gpu.h"
#include "engine/render/gl/Programs.h"

namespace Zorvan {

namespace {

// Works on the framebuffer that is bound, so the caller binds it first. The storage has one level
// and its size can't be changed later.
GLuint Attach(GLenum attachment, GLenum format, int width, int height) {
  GLuint texture = 0;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexStorage2D(GL_TEXTURE_2D, 1, format, width, height);
  glFramebufferTexture2D(GL_FRAMEBUFFER, attachment, GL_TEXTURE_2D, texture, 0);
  glBindTexture(GL_TEXTURE_2D, 0);
  return texture;
}

}  // namespace

GlTarget::GlTarget(int width, int height, Kind kind) : Width(width), Height(height), What(kind) {
  glGenFramebuffers(1, &Buffer);
  glBindFramebuffer(GL_FRAMEBUFFER, Buffer);
  // Attach binds a texture and then 0 on the active unit, so a fixed unit is chosen first.
  // Otherwise whichever unit was used last would lose its texture.
  glActiveTexture(GL_TEXTURE0 + WorkUnit);
  if (kind != Kind::ShadowMap) ColorTexture = Attach(GL_COLOR_ATTACHMENT0, GL_RGBA8, width, height);
  if (kind != Kind::Color) {
    DepthTexture = Attach(GL_DEPTH_ATTACHMENT,
                          kind == Kind::ShadowMap ? GL_DEPTH_COMPONENT16 : GL_DEPTH_COMPONENT24,
                          width, height);
  }
  if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
    throw GraphicsError("the graphics driver has no room for a picture of " +
                        std::to_string(width) + " × " + std::to_string(height));
  }
}

GlTarget::~GlTarget() {
  // A kind without colour or depth leaves that name at 0, which glDeleteTextures ignores.
  glDeleteFramebuffers(1, &Buffer);
  glDeleteTextures(1, &ColorTexture);
  glDeleteTextures(1, &DepthTexture);
}

void GlTarget::Bind() const {
  glBindFramebuffer(GL_FRAMEBUFFER, Buffer);
  glViewport(0, 0, Width, Height);
}

}  // namespace Zorvan
