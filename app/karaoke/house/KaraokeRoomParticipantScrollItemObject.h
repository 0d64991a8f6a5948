/*
 * Declares the data of one guest's row and the list item that draws it; the dialog builds the
 * data, and the item reads it in OnUpdateItemData.
 */
#pragma once

#include <string>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct KaraokeRoomParticipantScrollItemData {
  std::string Id, Name, IconUrl;
  bool IsFriend = false, IsStreaming = false;

  // Compares every field, so a change of icon or streaming state alone makes two rows differ.
  bool operator==(const KaraokeRoomParticipantScrollItemData&) const = default;
};

// Somebody in a karaoke room.
class KaraokeRoomParticipantScrollItemObject
    : public ScrollItemBase<KaraokeRoomParticipantScrollItemData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const Data& row) override;

 private:
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _nameText);
  ELEMENT(SceneObject, _friendObject);
  ELEMENT(Text, _friendText);
  ELEMENT(SceneObject, _liveObject);
};

}  // namespace Zorvan
