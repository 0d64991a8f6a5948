/*
 * Holds the data of a ranking row and the item that shows it. The rows are plain values that can
 * be compared.
 */
#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterKaraokeSong;

// Somebody's place in a ranking, and what they have sung for it.
struct KaraokeRankingScrollData {
  int Rank = 0;
  std::string UserIconUrl, UserName;
  // Shown as "---" when empty.
  std::optional<float> Score;
  // Not owned, and never null in a row that is shown.
  const MasterKaraokeSong* KaraokeSong = nullptr;
  bool IsMe = false;

  // Compares the song by its address, not by its title or singer.
  bool operator==(const KaraokeRankingScrollData&) const = default;
};

class KaraokeRankingListItem : public ScrollItemBase<KaraokeRankingScrollData> {
 private:
  void OnUpdateItemData(const KaraokeRankingScrollData& row) override;

  ELEMENT(Image, _crownIconImage);
  ELEMENT(Text, _rankText);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _userNameText);
  ELEMENT(Text, _scoreText);
  ELEMENT(Text, _songNameText);
  ELEMENT(Text, _artistNameText);
  OPTIONAL_ELEMENT(SceneObject, _ownGround);
};

}  // namespace Zorvan
