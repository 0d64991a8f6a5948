/*
 * Turns a frame's ordered mesh draws into a list of GL calls, then plays that list as a colour
 * picture, as silhouettes or as depths alone. The constructor builds the list, lets the still
 * layer take out what it holds and has the geometry prepared; the drawing methods only read it.
 * Each of them starts with Begin, which opens a new pass, and hands its calls to Submit, where the
 * variant bits choose the program.
 */
#include "engine/render/gl/SurfacePass.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include "engine/graphics/Texture.h"
#include "engine/render/Material.h"
#include "engine/render/gl/StillLayer.h"

namespace Zorvan {

namespace {

// From here on light rolls off towards white.
constexpr float Shoulder = 0.7f;
constexpr std::size_t IndicesOfAFlush = 9000;

Vector3 Squared(const Color& color) {
  return {color.R * color.R, color.G * color.G, color.B * color.B};
}

Vector4 VectorOf(const Color& color, float w) {
  return {color.R, color.G, color.B, w};
}

// On the screen, and how near before it things are in the way.
Vector4 PlaceOf(const Bounds& shown, const Viewpoint& from) {
  const Vector4 clip = from.ToClip * Vector4::From(shown.Center, 1);
  const float depth = clip.W - shown.Extents.Z;
  // Zeros stand for no place: without perspective, or when the box reaches the eye. Past this line
  // clip.W is above zero, so it can be divided by.
  if (from.IsOrthographic() || depth <= 0) return {};
  const float half = from.ScreenHeightOf(shown.Center, shown.Extents.Y) * from.Height;
  return {(clip.X / clip.W + 1) / 2 * from.Width, (clip.Y / clip.W + 1) / 2 * from.Height, depth,
          1 / half};
}

FrameValues ValuesOf(const Frame& frame) {
  const Mood& mood = frame.Mood;
  const Viewpoint& from = frame.From;
  const bool isFlat = mood.AmbientMode == AmbientMode::Flat;
  const auto ambient = [&](Vector3 light) {
    return (isFlat ? Squared(mood.AmbientColor) : light) * mood.AmbientIntensity;
  };
  // The fourth components carry single numbers beside the vectors. Picture.W is 1 for a background
  // that is seen through, and SetBlending reads it again.
  FrameValues values{
      .ToSun = Vector4::From(mood.ToSun.Normalized(), frame.Shadows ? frame.Shadows->Texel : 0),
      .SunLight = Vector4::From(mood.SunLight, mood.Lamps),
      .SkyLight = Vector4::From(ambient(mood.SkyLight), mood.Glow),
      .GroundLight = Vector4::From(ambient(mood.GroundLight), frame.Time),
      .Fog = VectorOf(mood.FogColor, mood.FogStart),
      .Eye = Vector4::From(from.Eye, from.IsOrthographic() ? 0 : mood.FogDensity),
      .Picture = {1.f / from.Width, 1.f / from.Height, frame.HasHdr ? Shoulder : 1,
                  frame.Background.A < 1 ? 1.f : 0.f},
      .SkyColor = VectorOf(frame.SkyColor, frame.ClearMetres),
      .Shown = frame.Shown ? PlaceOf(*frame.Shown, from) : Vector4()};
  const Vector3 half = Vector3::One() / 2;
  // Halving and then adding a half takes clip space to the map's range: -1 becomes 0 and 1 stays
  // 1.
  const Matrix4 toMap =
      Matrix4::TRS(half, {}, half) * (frame.Shadows ? frame.Shadows->ToClip : Matrix4());
  for (int row = 0; row < 4; ++row) values.Clip[row] = from.ToClip.Row(row);
  for (int row = 0; row < 3; ++row) {
    values.View[row] = from.View.Row(row);
    values.Map[row] = toMap.Row(row);
  }
  return values;
}

DrawValues ValuesOf(const DrawCall& call) {
  const MeshDraw& draw = *call.Draw;
  const Matrix4 place = call.IsPosed ? Matrix4() : draw.Place;
  DrawValues values;
  // Normals turn by the cofactors, which also suit what is stretched.
  const float sign = place.Determinant3() < 0 ? -1 : 1;
  // Each row is the cross product of the two others. A place that stretches X by 2 gives the
  // diagonal 1, 2, 2, so normals lean away from X. The sign turns them back where mirroring makes
  // the determinant negative.
  for (int row = 0; row < 3; ++row) {
    values.Place[row] = place.Row(row);
    values.Turn[row] = Vector4::From(
        Vector3::Cross(place.Row((row + 1) % 3).Xyz(), place.Row((row + 2) % 3).Xyz()) * sign, 0);
  }
  values.Turn[0].W = draw.Mesh->Data().Baked.empty() ? 1 : 0;
  values.Probe = Vector4(draw.Probe.R, draw.Probe.G, draw.Probe.B, draw.Probe.Open) / 255;
  return values;
}

std::uint64_t VariantOfKind(ShaderKind kind) {
  switch (kind) {
    case ShaderKind::Scenery:
      return Variant::Scenery;
    case ShaderKind::Toon:
      return Variant::Toon;
    case ShaderKind::Water:
      return Variant::Water;
    case ShaderKind::Portal:
      return Variant::Portal;
    case ShaderKind::Text:
      return Variant::Text;
    case ShaderKind::Cloud:
      return Variant::Cloud;
    default:
      return Variant::Unlit;
  }
}

bool IsLit(ShaderKind kind) {
  return kind == ShaderKind::Scenery || kind == ShaderKind::Water;
}

// Under lamps and an evening sun, white cloth would have the colour of skin.
Vector3 Paled(Vector3 light) {
  constexpr float Colour = 0.3f;
  // The mean stays as it was: 0.9, 0.6, 0.3 with its grey of 0.6 becomes 0.69, 0.6, 0.51.
  const float grey = (light.X + light.Y + light.Z) / 3;
  return Vector3(grey, grey, grey) * (1 - Colour) + light * Colour;
}

void Switch(GLenum what, bool isOn) {
  isOn ? glEnable(what) : glDisable(what);
}

// Pictures and texts whose texture is not repeated.
bool IsSignBefore(const MeshDraw& draw, const FrameOutline& outline, Vector3 eye) {
  return draw.Look->Blending == Blending::Alpha && draw.Look->IsClamped &&
         Vector3::Distance(draw.Place.Position(), eye) <
             Vector3::Distance(outline.Around.Center, eye);
}

}  // namespace

// The calls point into the frame, which therefore has to outlive the pass.
SurfacePass::SurfacePass(GlTools& tools, const Frame& frame, StillLayer* still)
    : _tools(tools), _still(still), _frame(frame), _values(ValuesOf(frame)) {
  // Ink lines follow all that is solid, which hides most of them.
  std::vector<DrawCall> inks;
  _calls.reserve(frame.Order.size());
  for (const std::uint32_t place : frame.Order) {
    const MeshDraw& draw = frame.Draws[place];
    // A draw that is not solid lets the gathered ink lines go ahead of it. Clearing the list keeps
    // them from being drawn twice.
    if (draw.Look->IsBackdrop || draw.Look->Queue > Material::LastOpaqueQueue) {
      _calls.insert(_calls.end(), inks.begin(), inks.end());
      inks.clear();
    }
    AddCalls(draw, inks);
  }
  _calls.insert(_calls.end(), inks.begin(), inks.end());
  // Arrange comes before Prepare, so that no vertices are prepared for calls that the layer holds.
  // Calls sifted down to nothing are gone before FindChanges looks at the rest.
  if (_still) _still->Arrange(_values, _calls);
  _tools.Geometry.Prepare(frame, _calls);
  std::erase_if(_calls, [](const DrawCall& call) { return call.IsSifted && call.IndexCount == 0; });
  if (_still) _still->FindChanges(_calls);
}

void SurfacePass::AddCalls(const MeshDraw& draw, std::vector<DrawCall>& inks) {
  const Look& look = *draw.Look;
  const TextureSource& main = _frame.Mood.IsNight && look.Night ? look.Night : look.Main;
  GlCopies& copies = _tools.Copies;
  if (draw.Range.IndexCount == 0) return;
  if (!copies.IsAppRunning && main.Picture && main.Picture->IsDestroyed()) return;
  DrawCall call{.Draw = &draw,
                .Piece = &copies.PieceOf(draw.Mesh, draw.Range),
                .Textures = {copies.TextureOf(main), copies.TextureOf(look.Shade),
                             copies.TextureOf(look.Rim), copies.TextureOf(look.Emission)}};
  // The list gets its copy now, so that the piece in light belongs to this call alone and the ink
  // keeps the plain one.
  _calls.push_back(call);
  if (draw.LampCount > 0 && IsLit(look.Kind)) {
    _calls.back().Piece = &copies.PieceInLight(draw, _frame.Lamps);
  }
  call.IsInk = true;
  if (draw.HasInk && !look.MovesVertices()) inks.push_back(call);
}

void SurfacePass::Begin(const GlTarget* shadowMap) {
  // The new number makes each program's SentPass stale, so its first call in this pass sends the
  // frame's values again.
  ++_tools.Pass;
  _tools.UnbindAll();
  if (shadowMap) _tools.Bind(ShadowUnit, shadowMap->DepthTexture, GlTools::Comparing);
  glEnable(GL_DEPTH_TEST);
  glDisable(GL_BLEND);
  // glClear leaves depths alone while the mask is off, and SetBlending may have left it so.
  glDepthMask(GL_TRUE);
}

void SurfacePass::Draw(const GlTarget& target, const GlTarget* shadowMap) {
  Begin(shadowMap);
  target.Bind();
  if (!_still || !_still->CopyInto(target)) {
    const Color& back = _frame.Background;
    // The colour is premultiplied, as the blending expects: white at half alpha clears to 0.5 in
    // all four channels. An opaque background starts with alpha 0.
    glClearColor(back.R * back.A, back.G * back.A, back.B * back.A, back.A < 1 ? back.A : 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  }
  bool isLayerWanted = _still && _still->IsWanted();
  // Indices since the last flush: calls of 4000, 4000 and 2000 flush after the third, and counting
  // starts again.
  std::size_t waiting = 0;
  for (const DrawCall& call : _calls) {
    // Arrange puts the still calls first, so at the first other one the picture holds just them
    // and can be copied.
    if (isLayerWanted && !call.IsStill) {
      _still->TakeFrom(target);
      isLayerWanted = false;
    }
    SetBlending(*call.Draw->Look);
    Submit(call, VariantOf(call, shadowMap != nullptr));
    // The software rasteriser fills these triangles on its other cores while it sets up the next.
    if ((waiting += call.IndexCount) < IndicesOfAFlush) continue;
    glFlush();
    waiting = 0;
  }
  // With nothing but still calls, the loop never got to the copying above.
  if (isLayerWanted) _still->TakeFrom(target);
}

void SurfacePass::DrawSilhouettes(int outline) {
  Begin(nullptr);
  glDepthMask(GL_FALSE);
  // Some drivers may round these depths differently all the same. With more for the slope, what
  // lies edge-on would show through what stands before it.
  glEnable(GL_POLYGON_OFFSET_FILL);
  glPolygonOffset(-0.05f, -4);
  // Green is the whole shape and red what shows of it: no line runs around who stands before it,
  // nor through the words that hang there, which are added to the green.
  for (const bool isWhole : {true, false}) {
    glColorMask(!isWhole, isWhole, GL_FALSE, GL_FALSE);
    // Without the depth test red covers the same as green, so outside Visible mode hidden parts
    // count as shown.
    Switch(GL_DEPTH_TEST, !isWhole && _frame.Outlines[outline].Mode == OutlineMode::Visible);
    for (const DrawCall& call : _calls) {
      if (call.Draw->Outline == outline) Submit(call, ShapeVariantOf(call) | Variant::Silhouette);
    }
  }
  glColorMask(GL_FALSE, GL_TRUE, GL_FALSE, GL_FALSE);
  Switch(GL_DEPTH_TEST, true);
  Switch(GL_BLEND, true);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  for (const DrawCall& call : _calls) {
    if (IsSignBefore(*call.Draw, _frame.Outlines[outline], _frame.From.Eye)) {
      Submit(call, VariantOf(call, false) | Variant::Silhouette);
    }
  }
  Switch(GL_BLEND, false);
  // Begin resets neither the colour mask nor the polygon offset, so both are undone here;
  // otherwise the next pass would lose colours.
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glDisable(GL_POLYGON_OFFSET_FILL);
}

void SurfacePass::DrawDepths() {
  Begin(nullptr);
  for (const DrawCall& call : _calls) Submit(call, ShapeVariantOf(call) | Variant::Silhouette);
}

void SurfacePass::SetBlending(const Look& look) {
  glDepthMask(look.WritesDepth);
  Switch(GL_BLEND, look.Blending != Blending::Opaque);
  if (look.Blending == Blending::Opaque) return;
  // Colours come premultiplied, so the source always counts in full. Over 0.8, a premultiplied 0.3
  // at alpha 0.5 gives 0.3 + 0.4 = 0.7, and 1.1 when additive.
  const GLenum behind = look.Blending == Blending::Additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
  glBlendFuncSeparate(GL_ONE, behind, GL_CONSTANT_ALPHA, behind);
  // This constant scales the alpha that is written. Before a see-through background it is at least
  // 1, so alpha gathers coverage; otherwise the look's glow decides.
  glBlendColor(0, 0, 0, std::max(look.Glow(), _values.Picture.W));
}

// Holds the bits that bear on shape and place, shared by colours, silhouettes and depths so that
// they agree. The main map counts here just for cutouts.
std::uint64_t SurfacePass::ShapeVariantOf(const DrawCall& call) const {
  const Look& look = *call.Draw->Look;
  std::uint64_t variant = 0;
  if (look.IsCutout) variant |= Variant::Cutout | (call.Textures[MainUnit] ? Variant::MainMap : 0);
  if (look.IsDecal) variant |= Variant::Decal;
  if (look.HasEffects) variant |= Variant::Effects;
  if (call.Piece->Sways) variant |= Variant::Sway;
  if (call.Draw->Instances) variant |= Variant::Instanced | (look.IsCrowd ? Variant::Crowd : 0);
  return variant;
}

std::uint64_t SurfacePass::VariantOf(const DrawCall& call, bool hasShadows) const {
  const MeshDraw& draw = *call.Draw;
  const Look& look = *draw.Look;
  std::uint64_t variant = ShapeVariantOf(call);
  if (call.Textures[MainUnit]) variant |= Variant::MainMap;
  if (call.IsInk) return variant | Variant::Ink;
  variant |= VariantOfKind(look.Kind);
  const bool isLit = IsLit(look.Kind);
  if (hasShadows && (isLit || variant & Variant::Toon)) variant |= Variant::Shadows;
  if (call.Textures[SecondUnit] && call.Textures[RimUnit]) variant |= Variant::ShadeMaps;
  if (call.Textures[EmissionUnit]) variant |= Variant::EmissionMap;
  if (look.Blending != Blending::Opaque) variant |= Variant::Blended;
  if (look.Blending == Blending::Additive) variant |= Variant::Additive;
  if (look.IsBackdrop) variant |= Variant::Backdrop;
  if (look.IsScreenMapped) variant |= Variant::ScreenMapped;
  if (isLit && draw.LampCount > 0) variant |= Variant::Lamps;
  if (isLit && draw.LightCount > draw.LampCount) {
    // Rounding up to a power of two keeps the number of programs small: 3 lights become 4, and 5
    // become 8. Submit gets the count back by dividing by Variant::Light.
    variant +=
        Variant::Light * std::bit_ceil(static_cast<unsigned>(draw.LightCount - draw.LampCount));
  }
  return variant;
}

void SurfacePass::Submit(const DrawCall& call, std::uint64_t variant) {
  const MeshDraw& draw = *call.Draw;
  const Look& look = *draw.Look;
  Program& program = _tools.Programs.Use(variant);
  // Looks are told apart by address alone. Forgetting the last one in each new pass makes sure
  // that values changed under the same address are sent.
  if (std::exchange(program.SentPass, _tools.Pass) != _tools.Pass) {
    Program::Send(program.Frame, _values);
    program.SentLook = nullptr;
  }
  if (std::exchange(program.SentLook, &look) != &look) Program::Send(program.Look, look.Values);
  Program::Send(program.Draw, ValuesOf(call));
  if (program.Toon >= 0) Program::Send(program.Toon, ToonValuesOf(draw));
  if (program.Lights >= 0 || program.Lamps >= 0) {
    SendLights(program, draw, variant / Variant::Light);
  }

  const GlTools::Sampling sampling = look.Kind == ShaderKind::Text ? GlTools::Smooth
                                     : look.IsClamped              ? GlTools::Clamped
                                                                   : GlTools::Repeating;
  for (const TextureUnit unit : {MainUnit, SecondUnit, RimUnit, EmissionUnit}) {
    if (call.Textures[unit]) _tools.Bind(unit, call.Textures[unit], sampling);
  }
  Switch(GL_CULL_FACE, call.IsInk || !look.IsDoubleSided);
  // Mirroring turns the winding round and so does ink; together they cancel out. For ink, culling
  // thus leaves the faces that the solid draw loses, and it stays on even for double-sided looks.
  glFrontFace(call.IsMirrored != call.IsInk ? GL_CCW : GL_CW);
  _tools.Geometry.Submit(call);
}

void SurfacePass::SendLights(const Program& program, const MeshDraw& draw,
                             std::size_t count) const {
  // The last ones stay dark, where the program has room for more.
  FrameLight lights[2 * MeshDraw::MostLights];
  // Rounding up less than doubles a count, so twice MostLights is room enough. With 2 lamps and 3
  // lights, places 2 to 5 are sent and place 5 is dark.
  std::ranges::fill(lights, FrameLight{.Aim = {0, 0, 1, 0}});
  for (int i = 0; i < draw.LightCount; ++i) lights[i] = _frame.Lights[draw.Lights[i]];
  if (program.Lamps >= 0) {
    glUniform1i(program.LampCount, draw.LampCount);
    // Each light is read as twelve floats from Place on. Lamps come first in the draw's list, and
    // the other lights follow at LampCount.
    glUniform4fv(program.Lamps, draw.LampCount * 3, &lights[0].Place.X);
  }
  if (count > 0) {
    glUniform4fv(program.Lights, static_cast<GLsizei>(count * 3), &lights[draw.LampCount].Place.X);
  }
}

// A character takes the colour of the light around it, but never sinks into the dark.
ToonValues SurfacePass::ToonValuesOf(const MeshDraw& draw) const {
  constexpr float Lift = 0.42f, Brightest = 1.02f;
  Vector3 light =
      (_values.SkyLight + _values.GroundLight).Xyz() * (0.3f + 0.2f * draw.Probe.Open / 255);
  light = Paled(light + draw.Probe.Lamplight() * _frame.Mood.Lamps);
  for (int i = 0; i < draw.LightCount; ++i) {
    const FrameLight& live = _frame.Lights[draw.Lights[i]];
    light += live.Tint.Xyz() * (live.StrengthAt(draw.Center) * 0.7f);
  }
  // Even black ends at the root of 0.42, about 0.65, while 1 stays 1; from about 1.07 on the cap
  // holds.
  const auto seen = [&](Vector3 linear) {
    for (int i = 0; i < 3; ++i) {
      linear[i] = std::min(std::sqrt(Lift + (1 - Lift) * std::max(linear[i], 0.f)), Brightest);
    }
    return Vector4::From(linear, 1);
  };
  // First the tone without the sun, then the one with it.
  return {seen(light), seen(light + Paled(_frame.Mood.SunLight))};
}

}  // namespace Zorvan
