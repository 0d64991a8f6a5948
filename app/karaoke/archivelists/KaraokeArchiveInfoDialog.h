/*
 * Declares what a caller hands in, what comes back, and two ways to offer a recording: from loose
 * values or from a row of a list. Both end in the same dialog, and the caller's function gets the
 * parameters for a reservation.
 */
#pragma once

#include "app/karaoke/archivelists/KaraokeArchiveRows.h"
#include "app/karaoke/roomview/KaraokeChoices.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// About one recording, with the offer to play it in the room.
class KaraokeArchiveInfoDialog : public BaseDialog<KaraokeArchiveInfoDialog> {
 public:
  // Enough to fill the upper part without a request; the record id is used to load the rest.
  struct Argument {
    std::string KaraokeArchiveRecordId;
    std::int32_t MasterKaraokeSongId = 0;
    // CharacterId is not shown. It is passed on as the singer when the recording is chosen.
    std::string CharacterName, IconPath, CharacterId;
  };
  // A default one means that the user only closed the dialog.
  struct Result {
    // Only with the button for it.
    bool OnSelect = false;
  };
  using SelectArchive = std::function<void(ReserveArchiveParam)>;

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

  // Hands the recording on if the user wants to hear it.
  static Task<> OfferAsync(Argument archive, SelectArchive onSelectArchive, CancelToken token);
  // Copies what it needs from the row before it returns, so the row need not outlive the dialog.
  static Task<> OfferAsync(const KaraokeArchiveListDialogListData& row,
                           SelectArchive onSelectArchive, CancelToken token);

  // "0", "07", "1,234"
  static std::string FormatNumText(std::int64_t value);

 protected:
  void Initialize(const Argument& argument);

 private:
  // Takes a copy, as it is still waiting after Initialize has ended.
  Task<> LoadAsync(Argument archive);

  ELEMENT(RawImage, _coverImage);
  ELEMENT(Text, _songNameText);
  ELEMENT(Text, _singerNameText);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Text, _userSingerNameText);
  ELEMENT(Text, _scoreCaption);
  ELEMENT(Text, _archivePointsText);
  // Takes the place of _archivePointsText when the recording comes without a score.
  ELEMENT(Text, _archivePointEmptyObject);
  ELEMENT(Text, _dateTimeText);
  ELEMENT(Text, _archiveViewsText);
  ELEMENT(Text, _archiveLikesText);
  ELEMENT(Text, _archiveVotesText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _reserveButton);
};

}  // namespace Zorvan
