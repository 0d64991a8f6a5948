/*
 * Fills a muted user's record from a server entry and loads the icon in the background: Icon
 * starts out white and receives the texture when it arrives, while Dispose cancels the load and
 * completes the icon.
 */
#include "app/social/rows/MuteUserItemData.h"

#include "app/assets/CachedImageLoader.h"

namespace Zorvan {

namespace {

// A row's data is a value that may move while this waits.
Task<> LoadIntoAsync(std::shared_ptr<MuteUserItemData::ObservableIcon> icon, std::string url,
                     CancelToken token) {
  std::shared_ptr<Texture> texture = co_await CachedImageLoader::LoadUserIconAsync(url, token);
  // Dispose may have run during the wait; without this check the texture would be set on an icon
  // that is already completed.
  token.ThrowIfCanceled();
  icon->Set(std::move(texture));
}

}  // namespace

MuteUserItemData::MuteUserItemData(const LiverMuteListResponseMuteUsers& entry)
    : UserId(entry.UserId),
      CharacterId(entry.CharacterId),
      CharacterName(entry.CharacterName),
      RegisteredAt(entry.RegisteredAt),
      Icon(std::make_shared<ObservableIcon>(Texture::White())),
      _cts(std::make_shared<CancelSource>()) {
  LoadIconAsync(entry.IconPath, _cts->Token()).Forget();
}

Task<> MuteUserItemData::LoadIconAsync(std::string iconUrl, CancelToken token) const {
  // Passes a share of Icon and its own arguments on, so the load never refers back to this record.
  return LoadIntoAsync(Icon, std::move(iconUrl), std::move(token));
}

void MuteUserItemData::Dispose() {
  // The exchange leaves _cts null, so a second call does not cancel again.
  if (const auto load = std::exchange(_cts, nullptr)) load->Cancel();
  Icon->Set(nullptr);
  Icon->Complete();
}

std::string MuteUserItemData::ToString() const {
  return "MuteUserItemData { UserId = " + UserId + ", CharacterId = " + CharacterId +
         ", CharacterName = " + CharacterName + ", RegisteredAt = " + RegisteredAt.Format("O") +
         ", Icon = " + (Icon->Value() ? "Texture" : "") + " }";
}

}  // namespace Zorvan
