#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Needed.h"
#include "engine/physics/BoxCollider.h"

namespace Zorvan {

class GalleryArtWork;

// The box that the point-of-view camera stays in. While it does, the works that belong to the box
// show their finer textures: those that are named, else the one that the box is a part of.
class POVCameraConfineVolume : public Component {
 public:
  std::vector<Ref<GalleryArtWork>> _items;

  Zorvan::BoxCollider* BoxCollider() const { return &Needed(*this, Get<Zorvan::BoxCollider>()); }
  void SetEnable(bool enable);

 protected:
  void OnCreate() override { BoxCollider()->SetEnabled(false); }
};

}  // namespace Zorvan
