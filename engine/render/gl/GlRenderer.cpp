#include "engine/render/gl/GlRenderer.h"

#include <numeric>
#include <string_view>

#include "engine/core/AtEnd.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/gl/PostPasses.h"
#include "engine/render/gl/SurfacePass.h"

namespace Zorvan {

namespace {

bool IsContextSoftware() {
  const std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return name.find("llvmpipe") != name.npos || name.find("softpipe") != name.npos;
}

// Both sides of everything cast shadows: houses have no backs where nobody sees them.
Frame FrameOf(const ShadowCasters& casters) {
  Frame frame{.From = {Matrix4(), casters.ToClip, casters.MapSize, casters.MapSize, -1},
              .Draws = casters.Draws};
  for (MeshDraw& draw : frame.Draws) {
    Look look{.IsCutout = draw.Look->IsCutout, .IsDoubleSided = true, .Values = draw.Look->Values};
    if (look.IsCutout) look.Main = draw.Look->Main;
    look.Values.Motion = {0, 0, 0, look.Values.Motion.W};
    draw.Look = std::make_shared<Look>(look);
  }
  frame.Order.resize(frame.Draws.size());
  std::iota(frame.Order.begin(), frame.Order.end(), 0);
  return frame;
}

}  // namespace

GlRenderer::GlRenderer() : _isSoftware(IsContextSoftware()), _tools(_isSoftware) {}

void GlRenderer::Read(const std::shared_ptr<RenderTexture>& target, std::span<Color32> pixels) {
  _deletedBytes += _tools.Copies.Sweep();
  const GlTarget& drawn = Update(target);
  if (_isSoftware) RelieveDriver();
  drawn.Bind();
  glReadPixels(0, 0, drawn.Width, drawn.Height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
}

// The software driver collects draws in batches and keeps all that one has used, such as textures
// that are deleted, until it needs the batch's place again. A crowded district takes many places.
// Empty batches behind a picture that is still being filled take them all, or most: so a few times.
void GlRenderer::RelieveDriver() {
  constexpr std::size_t MuchDeleted = 16 << 20;
  constexpr int Times = 3, PicturesBetween = 30, MostBatches = 64;
  if (_picturesOfRelief == 0) {
    if (_deletedBytes <= MuchDeleted) return;
    _deletedBytes = 0;
    _picturesOfRelief = Times * PicturesBetween;
  }
  if (--_picturesOfRelief % PicturesBetween != 0) return;
  for (int i = 0; i < MostBatches; ++i) {
    std::unique_ptr<GlTarget>& blank = _blanks[i % std::size(_blanks)];
    if (!blank) blank = std::make_unique<GlTarget>(1, 1, GlTarget::Kind::Color);
    blank->Bind();
    glClear(GL_COLOR_BUFFER_BIT);
  }
}

void GlRenderer::Prepare(const std::shared_ptr<RenderTexture>& target) {
  for (const auto& frame : target->Frames()) {
    UpdateShownTargets(*frame);
    if (frame->Shadows) ShadowMapOf(frame->Shadows);
    for (const MeshDraw& draw : frame->Draws) {
      _tools.Copies.PieceOf(draw.Mesh, draw.Range);
      const Look& look = *draw.Look;
      for (const TextureSource* source :
           {&look.Main, &look.Night, &look.Shade, &look.Rim, &look.Emission}) {
        _tools.Copies.TextureOf(*source);
      }
    }
  }
  _tools.Copies.CopyOf(target).IsPrepared = true;
}

const GlTarget& GlRenderer::Update(const std::shared_ptr<RenderTexture>& target) {
  GlCopies::TargetCopy& copy = _tools.Copies.CopyOf(target);
  // Noted first, so that a target that is seen in itself shows its picture before.
  if (std::exchange(copy.Version, target->Version()) == target->Version()) return *copy.Target;
  const bool isLate = copy.IsPrepared;
  _tools.Copies.IsAppRunning = isLate;
  const AtEnd drawn([this] { _tools.Copies.IsAppRunning = false; });
  // A graphics card draws all of it sooner than it is compared.
  const auto& frames = target->Frames();
  const bool hasLayer = _isSoftware && !isLate && frames.size() == 1 && !frames.front()->IsOverlay;
  if (!hasLayer) copy.Still = {};
  for (const auto& frame : frames) {
    if (!isLate) UpdateShownTargets(*frame);
    if (hasLayer) copy.Still.Begin(frame);
    Draw(*frame, *copy.Target, frame == frames.front(), hasLayer ? &copy.Still : nullptr);
  }
  return *copy.Target;
}

void GlRenderer::UpdateShownTargets(const Frame& frame) {
  for (const MeshDraw& draw : frame.Draws) {
    const Look& look = *draw.Look;
    for (const TextureSource* source :
         {&look.Main, &look.Night, &look.Shade, &look.Rim, &look.Emission}) {
      if (const auto target = source->Target.lock()) Update(target);
    }
  }
}

void GlRenderer::Draw(const Frame& frame, const GlTarget& into, bool clears, StillLayer* still) {
  const GlTarget* shadowMap = frame.Shadows ? &ShadowMapOf(frame.Shadows) : nullptr;
  const auto scene =
      _tools.Copies.Scratch(frame.From.Width, frame.From.Height, GlTarget::Kind::ColorAndDepth);
  SurfacePass surfaces(_tools, frame, still);
  surfaces.Draw(*scene, shadowMap);
  const Rect all(0, 0, into.Width, into.Height);
  PostPasses post(_tools, frame, scene, still ? still->Changes(into) : std::vector{all});
  post.DrawOutlines(surfaces);
  if (clears && frame.IsOverlay) {
    into.Bind();
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  post.Finish(into);
  ++FramesDrawn;
}

const GlTarget& GlRenderer::ShadowMapOf(const std::shared_ptr<const ShadowCasters>& casters) {
  std::unique_ptr<GlTarget>& map = _tools.Copies.MapOf(casters);
  if (map) return *map;
  const Frame frame = FrameOf(*casters);
  SurfacePass surfaces(_tools, frame);
  const int size = casters->MapSize;
  map = std::make_unique<GlTarget>(size, size, GlTarget::Kind::ShadowMap);
  map->Bind();
  glDepthMask(GL_TRUE);
  glClear(GL_DEPTH_BUFFER_BIT);
  // The rim stays empty: all that lies beyond the map reads it, and is in the sun.
  glEnable(GL_SCISSOR_TEST);
  glScissor(1, 1, size - 2, size - 2);
  surfaces.DrawDepths();
  glDisable(GL_SCISSOR_TEST);
  ++ShadowMapsDrawn;
  return *map;
}

}  // namespace Zorvan
