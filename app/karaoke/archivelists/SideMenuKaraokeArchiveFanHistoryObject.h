/*
 * Defines a row of the supporters' list: a vote as it came in the detail, a flag for the line
 * below it, and the item that draws both. The detail dialog builds the rows and clears the flag of
 * the last one, so the item itself needs to know nothing of its position.
 */
#pragma once

#include "app/api/ops/karaoke/KaraokeArchiveAdminRecords.h"
#include "app/core/util/StringExtensions.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveInfoDialog.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

struct SideMenuKaraokeArchiveFanHistoryData {
  KaraokeArchiveAdminDetailResponseVoteHistory Vote;
  // Below the row; the last one has none.
  bool ShowLineObject = true;

  // The flag is compared as well, so a row that stops being the last one counts as changed
  // although its vote is the same.
  bool operator==(const SideMenuKaraokeArchiveFanHistoryData&) const = default;
};

// Who supported a recording, and when.
class SideMenuKaraokeArchiveFanHistoryObject
    : public ScrollItemBase<SideMenuKaraokeArchiveFanHistoryData> {
  void OnUpdateItemData(const SideMenuKaraokeArchiveFanHistoryData& row) override {
    PictureSlot::Show(_userIcon, PictureSource::UserIcon(row.Vote.IconPath.Str()));
    _userNameText->SetPlainText(row.Vote.CharacterName.Str());
    _fanValueText->SetText(Texts::KaraokeVotesOfFanText(
        {KaraokeArchiveInfoDialog::FormatNumText(row.Vote.VoteCount)}));
    // Month, day and time are padded to two digits on a 24-hour clock, and a full-width space
    // parts date and time.
    _dayText->SetText(StringExtensions::Format("{0:yyyy/MM/dd　HH:mm:ss}", {row.Vote.VoteAt}));
    _lineObject->SetActive(row.ShowLineObject);
  }

  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _userNameText);
  ELEMENT(Text, _fanValueText);
  ELEMENT(Text, _dayText);
  ELEMENT(SceneObject, _lineObject);
};

}  // namespace Zorvan
