#include "app/live/signs/SignagePage.h"

#include "app/live/LiveTexts.h"

namespace Zorvan {

void SignagePage::Show(std::span<const LiverListRow> rows, int streamingCount) {
  _anyLiverContent->SetActive(streamingCount > 0);
  _noLiverContent->SetActive(streamingCount < 1);
  _liverCountText->SetText(std::to_string(streamingCount));
  _liverIcons->Items.Template = "Live/SignageLiver";
  _liverIcons->SetRows({rows.begin(), rows.end()});
}

void SignagePage::UpdateLocalizedTexts() {
  _thereAreNoLiversCurrentlyStreamingText->SetText(Texts::ThereAreNoLiversCurrentlyStreamingText());
}

}  // namespace Zorvan
