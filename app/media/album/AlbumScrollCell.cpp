/*
 * Shows one photo of the grid as a square thumbnail with its selection marks. OnCreate ties the
 * damage sign to the state of the picture slot and the height to the width; OnUpdateItemData then
 * fills the cell for whichever photo it is given.
 */
#include "app/media/album/AlbumScrollCell.h"

#include "app/media/album/AlbumReader.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void AlbumScrollCell::OnCreate() {
  PictureSlot::Of(_thumbImage).StateObservable().Subscribe(this, [this](PictureState state) {
    _damageSign->SetActive(state == PictureState::Missing);
  });
  // As tall as the list makes it wide, also when the window changes.
  auto* rect = RectTransform::Of(Owner());
  const auto beSquare = [size = Owner()->GetOrAdd<LayoutElement>()](Vector2 now) {
    size->MinHeight = size->PreferredHeight = now.X;
  };
  // Called once for the size the cell already has, then again at each change.
  beSquare(rect->Size());
  rect->OnSizeChanged().Subscribe(this, beSquare);
}

void AlbumScrollCell::OnUpdateItemData(const AlbumScrollDataBase& photo) {
  PictureSlot::Show(_thumbImage, AlbumReader::Source(photo.Name, true));
  // The empty mark shows only while selecting; a selected photo has the full mark and the frame
  // instead.
  _toggleOff->SetActive(photo.IsShowToggle && !photo.IsSelected);
  _toggleOn->SetActive(photo.IsSelected);
  _selectedFrame->SetActive(photo.IsSelected);
}

}  // namespace Zorvan
