#include "app/media/album/AlbumScrollCell.h"

#include "app/media/album/AlbumReader.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void AlbumScrollCell::OnCreate() {
  PictureSlot::Of(_thumbImage).StateObservable().Subscribe(this, [this](PictureState state) {
    _damageSign->SetActive(state == PictureState::Missing);
  });
}

void AlbumScrollCell::OnUpdateItemData(const AlbumScrollDataBase& photo) {
  PictureSlot::Show(_thumbImage, AlbumReader::Source(photo.Name, true));
  _toggleOff->SetActive(photo.IsShowToggle && !photo.IsSelected);
  _toggleOn->SetActive(photo.IsSelected);
  _selectedFrame->SetActive(photo.IsSelected);
}

}  // namespace Zorvan
