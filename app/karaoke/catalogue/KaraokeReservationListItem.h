#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterKaraokeSong;

// An entry of a room's queue. The first is playing, or about to.
struct KaraokeReservationLScrollData {
  // From 1 on.
  int Rank = 0;
  std::string UserIconUrl, UserName;
  const MasterKaraokeSong* KaraokeSong = nullptr;
  bool IsArchive = false;
  // The user has asked for it.
  bool IsOwn = false;

  bool operator==(const KaraokeReservationLScrollData&) const = default;
};

class KaraokeReservationListItem : public ScrollItemBase<KaraokeReservationLScrollData> {
 protected:
  void OnCreate() override;

 private:
  void OnUpdateItemData(const KaraokeReservationLScrollData& row) override;

  ELEMENT(Text, _rankText);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _userNameText);
  ELEMENT(Text, _songNameText);
  ELEMENT(Text, _artistNameText);
  ELEMENT(SceneObject, _playingMarkObj);
  ELEMENT(SceneObject, _nextMarkObj);
  ELEMENT(SceneObject, _archiveMarkObject);
  OPTIONAL_ELEMENT(SceneObject, _ownMarkObject);
  OPTIONAL_ELEMENT(Text, _playingText);
  OPTIONAL_ELEMENT(Text, _nextText);
  OPTIONAL_ELEMENT(Text, _archiveText);
  OPTIONAL_ELEMENT(Text, _ownText);
};

}  // namespace Zorvan
