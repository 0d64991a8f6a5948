#pragma once

#include <memory>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/math/Bounds.h"
#include "engine/render/Material.h"

namespace Zorvan {

class FrameRecorder;
class Mesh;

// Whether a renderer is in the sun's shadow map, which is drawn anew only when one of them comes,
// goes, starts to move or comes to rest. Skinned meshes never are: they have a BlobShadow.
enum class ShadowMode { Baked, On, Off };  // Baked: if its mesh has baked light

// Whatever is seen in the world: base of meshes, particles, texts and canvases. It shows while it
// is enabled and its object is active and on a layer of the camera.
//   for (Renderer* each : model->AllInChildren<Renderer>()) each->SetEnabled(false);
//   renderer->OwnMaterial()->SetColor("_EmissionColor", glow);
//   renderer->OnVisibleChanged().Subscribe(this, [this](bool seen) { … });
class Renderer : public Component {
 public:
  using MaterialList = std::vector<std::shared_ptr<Material>>;

  Renderer();
  ~Renderer() override;

  // One for each sub-mesh; more than that draw the last sub-mesh again. Changing a shared one
  // changes all who have it.
  const MaterialList& SharedMaterials() const { return _materials; }
  std::shared_ptr<Material> SharedMaterial() const;
  void SetMaterials(MaterialList materials);
  // The first one.
  void SetMaterial(std::shared_ptr<Material> material);
  // Copies that only this renderer has, made at the first call; they keep their names.
  const MaterialList& OwnMaterials();
  std::shared_ptr<Material> OwnMaterial();
  // Lie over the values of all its materials.
  MaterialProperties& Properties() { return _properties; }
  const MaterialProperties& Properties() const { return _properties; }

  // Among transparent things higher ones are drawn later, whatever their distance.
  int SortingOrder = 0;
  ShadowMode Shadows = ShadowMode::Baked;
  // Where the light probes are asked; without one in the middle of the bounds or the character.
  Ref<SceneObject> ProbeAnchor;
  // From how many metres on a mesh shows its far level and has no ink line, for a field of view of
  // 60 degrees.
  float FarDistance = 9;

  virtual Bounds WorldBounds() const = 0;

  // Whether some camera had it in view at the end of the last frame. No picture is needed.
  bool IsVisible() const { return _isVisible; }
  Stream<bool>& OnVisibleChanged() { return _onVisibleChanged; }
  // From the nearest camera that saw it, scaled as FarDistance is.
  float SeenDistance() const { return _seenDistance; }

  // For a copy of a live object: materials, properties and settings.
  void CopyLookFrom(const Renderer& other);

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

  // Adds its draws to a picture that has it in view.
  virtual void Record(FrameRecorder& recorder) = 0;
  // Called a few renderers before Record.
  virtual void PrefetchForRecord() const;
  // The character that it is a part of. All its parts take one light and change levels together.
  virtual const SceneObject* Figure() const { return nullptr; }
  // The mesh that stands with its object, for shadows and probes.
  virtual const std::shared_ptr<const Mesh>* RigidMesh() const { return nullptr; }

 private:
  friend class FrameRecorder;
  friend class RenderWorld;

  struct Overlaid {
    std::shared_ptr<const Look> Base, Result;
    std::uint64_t Version = 0;
    Vector4 Scrolled;
  };
  void SetVisible(bool isVisible);
  // None for an empty slot.
  std::shared_ptr<const Look> LookOf(std::size_t slot, const MaterialProperties& globals);

  MaterialList _materials;
  std::vector<bool> _isOwn;
  MaterialProperties _properties;
  std::vector<Overlaid> _overlaid;
  Subject<bool> _onVisibleChanged;
  int _place = -1;  // in the world's list
  float _seenDistance = 0;
  bool _isVisible = false;
};

}  // namespace Zorvan
