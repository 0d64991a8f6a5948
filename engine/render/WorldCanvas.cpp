/*
 * Paints a tree of interface rectangles into a texture and shows that on a quad in the world.
 * Record lays the tree out, has the picture updated and adds the quad, whose place comes from the
 * same rectangle that touches are tested against. Enabled canvases stand in a list that TouchedAt
 * goes through for the main camera. A part that was loosened becomes a canvas of its own, but
 * takes its bounds and sorting order from its ground.
 */
#include "engine/render/WorldCanvas.h"

#include <algorithm>

#include "engine/core/AppStatic.h"
#include "engine/core/EnabledList.h"
#include "engine/math/Plane.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/frame/FrameRecorder.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

constexpr float LongestSide = 2048;
// The collider of the wall or the frame that it hangs on may stand out so far.
constexpr float Sunk = 0.05f;

const AppStatic<EnabledList<WorldCanvas>> Enabled;

}  // namespace

WorldCanvas::WorldCanvas() {
  const auto material = Material::Create("Unlit", "canvas");
  material->EnableKeyword(Material::AlphaBlend);
  material->EnableKeyword(Material::DoubleSided);
  material->SetFloat("_Clamp", 1);
  SetMaterial(material);
}

WorldCanvas* WorldCanvas::Create(std::string name, SceneObject* parent, Vector2 size) {
  SceneObject* object = CreateUi(std::move(name), parent);
  // The size is in the interface's units; the scale below makes metres of them for everything
  // under the canvas.
  RectTransform::Of(object)->SetSize(size);
  object->SetLocalScale(Vector3::One() * MetresPerUnit);
  return object->Add<WorldCanvas>();
}

RectTransform* WorldCanvas::Rect() const {
  return RectTransform::Of(Owner());
}

void WorldCanvas::Loosen(RectTransform& part) {
  // Read before the part gets its new parent, since it is the place in the old one that must be
  // kept.
  const Affine place = part.PlaceInParent();
  // A picture ends at an object that has no rectangle.
  part.Owner()->SetParent(SceneObject::Create("loose", part.Owner()->Parent()), false);
  // The new parent has no rectangle to anchor to, so the old place is written in as plain numbers.
  part.SetAnchoredPosition({place.X, place.Y});
  auto* picture = part.Owner()->Add<WorldCanvas>();
  picture->Resolution = Resolution;
  picture->_ground = this;
}

void WorldCanvas::OnEnabled() {
  Renderer::OnEnabled();
  // There may be no canvas on the screen to have woken it.
  EventSystem::Current();
  Enabled->Add(this);
}

void WorldCanvas::OnLateFrame() {
  // Touches are tested against the rectangles even when no camera records the canvas, so its
  // layout cannot wait for Record. Other canvases are laid out there only.
  if (!TakesTouches) return;
  CanvasList::UpdateLooks(*Owner());
  LayoutPass::Run(Rect());
}

void WorldCanvas::OnDisabled() {
  Enabled->Remove(this);
  Renderer::OnDisabled();
}

std::vector<WorldCanvas::Hit> WorldCanvas::TouchedAt(Vector2 screenPoint) {
  std::vector<Hit> hits;
  Enabled->ForEach([&](const WorldCanvas& canvas) {
    const Camera* camera = canvas.TakesTouches ? Camera::Main() : nullptr;
    // What the main camera does not draw cannot be touched.
    if (!camera || !Layers::IsInMask(canvas.Owner()->Layer, camera->CullingMask)) return;
    if (const auto hit = canvas.TouchedBy(camera->ScreenPointToRay(screenPoint))) {
      hits.push_back(*hit);
    }
  });
  // Nearest first; canvases at the same distance stay in the order in which the list gave them.
  std::ranges::stable_sort(hits, {}, &Hit::Distance);
  return hits;
}

std::optional<WorldCanvas::Hit> WorldCanvas::TouchedBy(const Ray& ray) const {
  const std::optional<Vector2> point = PointOf(ray);
  // A ray that runs against the forward direction comes from behind, where the canvas takes no
  // touches.
  if (!point || Vector3::Dot(ray.Direction, Owner()->Forward()) <= 0) return std::nullopt;
  const float distance =
      Vector3::Distance(ray.Origin, Owner()->TransformPoint({point->X, point->Y, 0}));
  // The ray ends a little before the canvas: for a hit at 2 metres only the first 1.95 are
  // searched, so the wall it hangs on does not block it.
  if (Physics::Raycast(ray, distance - Sunk, BlockingMask, QueryTriggers::Ignore)) {
    return std::nullopt;
  }
  return Hit{Rect(), *point, distance};
}

std::optional<Vector2> WorldCanvas::PointInPlaneOf(const SceneObject& object, const Ray& ray) {
  const auto along = Plane::Through(object.Position(), object.Forward()).Raycast(ray);
  if (!along) return std::nullopt;
  const Vector3 local = object.InverseTransformPoint(ray.GetPoint(*along));
  return Vector2{local.X, local.Y};
}

std::optional<Vector2> WorldCanvas::PointOf(const Ray& ray) const {
  const std::optional<Vector2> point = PointInPlaneOf(*Owner(), ray);
  return point && Rect()->LocalRect().Contains(*point) ? point : std::nullopt;
}

Matrix4 WorldCanvas::Place() const {
  const Zorvan::Rect area = Rect()->LocalRect();
  // The middle of the rectangle is the origin only if the pivot is central, so the quad is moved
  // there before it is stretched.
  return Owner()->LocalToWorld() *
         Matrix4::TRS({area.Center().X, area.Center().Y, 0}, {}, {area.Width, area.Height, 1});
}

// A loose part counts as lying where its ground does: it was enabled later, so it is drawn next.
Bounds WorldCanvas::WorldBounds() const {
  if (_ground) return _ground->WorldBounds();
  return Mesh::Quad()->LocalBounds().Transformed(Place());
}

void WorldCanvas::Record(FrameRecorder& recorder) {
  // Copied at each Record, so a later change on the ground reaches its loose parts too.
  if (_ground) SortingOrder = _ground->SortingOrder;
  LayoutPass::Run(Rect());
  const Vector2 size = Rect()->Size();
  // Both sides shrink alike, which keeps the proportions: 1000 by 500 units get at most 2.048
  // pixels a unit, a picture of 2048 by 1024. The 1 prevents a division by zero for an empty
  // rectangle.
  const float resolution = std::min(Resolution, LongestSide / std::max({size.X, size.Y, 1.f}));
  const Vector2 pixels = size * resolution;
  // When many arrive at once, their names appear one after the other.
  if (_painted.IsNew() && !recorder.MayUnveil(pixels)) return;
  const std::shared_ptr<Texture>& picture = _painted.Update(Rect(), pixels);
  if (!picture) return;
  // LookOf builds a new look whenever the version of the properties changes, so the same picture
  // is not set again.
  if (Properties().GetTexture("_MainTex") != picture) Properties().SetTexture("_MainTex", picture);
  recorder.AddMesh(Mesh::Quad(), Place());
}

}  // namespace Zorvan
