#pragma once

#include <span>

#include "app/api/ops/liver/LiverListRecords.h"
#include "app/ui/lists/PlainList.h"
#include "app/world/livers/SignageLiverIcon.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

// One performer on the signs.
class SignagePageItem : public ScrollItemBase<LiverListRow> {
  void OnUpdateItemData(const LiverListRow& row) override { _signageIcon->SetData(row); }

  ELEMENT(SignageLiverIcon, _signageIcon);
};

// What the signs show: some of those who stream, and how many there are; or that there are none.
class SignagePage : public Component {
 public:
  void Show(std::span<const LiverListRow> rows, int streamingCount);
  void UpdateLocalizedTexts();
  // Some of the faces.
  bool IsLoading() const;
  CanvasGroup& Fade() { return *_fadeCanvasGroup; }

 private:
  ELEMENT(CanvasGroup, _fadeCanvasGroup);
  ELEMENT(SceneObject, _anyLiverContent);
  ELEMENT(PlainList<SignagePageItem>, _liverIcons);
  ELEMENT(Text, _liverCountText);
  ELEMENT(SceneObject, _noLiverContent);
  ELEMENT(Text, _thereAreNoLiversCurrentlyStreamingText);
};

}  // namespace Zorvan
