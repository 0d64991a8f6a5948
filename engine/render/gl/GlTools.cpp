/*
 * Sets up the samplers and the lasting state that the passes rely on, and keeps a record of what
 * each unit has bound, so that binding the same again costs no GL calls.
 */
#include "engine/render/gl/GlTools.h"

namespace Zorvan {

GlTools::GlTools(bool isSoftware) : Geometry(isSoftware) {
  glGenSamplers(SamplingCount, _samplers);
  // Blending two levels doubles the dearest work of the software rasteriser.
  const GLint levels = isSoftware ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR;
  // In the order of the Sampling enum, so a new entry there needs its filter at the same place
  // here.
  const GLint filters[SamplingCount] = {levels,    levels,     GL_LINEAR_MIPMAP_LINEAR,
                                        GL_LINEAR, GL_NEAREST, GL_LINEAR};
  for (int sampling = 0; sampling < SamplingCount; ++sampling) {
    const GLuint sampler = _samplers[sampling];
    glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, filters[sampling]);
    glSamplerParameteri(sampler, GL_TEXTURE_MAG_FILTER, sampling == Exact ? GL_NEAREST : GL_LINEAR);
    for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) {
      glSamplerParameteri(sampler, wrap, sampling == Repeating ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    }
  }
  glSamplerParameteri(_samplers[Comparing], GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glDepthFunc(GL_LEQUAL);
  glDisable(GL_DITHER);
}

void GlTools::Bind(TextureUnit unit, GLuint texture, Sampling sampling) {
  // The exchange stores the new pair even as it compares the old one. The record holds true only
  // while these units are bound through here.
  if (std::exchange(_bound[unit], {texture, sampling}) == std::pair(texture, sampling)) return;
  glActiveTexture(GL_TEXTURE0 + unit);
  glBindTexture(GL_TEXTURE_2D, texture);
  glBindSampler(unit, _samplers[sampling]);
}

void GlTools::UnbindAll() {
  for (int unit = MainUnit; unit <= ShadowUnit; ++unit) {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, 0);
    // SamplingCount is no real sampling, so the next Bind on this unit never matches the record
    // and goes through.
    _bound[unit] = {0, SamplingCount};
  }
}

}  // namespace Zorvan
