/*
 * Registers the gallery area and the components its scenes are built from. The area is tied to its
 * type and a builder for its parameters, and each component gets a name and the fields that can be
 * set by name. A field's string and its member are joined only here, so a rename in the data must
 * be matched here.
 */
#include "app/media/MediaFeature.h"

#include "app/media/gallery/CameraLookAtObject.h"
#include "app/media/gallery/GalleryScene.h"
#include "app/media/gallery/InteractableArtWork.h"
#include "app/media/gallery/POVCameraConfineVolume.h"
#include "app/world/areas/AreaKinds.h"
#include "engine/render/Outline.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

template <class T>
Fields<T> AddArtWork(std::string name) {
  // The members belong to GalleryArtWork, so T must be that class or derive from it; both kinds of
  // work then share the same four fields.
  return ComponentKinds::Add<T>(std::move(name))
      .Field("distanceToCamera", &GalleryArtWork::DistanceToCamera)
      .Field("povCameraTarget", &GalleryArtWork::POVCameraTarget)
      .Field("povCameraAxis", &GalleryArtWork::POVCameraAxis)
      .Field("povCameraConfineVolume", &GalleryArtWork::POVCameraConfineVolume);
}

}  // namespace

void AddMediaFeature() {
  AreaKinds::Add<GalleryScene>(
      {.Type = EnumAreaType::GALLERY,
       .BuildParam = AreaKind::OpenToAll<GalleryScene::GalleryMainParams>});
  AddArtWork<GalleryArtWork>("GalleryArtWork");
  AddArtWork<InteractableArtWork>("InteractableArtWork")
      .Field("outline", &InteractableArtWork::_outline)
      .With<bool>("showcase", [](InteractableArtWork& work, bool isShowcase) {
        using enum InteractableArtWork::InteractableArtWorkType;
        // The data holds a plain bool where the class has an enum: true becomes Showcase, false
        // TiltDisplay.
        work.Type = isShowcase ? Showcase : TiltDisplay;
      });
  ComponentKinds::Add<POVCameraConfineVolume>("POVCameraConfineVolume")
      .Field("items", &POVCameraConfineVolume::_items);
  ComponentKinds::Add<CameraLookAtObject>("CameraLookAtObject")
      .Field("distanceToCamera", &CameraLookAtObject::distanceToCamera)
      .Field("povCameraTarget", &CameraLookAtObject::povCameraTarget)
      .Field("povCameraConfineVolume", &CameraLookAtObject::povCameraConfineVolume);
}

}  // namespace Zorvan
