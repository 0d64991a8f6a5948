/*
 * Adds outlines to a drawn scene and then takes it through effects, glow and the last pass into
 * the target. DrawOutlines comes before Finish, since it draws into the scene that Finish starts
 * from. Each step of Finish reads _picture and writes a scratch picture that takes its place,
 * until the final step writes the target itself, and there only the given areas. The full-screen
 * passes all go through Run.
 */
#include "engine/render/gl/PostPasses.h"

#include <algorithm>
#include <cmath>

#include "engine/render/gl/SurfacePass.h"

namespace Zorvan {

namespace {

// The shorter side of the picture in which glow is blurred.
constexpr int GlowSide = 135;
constexpr float OutlineReferenceSide = 1280;

// The size of one pixel in texture coordinates, where the whole picture is 1 wide and 1 high.
Vector4 PixelOf(const GlTarget& target) {
  return {1.f / target.Width, 1.f / target.Height};
}

}  // namespace

PostPasses::PostPasses(GlTools& tools, const Frame& frame, std::shared_ptr<GlTarget> scene,
                       std::vector<Rect> areas)
    : _tools(tools),
      _frame(frame),
      _scene(scene),
      _picture(std::move(scene)),
      _areas(std::move(areas)) {}

// May be a target that was used before and still holds its old picture, so whoever gets it has to
// clear it or draw over all of it.
std::shared_ptr<GlTarget> PostPasses::NewPicture() {
  return _tools.Copies.Scratch(_scene->Width, _scene->Height, GlTarget::Kind::Color);
}

void PostPasses::Run(std::uint64_t variant, const GlTarget& from, const GlTarget& into,
                     PassValues values) {
  into.Bind();
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  // Told by address, so only the target given to Finish gets blending for overlays and the limit
  // to areas.
  const bool isFinal = &into == _final;
  const bool blends = variant == Variant::Edge || (isFinal && _frame.IsOverlay);
  blends ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
  // An outline adds to the cover of a picture with holes, and takes from the glow of one without.
  glBlendFuncSeparate(GL_ONE, GL_ONE_MINUS_SRC_ALPHA, _frame.Background.A < 1 ? GL_ONE : GL_ZERO,
                      GL_ONE_MINUS_SRC_ALPHA);
  // The last two parts of Step are filled in here for every pass, so what a caller puts there is
  // lost.
  values.Step.Z = _frame.Time;
  values.Step.W = isFinal && _frame.Background.A >= 1 ? 1 : 0;
  _tools.Bind(MainUnit, from.ColorTexture, GlTools::Plain);
  Program::Send(_tools.Programs.Use(variant | Variant::FullScreen).Pass, values);
  // The three vertices take nothing from buffers. The inputs are switched off so that none is read
  // from a mesh's buffer, and on again below for the mesh draws that follow.
  for (GLuint input = PositionInput; input <= TraitsInput; ++input)
    glDisableVertexAttribArray(input);
  if (isFinal) {
    glEnable(GL_SCISSOR_TEST);
    // One draw for each area that changed. With no areas the target keeps its picture as it is.
    for (const Rect& area : _areas) {
      glScissor(area.X, area.Y, area.Width, area.Height);
      glDrawArrays(GL_TRIANGLES, 0, 3);
    }
    glDisable(GL_SCISSOR_TEST);
  } else {
    glDrawArrays(GL_TRIANGLES, 0, 3);
  }
  for (GLuint input = PositionInput; input <= TraitsInput; ++input)
    glEnableVertexAttribArray(input);
  _tools.UnbindAll();
}

// The shapes go into a mask, and the line lies where the mask is near but not there. So it also
// fits flat signs and sharp corners, which a swollen copy of the mesh would tear at.
void PostPasses::DrawOutlines(SurfacePass& surfaces) {
  const Vector2 size(_scene->Width, _scene->Height);
  for (int place = 0; place < std::ssize(_frame.Outlines); ++place) {
    // An outline that no draw asks for would still cost a mask and a pass.
    if (std::ranges::count(_frame.Draws, place, &MeshDraw::Outline) == 0) continue;
    const FrameOutline& outline = _frame.Outlines[place];
    const std::shared_ptr<GlTarget> mask = NewPicture();
    mask->Bind();
    // The mask borrows the scene's depth, so that the silhouettes can be tested against what was
    // drawn there. It is taken off again below, before the mask goes back to the scratch targets
    // and the scene is drawn into.
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _scene->DepthTexture,
                           0);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    surfaces.DrawSilhouettes(place);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, 0, 0);

    // Widths are meant for a longer side of 1280, so a width of 2 becomes 3 pixels at 1920. It
    // never falls below one pixel.
    const float width =
        std::clamp(outline.Width * std::max(size.X, size.Y) / OutlineReferenceSide, 1.f, 64.f);
    const Rect shown = _frame.From.ViewportAround(outline.Around);
    const Rect area = Rect::FromMinMax(shown.Min() * size, shown.Max() * size).Grown(width + 2);
    // Keeps the edge pass to the part around the shapes, with room for the line. Run leaves this
    // scissor alone because the scene is not the final target.
    glEnable(GL_SCISSOR_TEST);
    glScissor(area.X, area.Y, area.Width + 1, area.Height + 1);
    const Color& tint = outline.Tint;
    Run(Variant::Edge, *mask, *_scene, {PixelOf(*mask) * width, {tint.R, tint.G, tint.B, tint.A}});
    glDisable(GL_SCISSOR_TEST);
  }
}

void PostPasses::Finish(const GlTarget& into) {
  _final = &into;
  const std::vector<FrameEffect>& effects = _frame.Effects;
  const auto early =
      static_cast<std::size_t>(std::ranges::count_if(effects, [](const auto& effect) {
        return effect.Event < RenderPassEvent::AfterPostProcessing;
      }));
  // One step more than there are effects, for RunLast. With three effects of which one is early,
  // the steps are effect 0, RunLast, effect 1 and effect 2. The early ones must stand first in the
  // list, as their count is used as a place in it.
  for (std::size_t step = 0; step <= effects.size(); ++step) {
    const std::shared_ptr<GlTarget> next = step < effects.size() ? NewPicture() : nullptr;
    if (step == early) {
      RunLast(next ? *next : into);
    } else {
      RunEffect(*effects[step < early ? step : step - 1].Look, next ? *next : into);
    }
    // Lets go of the picture just read, so a later step can have it as scratch again.
    _picture = next;
  }
}

void PostPasses::RunEffect(const Look& look, const GlTarget& into) {
  std::uint64_t variant = look.Kind == ShaderKind::Glitch ? Variant::Glitch : 0;
  if (look.Kind == ShaderKind::Distortion) {
    variant = Variant::Distortion | (_frame.HasDepthTexture ? Variant::DepthMap : 0);
    // The depth comes from the scene, since the pictures between the steps have colour alone.
    _tools.Bind(SecondUnit, _scene->DepthTexture, GlTools::Exact);
  }
  Run(variant, *_picture, into, {PixelOf(*_picture), look.Values.Inner});
}

void PostPasses::RunLast(const GlTarget& into) {
  // Made before SecondUnit is bound, because the passes in Glow end by unbinding the units.
  const std::shared_ptr<GlTarget> glow = _frame.Bloom > 0 ? Glow() : nullptr;
  if (glow) _tools.Bind(SecondUnit, glow->ColorTexture, GlTools::Plain);
  Run((glow ? Variant::Bloom : 0) | (_frame.HasFxaa ? Variant::Fxaa : 0), *_picture, into,
      {PixelOf(*_picture), {_frame.Bloom}});
}

std::shared_ptr<GlTarget> PostPasses::Glow() {
  // The side is at least GlowSide so that small pictures aren't enlarged: 1920 by 1080 gives 240
  // by 135, while 100 by 50 stays as it is.
  const int side = std::max(std::min(_picture->Width, _picture->Height), GlowSide);
  const auto small = [&] {
    return _tools.Copies.Scratch(std::max(_picture->Width * GlowSide / side, 1),
                                 std::max(_picture->Height * GlowSide / side, 1),
                                 GlTarget::Kind::Color);
  };
  const std::shared_ptr<GlTarget> glow = small(), across = small();
  const Vector4 pixel = PixelOf(*glow);
  Run(Variant::Bright, *_picture, *glow, {.Step = pixel / 2});
  // Blurs along the rows into the second picture and then along the columns back into the first,
  // so that no pass reads the texture it draws into.
  Run(Variant::Blur, *glow, *across, {.Step = {pixel.X, 0}});
  Run(Variant::Blur, *across, *glow, {.Step = {0, pixel.Y}});
  return glow;
}

}  // namespace Zorvan
