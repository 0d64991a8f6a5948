/*
 * Fills the sign from one page of rows and tells whether its faces are still loading.
 */
#include "app/live/signs/SignagePage.h"

#include <algorithm>

#include "app/live/LiveTexts.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void SignagePage::Show(std::span<const LiverListRow> rows, int streamingCount) {
  // The total decides here, not the rows: with 8 streaming and 2 rows on the last page, the sign
  // still says 8.
  _anyLiverContent->SetActive(streamingCount > 0);
  _noLiverContent->SetActive(streamingCount < 1);
  _liverCountText->SetText(std::to_string(streamingCount));
  _liverIcons->Items.Template = "Live/SignageLiver";
  _liverIcons->SetRows({rows.begin(), rows.end()});
}

bool SignagePage::IsLoading() const {
  // Without a single slot this is false, so an empty page counts as loaded.
  return std::ranges::any_of(
      _liverIcons->Owner()->AllInChildren<PictureSlot>(),
      [](const auto* face) { return face->State() == PictureState::Loading; });
}

void SignagePage::UpdateLocalizedTexts() {
  _thereAreNoLiversCurrentlyStreamingText->SetText(Texts::ThereAreNoLiversCurrentlyStreamingText());
}

}  // namespace Zorvan
