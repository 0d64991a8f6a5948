#pragma once

#include "app/karaoke/catalogue/KaraokeSongListDialogLoopList.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/ListNotice.h"
#include "engine/core/Wait.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// What a list of songs or recordings is about.
enum class KaraokeSongListViewType : std::int32_t {
  None = 0,
  Popular = 1,
  History = 2,
  SongRanking = 3,
  ViewCount = 4,
  HighlyRated = 5,
  Score = 6,
  View = 7,
  Favorite = 8
};

// Base of the dialogs that list songs or recordings under a title.
template <class TDialog, class TItem>
class KaraokeSongListDialogBase : public BaseDialog<TDialog> {
 public:
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  using Rows = std::vector<typename TItem::Data>;

  // Loads all rows; `position` is how far the list was scrolled when it was left, from 0 to 1.
  void BeginList(const std::string& title, Color color, EmptyNotice nothingHere,
                 float position = 0) {
    _titleText->SetText(title);
    _titleText->SetColor(color);
    _closeButton->AddClickWithAnimation([this] { this->Close(); }, Se::Close);
    _nothingHere = std::move(nothingHere);
    LoadAsync(position).Forget();
  }
  virtual Task<Rows> LoadScrollDataAsync(CancelToken token) = 0;
  void ShowRows(Rows rows) {
    const bool isEmpty = rows.empty();
    _loopList->Refill(std::move(rows));
    ListNotice::Show(_loopList->Owner(), isEmpty ? ListState::Empty : ListState::Filled,
                     _nothingHere);
  }
  KaraokeSongListDialogLoopList<TItem>& List() const { return *_loopList; }

  bool CanCloseByBackKey() const override { return true; }

 private:
  Task<> LoadAsync(float position) {
    const CancelToken token = this->LifeToken();
    ListNotice::Show(_loopList->Owner(), ListState::Loading, _nothingHere);
    Rows rows;
    try {
      rows = co_await LoadScrollDataAsync(token);
    } catch (const Canceled&) {
      // The user has been told why, and can close the dialog.
      token.ThrowIfCanceled();
    }
    ShowRows(std::move(rows));
    if (position <= 0) co_return;
    co_await NextFrame(token);
    _loopList->SetHorizontalPosition(position);
  }

  EmptyNotice _nothingHere;

  ELEMENT(Text, _titleText);
  ELEMENT(Button, _closeButton);
  ELEMENT(KaraokeSongListDialogLoopList<TItem>, _loopList);
};

}  // namespace Zorvan
