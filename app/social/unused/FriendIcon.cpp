/*
 * Loads a user's icon through its picture slot and shows the empty sign in every state of the slot
 * except Shown.
 */
#include "app/social/unused/FriendIcon.h"

#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void FriendIcon::OnCreate() {
  PictureSlot::Of(_friendIcon).StateObservable().Subscribe(this, [this](PictureState state) {
    _friendIconEmpty->SetActive(state != PictureState::Shown);
  });
}

Task<> FriendIcon::LoadFriendIcon(std::string thumbnailAddress) {
  return PictureSlot::Of(_friendIcon).ShowAsync(PictureSource::Url(std::move(thumbnailAddress)));
}

}  // namespace Zorvan
