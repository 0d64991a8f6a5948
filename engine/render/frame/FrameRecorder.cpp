/*
 * Turns what a camera sees into a Frame. Lights, shadows and probes are gathered first, because
 * draws are lit from them as they are added. Then each renderer in view records itself by calling
 * back into the recorder, which knows through _seen whose turn it is. Batches, blob shadows,
 * gizmos and the sky follow, and the order of drawing is worked out last. A mirror runs a second
 * recorder in the midst of this and submits its frame to a target of its own.
 */
#include "engine/render/frame/FrameRecorder.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <limits>

#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/math/Math.h"
#include "engine/math/Plane.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraSubject.h"
#include "engine/render/Environment.h"
#include "engine/render/Gizmos.h"
#include "engine/render/Light.h"
#include "engine/render/PostVolume.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Renderer.h"
#include "engine/render/frame/Beams.h"
#include "engine/render/frame/BuiltInPictures.h"
#include "engine/render/frame/KeyMaker.h"
#include "engine/render/frame/Quads.h"
#include "engine/render/frame/Wires.h"

namespace Zorvan {

namespace {

constexpr Color BlobColor{0.2f, 0.15f, 0.36f};
// Mirrors take sizes in such steps, so that the same buffers serve from frame to frame.
constexpr int ReflectionStep = 64;
// Each shows the whole place once more.
constexpr std::size_t MostReflections = 16;
// Thinner ink lines break into dots in a small picture.
constexpr float LeastInkScale = 0.75f;
// Only a guess for reserving memory; more bones still fit.
constexpr std::size_t UsualBones = 10;
constexpr float LeafMetres = 1.2f;
// Several times what a place full of people shows, for a host's clothes may be finer than ours.
// Somebody could fill it with more than any machine draws in time.
constexpr std::size_t MostTriangles = 2'000'000;
// There may be many mirrors.
constexpr std::size_t MostMirroredTriangles = 1'000'000;
// Of somebody who is looked at in the face, with some room beside them but none below their feet.
constexpr Vector3 HalfFigure{0.65f, 0.95f, 0.45f};
// With HalfFigure, the box reaches from 1.15 below the shown object's position to 0.75 above it.
constexpr float MiddleBelowFace = 0.2f;

const std::shared_ptr<const Look>& BlobLook() {
  static const std::shared_ptr<const Look> look = [] {
    Look made{.Kind = ShaderKind::Unlit,
              .Blending = Blending::Alpha,
              .Queue = Material::LastOpaqueQueue + 1,
              .WritesDepth = false,
              .IsClamped = true};
    made.Main.Picture = BuiltInPictures::Blob();
    return std::make_shared<Look>(made);
  }();
  return look;
}

// Also where it is no number.
std::uint32_t OrderOf(float distance) {
  // The bits of positive floats rise with their value: 1 is 0x3f800000 and 2 is 0x40000000. A NaN
  // passes through std::max, as its comparison fails, and gets a fixed place as a whole number,
  // where comparing floats would upset the sort.
  return std::bit_cast<std::uint32_t>(std::max(distance, 0.f));
}

// Solid things from near to far, so that hidden pixels are not shaded; then the sky, in the order
// of its queues; then all that is blended, from far to near.
std::uint64_t SortKeyOf(const MeshDraw& draw) {
  const Look& look = *draw.Look;
  // Held to 14 bits, so that it cannot spill into the fields above it.
  const std::uint64_t queue = std::clamp(look.Queue, 0, 0x3fff);
  const std::uint32_t distance = OrderOf(draw.Distance);
  if (look.IsBackdrop) return 1ull << 62 | queue;
  if (look.Queue <= Material::LastOpaqueQueue) return queue << 32 | distance;
  const std::uint64_t order = std::clamp(draw.SortingOrder, -0x8000, 0x7fff) + 0x8000;
  // From the top: 2 bits for the group, 16 for the sorting order, 14 for the queue, 32 for the
  // distance. The group is 0 for solid draws, 1 for the backdrop and 2 here. The sorting order is
  // shifted to start at 0 and outweighs the queue; the inverted distance puts the farthest first.
  return 2ull << 62 | order << 46 | queue << 32 | ~distance;
}

// One point for all parts of a figure, so that they share a distance and are sorted, simplified
// and left out alike.
Vector3 MiddleOf(const SceneObject& figure) {
  return figure.Position() + Vector3{0, 0.7f, 0};
}

Matrix4 MirroringIn(const Plane& plane) {
  Matrix4 matrix;
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      // Starts from the identity and needs a normal of length 1. For the plane y = 1, with the
      // normal up and a distance of -1, y becomes 2 - y: 3 goes to -1.
      matrix(row, column) -= 2 * plane.Normal[row] * plane.Normal[column];
    }
    matrix(row, 3) = -2 * plane.Distance * plane.Normal[row];
  }
  return matrix;
}

// Moves the near plane into the mirror, so that nothing behind the glass shows in it.
Matrix4 ClippedAt(Matrix4 projection, Vector4 planeInView) {
  const Vector4 corner =
      projection.Inverse() * Vector4{Math::Sign(planeInView.X), Math::Sign(planeInView.Y), 1, 1};
  // With this row, points in the plane get a depth of -w, the near limit, while the far corner of
  // the view on the plane's open side keeps 2 - 1 = 1, the far limit. So the range of depths is
  // still used well.
  projection.SetRow(2, planeInView * (2 / Vector4::Dot(planeInView, corner)) - projection.Row(3));
  return projection;
}

Matrix4 CroppedTo(const Matrix4& projection, const Rect& viewport) {
  // The viewport is in shares of the picture. For its right half the scale in x is 2 and the shift
  // -0.5 * 2 = -1, which takes 0 to 1 in clip space to -1 to 1.
  const Vector3 scale{1 / viewport.Width, 1 / viewport.Height, 1};
  const Vector3 shift{1 - 2 * viewport.Center().X, 1 - 2 * viewport.Center().Y, 0};
  return Matrix4::TRS(Vector3::Scale(shift, scale), {}, scale) * projection;
}

}  // namespace

std::shared_ptr<Frame> FrameRecorder::Record(const Camera& camera, const RecordOptions& options) {
  Viewpoint from = Viewpoint::Of(camera);
  from.Width = std::max(Math::RoundToInt(from.Width * options.Scale), 1);
  from.Height = std::max(Math::RoundToInt(from.Height * options.Scale), 1);
  from.Detail = options.Detail;
  const bool isOverlay = camera.Clear == CameraClear::Nothing;
  FrameRecorder recorder(from, isOverlay ? Color::Clear() : camera.Background,
                         camera.Clear == CameraClear::Sky);
  recorder._frame->Source = &camera;
  recorder._frame->IsOverlay = isOverlay;
  // One leaf could hide the whole world from those who walk; other cameras look closely at things.
  if (camera.Owner()->Tag == Camera::MainTag) recorder._frame->ClearMetres = LeafMetres;
  if (const auto* subject = camera.Owner()->Get<CameraSubject>(); subject && subject->Shown) {
    recorder._frame->Shown = {subject->Shown->Position() - Vector3::Up() * MiddleBelowFace,
                              HalfFigure};
  }
  // Must be set before the world is recorded, since renderers draw on it through MayUnveil.
  recorder._pixelsToUnveil = options.PixelsToUnveil;
  // Before the world as well: AddMesh looks up there which outline a renderer belongs to.
  recorder.FindOutlines();
  recorder.RecordWorld();
  if (camera.PostProcessing) recorder.SetPostProcessing(camera);
  return recorder._frame;
}

FrameRecorder::FrameRecorder(const Viewpoint& from, const Color& background, bool showsSky)
    : _globals(RenderSettings::Current().Globals) {
  Frame& frame = *_frame;
  frame.From = from;
  frame.Background = background;
  // Measured on the longer side: 1920 pixels give 2, while 480 would give 0.5 and are raised to
  // 0.75.
  frame.InkScale =
      std::max(static_cast<float>(std::max(from.Width, from.Height)) / 960, LeastInkScale);
  frame.Time = Frame::TimeNow();
  frame.HasHdr = RenderSettings::Current().SupportsHdr;
  frame.Mood = Environment::CurrentMood();
  // Taken out of the frame's mood, as the recorder itself turns the sky into draws at the end.
  const std::shared_ptr<Material> sky = std::exchange(frame.Mood.Sky, nullptr);
  frame.SkyColor = sky ? sky->GetColor("_Low") : frame.Mood.FogColor;
  if (sky && showsSky && !from.IsOrthographic()) {
    _sky = sky;
    // The sky fills the picture, so the background counts as solid, which SetPostProcessing
    // requires for bloom.
    frame.Background.A = 1;
  }
}

// Asks only whether anything is left, not whether the picture fits, or one larger than the whole
// allowance would never show. From 200,000, two pictures of 400 × 400 pass and leave -120,000; a
// third must wait for another recording.
bool FrameRecorder::MayUnveil(Vector2 pixels) {
  if (_pixelsToUnveil <= 0) return false;
  _pixelsToUnveil -= pixels.X * pixels.Y;
  return true;
}

void FrameRecorder::RecordWorld() {
  _frame->Shadows = _world.Shadows(_frame->Mood, From().CullingMask);
  _probes = &_world.Probes();
  // Before any draw, since draws hold places in the list of lights.
  FindLights();
  std::vector<RenderWorld::Seen> inView = _world.Cull(From());
  _frame->Draws.reserve(inView.size() * 2);
  _frame->Bones.reserve(inView.size() * UsualBones);
  // Sets the figure of all that is in view and the distance of the throng, both of which AddMesh
  // reads.
  FindThrong(inView);
  for (std::size_t next = 0; next < inView.size(); ++next) {
    // Two ahead, so that the data has time to arrive while the renderers before it are recorded.
    if (next + 2 < inView.size()) inView[next + 2].Renderer->PrefetchForRecord();
    _seen = &inView[next];
    _seen->Renderer->Record(*this);
  }
  _seen = nullptr;
  AddBatches();
  AddBlobShadows();
  Gizmos::AddTo(*_frame);
  // Before the sky, so that this is never left out, and before sorting, since erasing draws would
  // shift the places that the order holds.
  LeaveOutFarthest();
  if (_sky) _world.Sky.AddTo(*_frame, *_sky);
  Sort();
}

void FrameRecorder::FindLights() {
  for (const Light* light : _world.Lights) {
    if (light->IsDestroyed() || light->Intensity <= 0) continue;
    const bool isDirectional = light->Type == LightType::Directional;
    const Vector3 position = light->Owner()->Position();
    if (!isDirectional && light->Range <= 0) continue;
    const Vector3 tint{light->Tint.R, light->Tint.G, light->Tint.B};
    // Lights that are no spots have a cone so wide that even its soft edge lies behind them.
    const float cone =
        light->Type == LightType::Spot ? std::cos(light->SpotAngle / 2 * Math::ToRadians) : -3;
    // The colour is multiplied by itself as a simple step to linear light, so 0.5 becomes 0.25. A
    // range of 10 is stored as 0.1, and 0 marks a directional light.
    const FrameLight shown{Vector4::From(position, isDirectional ? 0 : 1 / light->Range),
                           Vector4::From(Vector3::Scale(tint, tint) * light->Intensity, 0),
                           Vector4::From(light->Owner()->Forward(), cone)};
    const bool isLamp = light->Type == LightType::Point && _world.IsStanding(*light);
    // Ahead of the test for being in view, so that the key of a standing draw does not change when
    // the camera turns.
    if (isLamp) _frame->Lamps.push_back(shown);
    if (!isDirectional && !From().Sees({position, Vector3::One() * light->Range})) continue;
    _frame->Lights.push_back(shown);
    // These two lists run in step with the frame's lights; a light must be added to all three.
    _lightMasks.push_back(light->CullingMask);
    _areLamps.push_back(isLamp);
  }
}

void FrameRecorder::FindThrong(std::vector<RenderWorld::Seen>& inView) {
  const auto most =
      static_cast<std::size_t>(std::max(RenderSettings::Current().MostNearCharacters, 0));
  std::vector<float> distances;
  const SceneObject* last = nullptr;
  for (RenderWorld::Seen& seen : inView) {
    seen.Figure = seen.Renderer->Figure();
    // Spares the distance for neighbouring parts of one figure. Parts that lie apart give the same
    // distance again, which `unique` removes below.
    if (!seen.Figure || seen.Figure == last) continue;
    last = seen.Figure;
    distances.push_back(Vector3::Distance(MiddleOf(*last), From().Eye));
  }
  // A NaN has no order, and sorting needs one.
  std::erase_if(distances, [](float distance) { return std::isnan(distance); });
  std::ranges::sort(distances);
  distances.erase(std::ranges::unique(distances).begin(), distances.end());
  // The first distance past the allowed number: with 2 allowed and figures at 1, 3, 5 and 8, it is
  // 5, and AddMesh treats those at 5 and 8 as far. Above a Detail of 1 nobody is simplified for
  // the crowd.
  if (distances.size() > most && From().Detail <= 1) _throngDistance = distances[most];
}

void FrameRecorder::FindOutlines() {
  if (Outline::AreAllHidden()) return;
  for (const Outline* outline : _world.Outlines) {
    if (outline->IsDestroyed() || outline->Width <= 0) continue;
    std::optional<Bounds> around;
    for (const Renderer* renderer : outline->Owner()->AllInChildren<Renderer>()) {
      // The place that the outline will get below; it is pushed whenever at least one renderer was
      // found. A renderer under several outlines keeps the last.
      _outlined[renderer] = static_cast<int>(_frame->Outlines.size());
      if (!around) around = renderer->WorldBounds();
      around->Encapsulate(renderer->WorldBounds());
    }
    if (!around) continue;
    _frame->Outlines.push_back({outline->Tint, outline->Width, outline->Mode, *around});
  }
}

void FrameRecorder::Illuminate(MeshDraw& draw, const Bounds& bounds, int layer) const {
  if (_frame->Lights.empty()) return;
  std::vector<std::pair<float, std::uint16_t>> reaching;
  for (std::size_t i = 0; i < _frame->Lights.size(); ++i) {
    const FrameLight& light = _frame->Lights[i];
    const Vector3 place = light.Place.Xyz();
    // Measured from the nearest point of the bounds, so a large thing is lit when a light reaches
    // just its edge. A directional light has a w of 0 and so never fades.
    const float fade = 1 - Vector3::Distance(bounds.ClosestPoint(place), place) * light.Place.W;
    if (fade <= 0 || !Layers::IsInMask(layer, _lightMasks[i])) continue;
    // Negative, so that the plain sort puts the strongest first; equal ones fall back on their
    // place in the list.
    reaching.emplace_back(-fade * fade * light.Tint.Xyz().Length(), i);
  }
  std::ranges::sort(reaching);
  const int most = std::clamp(RenderSettings::Current().LightsPerObject, 0, MeshDraw::MostLights);
  draw.LightCount = std::min<int>(reaching.size(), most);
  for (int i = 0; i < draw.LightCount; ++i) draw.Lights[i] = reaching[i].second;
}

void FrameRecorder::FindLamps(MeshDraw& draw) const {
  // Needs the lights that Illuminate chose. What moves keeps a count and a key of 0.
  if (draw.LightCount == 0 || !_world.IsStanding(*_seen->Renderer)) return;
  const auto lights = std::span(draw.Lights).first(draw.LightCount);
  // Lamps go first, and both groups stay sorted by strength. The rest is returned, so with 4
  // lights of which 1 is no lamp, the count is 3.
  const auto others = std::ranges::stable_partition(
      lights, [this](std::uint16_t light) { return _areLamps[light]; });
  draw.LampCount = draw.LightCount - static_cast<int>(others.size());
  KeyMaker maker;
  // The place must be set on the draw by now, or things in different places could share a key.
  maker.Add(draw.Place);
  for (const FrameLight& lamp : _frame->Lamps) {
    const Vector3 place = lamp.Place.Xyz();
    const float distance = Vector3::Distance(_seen->Around.ClosestPoint(place), place);
    // At 12 from a lamp with a range of 10 this is 1.2, so that lamp has no part in the key.
    if (distance * lamp.Place.W < 1) maker.Add(lamp);
  }
  draw.LampKey = maker.Key();
}

MeshDraw FrameRecorder::DrawOfRenderer(const SceneObject* figure) {
  const Renderer& renderer = *_seen->Renderer;
  MeshDraw draw{.Center = figure ? MiddleOf(*figure) : _seen->Around.Center,
                .SortingOrder = renderer.SortingOrder};
  draw.Distance = Vector3::Distance(draw.Center, From().Eye);
  Illuminate(draw, _seen->Around, renderer.Owner()->Layer);
  return draw;
}

BakedLight FrameRecorder::ProbeAt(Vector3 place) {
  // Remembers just the last place, which is enough for the slots of one renderer and for
  // neighbouring parts of a figure, as they ask for the same point.
  if (!_lastProbe || _lastProbe->first != place) _lastProbe.emplace(place, _probes->Sample(place));
  return _lastProbe->second;
}

void FrameRecorder::AddMesh(const std::shared_ptr<const Mesh>& mesh, const Matrix4& place,
                            PoseRange pose) {
  Renderer& renderer = *_seen->Renderer;
  const SceneObject* figure = _seen->Figure;
  MeshDraw draw = DrawOfRenderer(figure);
  draw.Place = place;
  draw.Pose = pose;
  FindLamps(draw);
  if (const auto found = _outlined.find(&renderer); found != _outlined.end()) {
    draw.Outline = found->second;
  }
  const float toCenter = draw.Distance, distance = figure ? toCenter : _seen->Distance;
  // A figure is also far when it belongs to the throng, however near that is.
  const bool isFar = From().SeemingDistance(distance) > renderer.FarDistance ||
                     (figure && distance >= _throngDistance);
  const MeshData& data = mesh->Data();
  // Parts of a far figure ignore their anchors, so that they share one sample at its middle.
  const bool hasAnchor = renderer.ProbeAnchor && !(figure && isFar);
  const Vector3 litAt = hasAnchor ? renderer.ProbeAnchor->Position() : draw.Center;
  const auto& ranges = isFar && !data.FarSubMeshes.empty() ? data.FarSubMeshes : data.SubMeshes;
  for (std::size_t slot = 0; slot < renderer.SharedMaterials().size(); ++slot) {
    // Materials beyond the last submesh draw that one again: with three materials and two
    // submeshes, the ranges are 0, 1 and 1.
    draw.Range = ranges[std::min(slot, ranges.size() - 1)];
    std::shared_ptr<const Look> look = renderer.LookOf(slot, _globals);
    if (!look || draw.Range.IndexCount == 0) continue;
    draw.HasInk = !isFar && look->InkWidth > 0;
    draw.Distance = look->Queue <= Material::LastOpaqueQueue ? distance : toCenter;
    // A copy for each slot, so what is changed on it below does not reach the next slot.
    MeshDraw& added = _frame->Draws.emplace_back(draw);
    // Shades and halos are no part of a shape.
    if (look->Blending != Blending::Opaque) added.Outline = MeshDraw().Outline;
    added.Mesh = mesh;
    added.Look = std::move(look);
    // No light changes the names over a crowd.
    if (data.Baked.empty() && added.Look->Kind != ShaderKind::Unlit) added.Probe = ProbeAt(litAt);
    // Needs the look, which was moved into the draw above, and replaces the mesh that was just
    // set.
    if (added.Look->Kind == ShaderKind::Beam) Beams::Cast(added, From());
    if (added.Look->Kind == ShaderKind::Wireframe && !Wires::Trace(added, From())) {
      // Nothing was traced; the draw is still the last in the list.
      _frame->Draws.pop_back();
    }
  }
}

void FrameRecorder::AddDraw(std::shared_ptr<const Mesh> mesh, const Matrix4& place,
                            std::shared_ptr<const Look> look,
                            std::shared_ptr<const std::vector<MeshInstance>> instances) {
  // Without a figure, the draw is placed and lit by the middle of the renderer's bounds. It gets
  // no ink, outline or lamps, and just the first submesh is drawn.
  MeshDraw draw = DrawOfRenderer(nullptr);
  draw.Probe = ProbeAt(draw.Center);
  draw.Range = mesh->Data().SubMeshes[0];
  draw.Mesh = std::move(mesh);
  draw.Look = std::move(look);
  draw.Place = place;
  draw.Instances = std::move(instances);
  _frame->Draws.push_back(std::move(draw));
}

void FrameRecorder::AddBatches() {
  for (const RenderWorld::Batch& batch : _world.Batches) {
    if (!Layers::IsInMask(batch.Layer, From().CullingMask) || !From().Sees(batch.Around)) continue;
    // A copy: the world keeps the batch, and only what depends on this view is filled in here.
    MeshDraw& draw = _frame->Draws.emplace_back(batch.Draw);
    draw.Center = batch.Around.Center;
    draw.Probe = _probes->Sample(draw.Center);
    draw.Distance = Vector3::Distance(draw.Center, From().Eye);
    Illuminate(draw, batch.Around, batch.Layer);
  }
}

void FrameRecorder::AddBlobShadow(Vector3 center, float radius, const Plane& ground,
                                  float opacity) {
  const Vector3 slope = ground.Normal / ground.Normal.Y;
  // Drops the middle straight down, not along the normal: on a slope of 45 degrees, 1 from the
  // plane is 1.41 downwards. The two edges rise with the slope, so the blob lies in the plane and
  // keeps its radius as seen from above. The ground must not be upright, since its normal's y is
  // divided by.
  center.Y -= ground.DistanceTo(center) / ground.Normal.Y;
  AddQuad(_blobs, center, Vector3{1, -slope.X, 0} * radius, Vector3{0, -slope.Z, 1} * radius,
          BlobColor.WithAlpha(opacity));
}

void FrameRecorder::AddBlobShadows() {
  if (_blobs.Indices.empty()) return;
  // All blobs share one mesh and one draw; moving them out leaves the list empty.
  const auto mesh = Mesh::Create(std::move(_blobs));
  // The lowest sorting order puts the shadows before everything else that is blended.
  _frame->Draws.push_back({.Mesh = mesh,
                           .Look = BlobLook(),
                           .Range = mesh->Data().SubMeshes[0],
                           .SortingOrder = std::numeric_limits<int>::min()});
}

std::shared_ptr<const Look> FrameRecorder::Reflect(const Plane& plane, const Color& tint) {
  if (_frame->Reflections.size() >= MostReflections) return nullptr;
  const Rect shown = From().ViewportAround(_seen->Around);
  // Nothing to show when the mirror is out of the picture, or when the eye is behind its plane or
  // within 0.01 of it.
  if (shown.IsEmpty() || plane.DistanceTo(From().Eye) < 0.01f) return nullptr;
  const Matrix4 view = From().View * MirroringIn(plane);
  // A plane goes through the inverse transpose of the matrix that moves points.
  const Vector4 planeInView =
      view.Inverse().Transposed() * Vector4::From(plane.Normal, plane.Distance);
  const auto stepped = [](float pixels) {
    // Goes to the next step above, also from an exact one: 130 and 128 both give 192, and less
    // than 64 gives 64.
    return (static_cast<int>(pixels) / ReflectionStep + 1) * ReflectionStep;
  };
  // Only the part of the picture around the mirror is drawn, so its target can be small.
  Viewpoint from(view, CroppedTo(ClippedAt(From().Projection, planeInView), shown),
                 stepped(shown.Width * From().Width), stepped(shown.Height * From().Height),
                 From().CullingMask | Layers::GetMask({"OnlyInMirrors"}));
  from.Spread = From().Spread;
  from.Detail = From().Detail;

  FrameRecorder inner(from, _frame->Background.WithAlpha(1), _sky != nullptr);
  // Lowers the limit on triangles in LeaveOutFarthest.
  inner._isReflection = true;
  inner._pixelsToUnveil = _pixelsToUnveil;
  // The constructor reckoned this from the small target; lines in the mirror should match those
  // around it.
  inner._frame->InkScale = _frame->InkScale;
  inner.RecordWorld();
  const auto target = RenderTexture::Create(from.Width, from.Height);
  target->Submit(inner._frame);
  _frame->Reflections.push_back(target);

  Look look{.Kind = ShaderKind::Unlit,
            .Queue = Material::OpaqueQueue,
            .IsDoubleSided = true,
            .IsClamped = true,
            .IsScreenMapped = true};
  look.Main.Target = target;
  look.Values.Tint = {tint.R, tint.G, tint.B, 1};
  // Takes places on the screen to places in the target: for an X of 0.25 and a width of 0.5, 0.25
  // becomes 0 and 0.75 becomes 1.
  look.Values.UvPlace = {1 / shown.Width, 1 / shown.Height, -shown.X / shown.Width,
                         -shown.Y / shown.Height};
  return std::make_shared<Look>(look);
}

void FrameRecorder::SetPostProcessing(const Camera& camera) {
  const RenderSettings& settings = RenderSettings::Current();
  _frame->HasFxaa = camera.Antialiasing != Antialiasing::None;
  _frame->HasDepthTexture = settings.SupportsDepthTexture;
  const PostVolume* volume = PostVolume::First();
  if (volume && volume->Bloom && volume->Bloom->IsActive && _frame->Background.A >= 1) {
    _frame->Bloom = volume->Bloom->Intensity * _frame->Mood.Bloom * (_frame->HasHdr ? 1 : 0.5f);
  }
  std::vector<FullScreenPass> passes;
  for (const auto& feature : settings.Features) feature->AddRenderPasses(passes);
  // Stable, so that passes at the same event keep the order of their features.
  std::ranges::stable_sort(passes, {}, &FullScreenPass::Event);
  for (const FullScreenPass& pass : passes) {
    if (!pass.Material) continue;
    const std::shared_ptr<const Look>& look = pass.Material->Resolved(_globals);
    // A pass whose Inner is all zero is skipped, which saves drawing over the full screen.
    if (look->Values.Inner != Vector4()) _frame->Effects.push_back({look, pass.Event});
  }
}

void FrameRecorder::LeaveOutFarthest() {
  // A photo has all the time that it takes.
  const std::size_t most = _isReflection ? MostMirroredTriangles : MostTriangles;
  if (From().Detail > 1 || _frame->TriangleCount() <= most) return;
  std::vector<std::pair<std::uint32_t, std::size_t>> sizes;
  for (const MeshDraw& draw : _frame->Draws)
    sizes.emplace_back(OrderOf(draw.Distance), draw.TriangleCount());
  std::ranges::sort(sizes);
  std::size_t triangles = 0;
  // Adds up from the nearest on. The total is over the limit, so one is always found: with a limit
  // of 10 and three draws of 4, it is the third, at 12.
  const auto first = std::ranges::find_if(
      sizes, [&](const auto& size) { return (triangles += size.second) > most; });
  // Everything at that distance goes too, even what still fitted, so that a figure does not lose
  // only some of its parts.
  std::erase_if(_frame->Draws,
                [&](const MeshDraw& draw) { return OrderOf(draw.Distance) >= first->first; });
}

void FrameRecorder::Sort() {
  std::vector<std::pair<std::uint64_t, std::uint32_t>> keys;
  keys.reserve(_frame->Draws.size());
  // The place is the second half of the pair, so draws with equal keys stay in the order they were
  // recorded. The draws themselves do not move.
  for (const MeshDraw& draw : _frame->Draws) keys.emplace_back(SortKeyOf(draw), keys.size());
  std::ranges::sort(keys);
  _frame->Order.reserve(keys.size());
  for (const auto& [key, place] : keys) _frame->Order.push_back(place);
}

}  // namespace Zorvan
