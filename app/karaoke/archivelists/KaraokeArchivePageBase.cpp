/*
 * Gives the archive pages their shared title, back button, search button and wiring of ranking
 * lists. A derived page calls OnCreate first and then SetUpList for each list and its button.
 * Whichever way a recording is chosen, by a row, the whole ranking or the search, the same
 * _onSelectArchive is handed on.
 */
#include "app/karaoke/archivelists/KaraokeArchivePageBase.h"

#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archivelists/KaraokeArchiveListDialog.h"
#include "app/karaoke/archivelists/KaraokeArchiveSongSearchDialog.h"
#include "app/karaoke/roomview/KaraokeSubViewPanel.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"

namespace Zorvan {

void KaraokeArchivePageBase::OnCreate() {
  KaraokeUIAnimationSubViewBase::OnCreate();
  LocalizedText::Show(_pageTitle, Texts::KaraokeArchiveModeText);
  _backButton->AddClickWithAnimation(
      [this] { SubViewPanel->BackViewTypeAsync(LifeToken()).Forget(); }, Se::Back);
  LocalizedText::Show(_searchSongButton->Label(), Texts::KaraokeFindArchiveText);
  _searchSongButton->AddClickWithAnimation(
      [this] {
        // _onSelectArchive is read at the tap, so a callback set after OnCreate still reaches the
        // dialog.
        KaraokeArchiveSongSearchDialog::OpenAsync({.OnSelectArchive = _onSelectArchive},
                                                  LifeToken())
            .Forget();
      },
      Se::Select);
}

void KaraokeArchivePageBase::ShowTips() {
  MainSystem::Instance()
      ->UIManager->Dialoger
      ->TryCreateTutorialTipsAsync(static_cast<int>(Constants::TutorialType::KaraokeArchive))
      .Forget();
}

// Both pointers are captured by handlers that run later, so the list and the button must live as
// long as those handlers can be called.
void KaraokeArchivePageBase::SetUpList(KaraokeArchiveRankingList* list, Button* moreButton) {
  list->ItemSelectObservable().Subscribe(this, [this](const auto& row) { OnClickListItem(row); });
  // In any state but Filled, such as Empty or Failed, the button is hidden.
  list->StateObservable().Subscribe(
      this, [moreButton](ListState state) { moreButton->SetActive(state == ListState::Filled); });
  LocalizedText::Show(moreButton->Label(), Texts::KaraokeMoreText);
  moreButton->AddClickWithAnimation(
      [this, list] {
        // The list is asked for its ViewType at the tap. On a page with tabs the dialog therefore
        // opens the ranking shown at that moment, not the one shown during setup.
        KaraokeArchiveListDialog::OpenAsync(
            {.ViewType = list->ViewType(), .OnSelectArchive = _onSelectArchive}, LifeToken())
            .Forget();
      },
      Se::Select);
}

void KaraokeArchivePageBase::OnClickListItem(const KaraokeArchiveListDialogListData& row) {
  KaraokeArchiveInfoDialog::OfferAsync(row, _onSelectArchive, LifeToken()).Forget();
}

}  // namespace Zorvan
