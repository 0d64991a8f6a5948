/*
 * Asks whether a recording is to be public and whether its score is shown, beginning with the
 * choices kept in the preferences. Initialize sets a result that doesn't confirm the upload, and
 * only Save closes with one that does. Save also stores the choices, so the next dialog begins
 * with them.
 */
#include "app/karaoke/booth/KaraokeArchiveSettingDialog.h"

#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void KaraokeArchiveSettingDialog::Initialize(const Argument& argument) {
  _messageText->SetText(Texts::KaraokeArchiveSaveText());
  LocalizedText::Show(_archivePublishCaption, Texts::KaraokePublishText);
  LocalizedText::Show(_showScoreCaption, Texts::KaraokeShowScoreText);
  const KaraokeArchiveSetting last{.IsArchivePublish = Prefs::KaraokeArchivePublish.Get(),
                                   .IsShowScore = Prefs::KaraokeArchiveShowScore.Get()};
  SetResult({.Setting = last});
  _archivePublishToggle->SetIsOnWithoutNotify(last.IsArchivePublish);
  // Without a score the switch is off and locked, whatever was chosen last: HasScore false with a
  // stored true still shows off.
  _showScoreToggle->SetIsOnWithoutNotify(argument.HasScore && last.IsShowScore);
  _showScoreToggle->SetInteractable(argument.HasScore);
  for (Switch* toggle : {_archivePublishToggle.Get(), _showScoreToggle.Get()})
    toggle->AddClickSeEventForNonGroup(Se::Ok);
  LocalizedText::Show(_saveButton->Label(), Texts::SaveDoText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  _saveButton->AddClickWithAnimation([this] { Save(); }, Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  PlaySe(Se::Popup);
}

void KaraokeArchiveSettingDialog::Save() {
  const KaraokeArchiveSetting setting{.IsArchivePublish = _archivePublishToggle->IsOn(),
                                      .IsShowScore = _showScoreToggle->IsOn()};
  // Stored on saving alone, so the cancel button leaves the former choices in place.
  Prefs::KaraokeArchivePublish.Set(setting.IsArchivePublish);
  Prefs::KaraokeArchiveShowScore.Set(setting.IsShowScore);
  CloseWith({.Setting = setting, .ConfirmUpload = true});
}

}  // namespace Zorvan
