#include "engine/render/WorldCanvas.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Plane.h"
#include "engine/render/frame/FrameRecorder.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScreenPicture.h"

namespace Zorvan {

namespace {

constexpr float LongestSide = 2048;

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
  RectTransform::Of(object)->SetSize(size);
  object->SetLocalScale(Vector3::One() * MetresPerUnit);
  return object->Add<WorldCanvas>();
}

RectTransform* WorldCanvas::Rect() const {
  return RectTransform::Of(Owner());
}

std::optional<Vector2> WorldCanvas::PointOf(const Ray& ray) const {
  const auto along = Plane::Through(Owner()->Position(), Owner()->Forward()).Raycast(ray);
  if (!along) return std::nullopt;
  const Vector3 local = Owner()->InverseTransformPoint(ray.GetPoint(*along));
  const Vector2 point{local.X, local.Y};
  return Rect()->LocalRect().Contains(point) ? std::optional(point) : std::nullopt;
}

Matrix4 WorldCanvas::Place() const {
  const Zorvan::Rect area = Rect()->LocalRect();
  return Owner()->LocalToWorld() *
         Matrix4::TRS({area.Center().X, area.Center().Y, 0}, {}, {area.Width, area.Height, 1});
}

Bounds WorldCanvas::WorldBounds() const {
  return Mesh::Quad()->LocalBounds().Transformed(Place());
}

void WorldCanvas::Record(FrameRecorder& recorder) {
  LayoutPass::Run(Rect());
  std::vector<CanvasItem> items = CanvasList::DrawnItemsOf(Rect(), {});
  const Vector2 size = Rect()->Size();
  if (items.empty() || !(size.X > 0 && size.Y > 0)) return;
  const Vector2 pixels = size * std::min(Resolution, LongestSide / std::max(size.X, size.Y));
  if (items != _painted || pixels != _paintedPixels) {
    _painted = std::move(items);
    _paintedPixels = pixels;
    Properties().SetTexture("_MainTex",
                            ScreenPicture::Capture(Rect(), static_cast<int>(std::ceil(pixels.X)),
                                                   static_cast<int>(std::ceil(pixels.Y))));
  }
  recorder.AddMesh(Mesh::Quad(), Place());
}

}  // namespace Zorvan
