/*
 * Holds the materials of whatever is drawn and turns each into the look that a frame uses. Two
 * lists run side by side, the materials and the marks of which are this renderer's own copies, and
 * they must keep the same length. LookOf lays the renderer's properties over a material's look and
 * keeps the result until either changes. Enabling and disabling enter the renderer in the
 * RenderWorld and take it out.
 */
#include "engine/render/Renderer.h"

#include "engine/core/AppStatic.h"
#include "engine/core/Prefetch.h"
#include "engine/render/frame/RenderWorld.h"

namespace Zorvan {

namespace {

// For renderers that a scene gave none: whoever colours theirs need not ask, and nothing is shown.
const AppStatic<std::shared_ptr<Material>> UnseenMaterial{[] { return Material::Create("Scenery"); }};

}  // namespace

Renderer::Renderer() = default;
Renderer::~Renderer() = default;

std::shared_ptr<Material> Renderer::SharedMaterial() const {
  return _materials.empty() ? nullptr : _materials[0];
}

void Renderer::SetMaterials(MaterialList materials) {
  // Own copies that were read, changed and handed back stay its own.
  std::vector<bool> isOwn(materials.size());
  for (std::size_t slot = 0; slot < materials.size() && slot < _materials.size(); ++slot) {
    // The mark stays only for the same copy in the same slot. A copy that moves to another slot
    // counts as shared, and OwnMaterials clones it again.
    isOwn[slot] = _isOwn[slot] && materials[slot] == _materials[slot];
  }
  _materials = std::move(materials);
  _isOwn = std::move(isOwn);
}

void Renderer::SetMaterial(std::shared_ptr<Material> material) {
  MaterialList materials = _materials;
  if (materials.empty()) materials.emplace_back();
  materials[0] = std::move(material);
  SetMaterials(std::move(materials));
}

const Renderer::MaterialList& Renderer::OwnMaterials() {
  for (std::size_t slot = 0; slot < _materials.size(); ++slot) {
    // Empty slots stay unmarked, so a material that is set there later is still cloned when asked
    // for.
    if (_isOwn[slot] || !_materials[slot]) continue;
    _materials[slot] = _materials[slot]->Clone();
    _isOwn[slot] = true;
  }
  return _materials;
}

std::shared_ptr<Material> Renderer::OwnMaterial() {
  OwnMaterials();
  const std::shared_ptr<Material> own = SharedMaterial();
  return own ? own : *UnseenMaterial;
}

void Renderer::CopyLookFrom(const Renderer& other) {
  _materials = other._materials;
  _isOwn = other._isOwn;
  for (std::size_t slot = 0; slot < _materials.size(); ++slot) {
    // Without a clone both renderers would take the same material for their own, and a change to
    // one would show on the other.
    if (_isOwn[slot]) _materials[slot] = _materials[slot]->Clone();
  }
  _properties = other._properties;
  SortingOrder = other.SortingOrder;
  Shadows = other.Shadows;
  FarDistance = other.FarDistance;
}

void Renderer::OnEnabled() {
  RenderWorld::Current().Add(*this);
}

void Renderer::OnDisabled() {
  RenderWorld::Current().Remove(*this);
  // Once out of the world's list it must be told here that it is out of view, so that subscribers
  // hear of it.
  SetVisible(false);
}

void Renderer::SetVisible(bool isVisible) {
  if (std::exchange(_isVisible, isVisible) != isVisible) _onVisibleChanged.Publish(isVisible);
}

void Renderer::PrefetchForRecord() const {
  for (const std::shared_ptr<Material>& material : _materials) Prefetch(material.get());
}

std::shared_ptr<const Look> Renderer::LookOf(std::size_t slot, const MaterialProperties& globals) {
  if (slot >= _materials.size() || !_materials[slot]) return nullptr;
  const std::shared_ptr<const Look>& base = _materials[slot]->Resolved(globals);
  if (_properties.All().empty()) return base;
  _overlaid.resize(_materials.size());
  Overlaid& overlaid = _overlaid[slot];
  // Compares the base look by pointer, so this relies on Resolved giving the same one while
  // nothing has changed.
  if (overlaid.Base == base && overlaid.Version == _properties.Version()) return overlaid.Result;
  Look look = *Look::Of(*_materials[slot], &_properties, globals);
  // A texture whose speed changes goes on from where it is, not from where it would have been.
  const Vector4 slower =
      (overlaid.Result ? overlaid.Result : base)->Values.Motion - look.Values.Motion;
  Vector4& scrolled = overlaid.Scrolled;
  // At 10 seconds a speed that goes from 0.1 to 0.25 would jump from 1.0 to 2.5. The shift is
  // -0.15 * 10 = -1.5, of which fmod leaves -0.5, and 2.0 shows the same place of a repeating
  // texture as 1.0.
  scrolled = {0, 0, std::fmod(scrolled.Z + slower.X * Frame::TimeNow(), 1.f),
              std::fmod(scrolled.W + slower.Y * Frame::TimeNow(), 1.f)};
  look.Values.UvPlace = look.Values.UvPlace + scrolled;
  overlaid = {base, std::make_shared<Look>(look), _properties.Version(), scrolled};
  return overlaid.Result;
}

}  // namespace Zorvan
