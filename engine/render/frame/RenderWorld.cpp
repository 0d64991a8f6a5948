/*
 * Keeps the enabled renderers in a flat list and, at the end of a frame, notes what has moved,
 * tells renderers whether a camera sees them and lets the cameras render. A renderer stores its
 * index in the list as _place, so one that leaves makes a hole, which is closed in the next draw
 * phase. Cull, RestingCasters and Probes test for such holes; FollowMoves and TellVisibility run
 * after the closing and rely on there being none. Shadows and probes are made on request and kept
 * under a signature of what went into them.
 */
#include "engine/render/frame/RenderWorld.h"

#include <algorithm>
#include <limits>

#include "engine/core/AppStatic.h"
#include "engine/core/Layers.h"
#include "engine/core/Prefetch.h"
#include "engine/render/Camera.h"
#include "engine/render/LODGroup.h"
#include "engine/render/Light.h"
#include "engine/render/PlanarMirror.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/Renderer.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/frame/KeyMaker.h"
#include "engine/render/frame/SunView.h"

namespace Zorvan {

namespace {

// A caster is back in the shadow map when it has stood still for so long.
constexpr int FramesToRest = 30;
// What jumps on within so many frames ticks, as a clock's hand does.
constexpr int FramesOfTick = 90;
constexpr int JumpsOfTicking = 3;
constexpr std::size_t MostKeptShadows = 3;
// So long after its last change a lamp or what it shines on counts as standing.
constexpr int FramesToStand = 4;
// Well beyond those of the largest place. All are gone through when one of them changes, so what
// others put there beyond that, the latest, neither casts a shadow nor counts as ground.
constexpr std::size_t MostCastTriangles = 500'000, MostBakedVertices = 2'500'000;

}  // namespace

RenderWorld::RenderWorld() {
  App& app = App::Current();
  // Draws gathered in a frame stay through its draw phase and go when the next input phase begins.
  app.OnPhase(FramePhase::Input, [this] { Batches.clear(); });
  app.OnPhase(FramePhase::Draw, [this] { EndFrame(); });
}

RenderWorld& RenderWorld::Current() {
  static AppStatic<RenderWorld> world;
  return *world;
}

// IsRigid is settled here once. It asks for the pointer to the renderer's mesh pointer, so a
// renderer whose mesh is still empty counts too.
void RenderWorld::Add(Renderer& renderer) {
  renderer._place = static_cast<int>(_entries.size());
  _entries.push_back({.Renderer = &renderer, .IsRigid = renderer.RigidMesh() != nullptr});
}

// The entry is emptied and not erased, so the indices of the others stay valid. The renderer must
// be in the list, as its place serves as an index before it becomes -1.
void RenderWorld::Remove(Renderer& renderer) {
  _entries[std::exchange(renderer._place, -1)].Renderer = nullptr;
  _hasGaps = true;
}

// Sorts a copy, so Cameras may change while a caller walks through the result. Cameras of equal
// depth stay in the order of enabling.
std::vector<Camera*> RenderWorld::CamerasInOrder() const {
  std::vector<Camera*> cameras = Cameras;
  std::erase_if(cameras, [](const Camera* camera) { return camera->IsDestroyed(); });
  std::ranges::stable_sort(cameras, {}, &Camera::Depth);
  return cameras;
}

// Visibility is told before the cameras render, so that what renderers change in answer already
// shows in this frame.
void RenderWorld::EndFrame() {
  CloseGaps();
  FollowMoves();
  FollowLights();
  TellVisibility();
  for (Camera* camera : CamerasInOrder()) camera->Render();
}

void RenderWorld::CloseGaps() {
  if (!std::exchange(_hasGaps, false)) return;
  std::erase_if(_entries, [](const Entry& entry) { return !entry.Renderer; });
  // For A, a hole and C, the place of C goes from 2 to 1.
  for (int place = 0; Entry & entry : _entries) entry.Renderer->_place = place++;
  // They would keep the meshes of a place that has been left.
  if (_entries.empty()) _shadows.clear();
}

// Marks the renderers that do not belong to the chosen level of their group; a negative level
// leaves out the whole group. The marks hold until the next call, so they must be read before
// another viewpoint chooses.
void RenderWorld::ChooseLevels(const Viewpoint& from) {
  for (Entry& entry : _entries) entry.IsLeftOut = false;
  for (const LODGroup* group : Groups) {
    if (group->IsDestroyed()) continue;
    const std::vector<LOD>& levels = group->LODs();
    const int chosen =
        group->LevelFor(from.ScreenHeightOf(group->WorldCenter(), group->WorldSize()));
    for (int level = 0; level < std::ssize(levels); ++level) {
      if (level == chosen) continue;
      for (const Ref<Renderer>& renderer : levels[level].Renderers) {
        if (!renderer || renderer->_place < 0) continue;
        // A renderer may be in several levels. With A and B in level 0 and B in level 1, choosing
        // 1 leaves out A alone.
        if (chosen >= 0 && std::ranges::count(levels[chosen].Renderers, renderer) > 0) continue;
        _entries[renderer->_place].IsLeftOut = true;
      }
    }
  }
}

void RenderWorld::FetchAhead(std::size_t place) const {
  const auto ahead = [&](std::size_t steps) {
    return place + steps < _entries.size() ? _entries[place + steps].Renderer : nullptr;
  };
  // The largest kind of renderer, and the one that a crowd is made of.
  Prefetch(ahead(8), sizeof(SkinnedMeshRenderer));
  // This one was fetched four steps ago, so its own pointers can now be read without a long wait.
  // At place 10 entry 18 is fetched, and at place 14 what entry 18 points to.
  if (const Renderer* renderer = ahead(4)) {
    Prefetch(renderer->Life());
    Prefetch(renderer->Owner());
    Prefetch(renderer->_materials.data());
  }
}

std::vector<RenderWorld::Seen> RenderWorld::Cull(const Viewpoint& from) {
  ChooseLevels(from);
  std::vector<Seen> seen;
  seen.reserve(_entries.size());
  for (std::size_t place = 0; place < _entries.size(); ++place) {
    FetchAhead(place);
    const Entry& entry = _entries[place];
    Renderer* renderer = entry.Renderer;
    if (!renderer || entry.IsLeftOut || renderer->IsDestroyed() ||
        !Layers::IsInMask(renderer->Owner()->Layer, from.CullingMask)) {
      continue;
    }
    const Bounds bounds = renderer->WorldBounds();
    if (!from.Sees(bounds)) continue;
    seen.push_back({renderer, bounds, Vector3::Distance(bounds.ClosestPoint(from.Eye), from.Eye)});
  }
  return seen;
}

// Works in two passes: first the least seeming distance over all cameras, where infinity means
// that none sees the renderer, then the calls to those whose state differs from it.
void RenderWorld::TellVisibility() {
  constexpr float Unseen = std::numeric_limits<float>::infinity();
  const auto isMirror = [](const Seen& seen) {
    return dynamic_cast<const PlanarMirror*>(seen.Renderer) != nullptr;
  };
  for (const Entry& entry : _entries) entry.Renderer->_seenDistance = Unseen;
  for (const Camera* camera : CamerasInOrder()) {
    Viewpoint from = Viewpoint::Of(*camera);
    std::vector<Seen> inView = Cull(from);
    // With a mirror in view, things of the mirrors' own layer count as seen as well. They are
    // tested against the camera's view, not the mirrored one.
    if (std::ranges::any_of(inView, isMirror)) {
      from.CullingMask |= Layers::GetMask({"OnlyInMirrors"});
      inView = Cull(from);
    }
    for (const Seen& seen : inView) {
      float& distance = seen.Renderer->_seenDistance;
      distance = std::min(distance, from.SeemingDistance(seen.Distance));
    }
  }
  // Whoever is told may enable and disable others.
  std::vector<Ref<Renderer>> changed;
  // The renderers are collected as references first, because adding one to _entries during a call
  // could move the list under this loop.
  for (const Entry& entry : _entries) {
    Renderer& renderer = *entry.Renderer;
    if (renderer._isVisible != (renderer._seenDistance != Unseen)) changed.emplace_back(&renderer);
  }
  for (const Ref<Renderer>& renderer : changed) {
    // An earlier call may have destroyed this renderer or taken it from the list; then the
    // reference is empty or the place is -1.
    if (renderer && renderer->_place >= 0) renderer->SetVisible(renderer->_seenDistance != Unseen);
  }
}

// In baked mode a mesh casts if it has baked values. In the other modes the result may still be
// null, when the renderer is not rigid or has no mesh yet.
const Mesh* RenderWorld::CastingMeshOf(const Renderer& renderer) {
  if (renderer.Shadows == ShadowMode::Off || renderer.IsDestroyed()) return nullptr;
  if (renderer.Shadows == ShadowMode::Baked) return BakedMeshOf(renderer);
  return renderer.RigidMesh() ? renderer.RigidMesh()->get() : nullptr;
}

const Mesh* RenderWorld::BakedMeshOf(const Renderer& renderer) {
  const auto* mesh = renderer.IsDestroyed() ? nullptr : renderer.RigidMesh();
  return mesh && *mesh && !(*mesh)->Data().Baked.empty() ? mesh->get() : nullptr;
}

// Sorts changes of place into jumps and motion. A change within four frames of the last one is
// motion; a later one is a jump, which becomes motion once enough of them have followed each
// other.
void RenderWorld::FollowMoves() {
  const std::int64_t frame = App::Current().Time().FrameNumber();
  for (Entry& entry : _entries) {
    if (!entry.IsRigid) continue;
    if (!CastingMeshOf(*entry.Renderer) && !BakedMeshOf(*entry.Renderer)) continue;
    const Matrix4& place = entry.Renderer->Owner()->LocalToWorld();
    if (place == entry.Place) continue;
    // One jump is no motion: things are put in their place after they were made.
    const std::int64_t since = frame - entry.MovedAt;
    // A hand that steps every 60 frames has 0 jumps after its first placement, then 1, 2 and 3,
    // and from there on counts as moving. A pause of more than 90 frames starts again from 0.
    if (since > 4) entry.Jumps = since <= FramesOfTick ? entry.Jumps + 1 : 0;
    if (since <= 4 || entry.Jumps >= JumpsOfTicking) entry.MovingAt = frame;
    entry.Place = place;
    entry.MovedAt = frame;
  }
}

// Carries the frame of the last change over from the old list while the signature is the same. A
// light that is new, or back after an absence, counts as changed now.
void RenderWorld::FollowLights() {
  const std::int64_t frame = App::Current().Time().FrameNumber();
  std::vector<KnownLight> known;
  for (const Light* light : Lights) {
    if (light->IsDestroyed()) continue;
    const std::uint64_t signature = KeyMaker()
                                        .Add(light->Owner()->Position())
                                        .Add(light->Tint)
                                        .Add(light->Intensity)
                                        .Add(light->Range)
                                        .Key();
    const auto before = std::ranges::find(_knownLights, light, &KnownLight::Light);
    const bool isSame = before != _knownLights.end() && before->Signature == signature;
    known.push_back({light, signature, isSame ? before->ChangedAt : frame});
  }
  _knownLights = std::move(known);
}

// A light that FollowLights has not met yet is not standing.
bool RenderWorld::IsStanding(const Light& light) const {
  const auto known = std::ranges::find(_knownLights, &light, &KnownLight::Light);
  return known != _knownLights.end() && IsOver(known->ChangedAt);
}

// Goes by MovedAt and not by MovingAt, so a single jump interrupts the standing too.
bool RenderWorld::IsStanding(const Renderer& renderer) const {
  if (renderer._place < 0) return false;
  const Entry& entry = _entries[renderer._place];
  return entry.IsRigid && (CastingMeshOf(renderer) || BakedMeshOf(renderer)) &&
         IsOver(entry.MovedAt);
}

// What changed in frame 50 counts as standing from frame 54 on.
bool RenderWorld::IsOver(std::int64_t change) {
  return App::Current().Time().FrameNumber() - change >= FramesToStand;
}

// Reads the marks of ChooseLevels, which Shadows calls just before.
std::vector<Renderer*> RenderWorld::RestingCasters(int cullingMask) const {
  const std::int64_t frame = App::Current().Time().FrameNumber();
  std::vector<Renderer*> casters;
  std::size_t triangles = 0;
  for (const Entry& entry : _entries) {
    // A ticking thing has to rest longer. After 30 frames a hand that steps every 60 would enter
    // the map and leave it again at each step, and the map would be made anew each time.
    const int rest = entry.Jumps >= JumpsOfTicking ? FramesOfTick : FramesToRest;
    if (entry.IsRigid && entry.Renderer && !entry.IsLeftOut && frame - entry.MovingAt > rest &&
        Layers::IsInMask(entry.Renderer->Owner()->Layer, cullingMask) &&
        CastingMeshOf(*entry.Renderer)) {
      triangles += CastingMeshOf(*entry.Renderer)->Data().Indices.size() / 3;
      // The mesh that passes the limit is left out along with all after it: at 499,000 triangles,
      // one of 2,000 ends the list.
      if (triangles > MostCastTriangles) break;
      casters.push_back(entry.Renderer);
    }
  }
  return casters;
}

// Makes the map again when the sun, the reach, or the set, meshes or places of the resting casters
// change; otherwise the kept one is returned.
std::shared_ptr<const ShadowCasters> RenderWorld::Shadows(const Mood& mood, int cullingMask) {
  if (mood.ShadowReach <= 0 || mood.SunLight == Vector3()) return nullptr;
  // The finest level casts, wherever the camera is.
  Viewpoint everywhere;
  everywhere.Detail = 1e9f;
  ChooseLevels(everywhere);
  const std::vector<Renderer*> casters = RestingCasters(cullingMask);
  if (casters.empty()) return nullptr;

  KeyMaker signature;
  signature.Add(mood.ToSun);
  signature.Add(Vector4::From(mood.ShadowCenter, mood.ShadowReach));
  for (const Renderer* caster : casters) {
    signature.Add(CastingMeshOf(*caster));
    signature.Add(caster->Owner()->LocalToWorld());
  }
  // The mask is not compared, so two masks that let the same casters through share one map.
  const auto known = std::ranges::find(_shadows, signature.Key(), &KeptShadows::Signature);
  if (known != _shadows.end()) return known->Casters;

  std::vector<MeshDraw> draws;
  for (Renderer* caster : casters) {
    const std::shared_ptr<const Mesh>& mesh = *caster->RigidMesh();
    for (int slot = 0; slot < mesh->SubMeshCount(); ++slot) {
      auto look = caster->LookOf(slot, RenderSettings::Current().Globals);
      // Blended surfaces and wires would otherwise cast the shadow of a solid one.
      if (!look || look->Blending != Blending::Opaque || look->Kind == ShaderKind::Wireframe)
        continue;
      draws.push_back({.Mesh = mesh,
                       .Look = std::move(look),
                       .Range = mesh->Data().SubMeshes[slot],
                       .Place = caster->Owner()->LocalToWorld()});
    }
  }
  // A mask keeps one map, its latest. New ones go to the end, so the first is the one made longest
  // ago and makes room for a further mask.
  std::erase_if(_shadows, [&](const KeptShadows& kept) { return kept.CullingMask == cullingMask; });
  if (_shadows.size() >= MostKeptShadows) _shadows.erase(_shadows.begin());
  // A null result is kept as well, which spares the search while the casters stay the same.
  _shadows.push_back({cullingMask, signature.Key(), SeeFromSun(std::move(draws), mood)});
  return _shadows.back().Casters;
}

// Gathers the baked light of the standing ground. A piece that has jumped once remains ground, but
// its new place changes the signature and so the probes.
const LightProbes& RenderWorld::Probes() {
  std::vector<const Renderer*> baked;
  std::size_t vertices = 0;
  KeyMaker signature;
  for (const Entry& entry : _entries) {
    // What has ever moved on is no ground.
    const bool isGround = entry.IsRigid && entry.Renderer && entry.MovingAt < 0;
    const Mesh* mesh = isGround ? BakedMeshOf(*entry.Renderer) : nullptr;
    if (!mesh) continue;
    if ((vertices += mesh->Data().Baked.size()) > MostBakedVertices) break;
    baked.push_back(entry.Renderer);
    signature.Add(mesh);
    signature.Add(mesh->LocalBounds());
    signature.Add(entry.Renderer->Owner()->LocalToWorld());
  }
  // The exchange stores the new signature and yields the old one. On a difference the probes are
  // emptied and gathered from the whole list.
  if (std::exchange(_probeSignature, signature.Key()) != signature.Key()) {
    _probes = {};
    for (const Renderer* renderer : baked) {
      _probes.Gather(BakedMeshOf(*renderer)->Data(), renderer->Owner()->LocalToWorld());
    }
  }
  return _probes;
}

}  // namespace Zorvan
