/*
 * Loads a user's icon and shows it, or the placeholder when there is none.
 */
#include "app/social/friends/FriendIcon.h"

#include "app/assets/NetworkUtils.h"

namespace Zorvan {

Task<> FriendIcon::LoadFriendIcon(std::string thumbnailAddress) {
  // The new source is in place before the old one is cancelled. This comes before the test for an
  // empty address, so a late download cannot cover the placeholder.
  std::exchange(_latest, CancelSource::Linked({LifeToken()})).Cancel();
  if (thumbnailAddress.empty()) co_return Show(nullptr);
  Show(co_await NetworkUtils::DownloadTexture2DAsync(thumbnailAddress, _latest.Token()));
}

void FriendIcon::Show(std::shared_ptr<Texture> icon) {
  _friendIconEmpty->SetActive(!icon);
  _friendIcon->ShowIfAny(std::move(icon));
}

}  // namespace Zorvan
