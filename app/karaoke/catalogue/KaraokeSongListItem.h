#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterKaraokeSong;

// What a search finds. A singer is shown by one of the songs.
enum class KaraokeSongSearchResultViewType : std::int32_t {
  None = 0,
  Song = 1,
  Singer = 2,
  Submitter = 3
};

struct KaraokeSongListScrollData {
  const MasterKaraokeSong* KaraokeSong = nullptr;
  KaraokeSongSearchResultViewType ViewType = KaraokeSongSearchResultViewType::Song;

  bool operator==(const KaraokeSongListScrollData&) const = default;
};

// A song, or a singer, in any list of songs.
class KaraokeSongListItem : public ScrollItemBase<KaraokeSongListScrollData> {
 private:
  void OnUpdateItemData(const KaraokeSongListScrollData& row) override;

  ELEMENT(RawImage, _coverImage);
  ELEMENT(SceneObject, _singerIcon);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _singerText);
};

}  // namespace Zorvan
