/*
 * Shows a user's stamp card as a booklet to leaf through. InitAsync joins the card with its pages,
 * and RefreshPage lays them out from _currentPage, the index of the page in the first place. It
 * can be -1: that place is then empty and the background's progress shows. Turn moves by as many
 * pages as there are places, and the page buttons are blocked while any place still loads its
 * pictures.
 */
#include "app/economy/rewards/StampCardView.h"

#include <algorithm>

#include "app/api/facade/NetworkClientItem.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/rewards/StampCardRewardInfoDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterStampCardController.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/TextPopupView.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> StampCardView::OpenAsync(String itemId, CancelToken token) {
  const auto card = co_await NetworkClientItem::Current().RequestStampCardAsync(
      itemId, RequestLevel::Block, token);
  // Nothing opens when the request brings no card.
  if (card) co_await viewManager().AddViewAsync<StampCardView>({.StampCard = *card});
}

void StampCardView::OnCreate() {
  const int places = static_cast<int>(_stampCardPageControllers.size());
  _prevPageButton->AddClickWithAnimation([this, places] { Turn(-places); }, Se::Select);
  _nextPageButton->AddClickWithAnimation([this, places] { Turn(places); }, Se::Select);
  _detailInfoButton->AddClickWithAnimation([this] { ShowDetailDialogAsync().Forget(); },
                                           Se::Select);
  _rewardInfoButton->AddClickWithAnimation([this] { ShowRewardInfoAsync().Forget(); }, Se::Select);
  LocalizedText::Show(_detailInfoButton->Label(), Texts::DetailText);
  LocalizedText::Show(_rewardInfoButton->Label(), Texts::StampRewardText);
  for (const auto& page : _stampCardPageControllers) {
    // Each place reports for itself, so the handler asks IsLoading about all of them: one finished
    // page doesn't free the buttons while another still loads.
    page->IsLoadingObservable().Subscribe(this, [this] {
      _prevPageButton->SetInteractable(!IsLoading());
      _nextPageButton->SetInteractable(!IsLoading());
    });
  }
  UIViewBase::OnCreate();
}

Task<> StampCardView::InitAsync(const Params& params, CancelToken token) {
  const Zorvan::StampCard& card = params.StampCard;
  _masterStampCard = MasterDataManager::Current().StampCard->GetRecordById(card.MasterStampCardId);
  if (!_masterStampCard) throw Canceled();
  _standing = PlayerHold::Take();
  _stampCardPageDetails = StampCardPageDetails::Of(card);
  // Comes after the check above, since ShowLabels dereferences _masterStampCard.
  UserLanguage().Subscribe(this, [this] { ShowLabels(); });

  _stampCardBackgroundController =
      co_await StampCardBackgroundController::CreateAsync(*_masterStampCard, _contentRoot, token);
  if (_stampCardBackgroundController) _stampCardBackgroundController->Initialize(card);
  _detailInfoButton->SetActive(!_masterStampCard->DetailText.empty());
  _rewardInfoButton->SetActive(_masterStampCard->StampCardRewardGroupId.has_value());
  RefreshPage();
  // Holds back the end of InitAsync until the first pictures are there or have failed.
  co_await WaitUntil([this] { return !IsLoading(); }, token);
}

void StampCardView::ShowLabels() {
  _titleText->SetText(MasterStampCardExtensions::LocalizedName(*_masterStampCard));
  // A title too long for its box is set left, so that its beginning stays in view.
  const bool fits = _titleText->Rect()->Width() > _titleText->PreferredWidth();
  _titleText->SetAlignment(fits ? HorizontalAlignment::Center : HorizontalAlignment::Left,
                           VerticalAlignment::Top);
  _openTermText->SetActive(OpenTermExtension::OpenTerm(*_masterStampCard).HasEnd());
  _openTermText->SetText(
      DateTimeExtensions::ToLocalizedFullDateTime(_masterStampCard->OpenAt.ToLocal()) + "~" +
      DateTimeExtensions::ToLocalizedFullDateTime(_masterStampCard->CloseAt.ToLocal()));
}

void StampCardView::Turn(int pages) {
  const int last = static_cast<int>(_stampCardPageDetails.size()) - 1;
  // -1 is the lowest start and, without any pages, also the highest, so std::clamp never gets its
  // bounds the wrong way round.
  _currentPage = std::clamp(_currentPage + pages, -1, std::max(last, -1));
  RefreshPage();
}

void StampCardView::RefreshPage() {
  const int places = static_cast<int>(_stampCardPageControllers.size());
  const int count = static_cast<int>(_stampCardPageDetails.size());
  if (_stampCardBackgroundController)
    _stampCardBackgroundController->SetProgressVisible(_currentPage == -1);
  for (int i = 0; i < places; ++i) {
    StampCardPageController* place = _stampCardPageControllers[i];
    const int page = _currentPage + i;
    const bool hasPage = page >= 0 && page < count;
    place->SetActive(hasPage);
    hasPage ? place->SetData(_stampCardPageDetails[page], false) : place->SetEmpty();
  }
  // With two places and five pages the starts are -1, 1 and 3. At -1 going back would give -3, so
  // that button goes; at 3 going on would give 5, past the last index 4.
  _prevPageButton->SetActive(_currentPage - places >= -1);
  _nextPageButton->SetActive(_currentPage + places <= count - 1);
}

bool StampCardView::IsLoading() const {
  return std::ranges::any_of(_stampCardPageControllers,
                             [](const auto& page) { return page->IsLoading(); });
}

Task<> StampCardView::ShowDetailDialogAsync() {
  _detailInfoButton->SetInteractable(false);
  // Runs when the popup closes or fails, and the Ref covers a view that has gone by then. Until
  // then the disabled button keeps a second popup from opening.
  const AtEnd closed([view = Ref(this)] {
    if (view) view->_detailInfoButton->SetInteractable(true);
  });
  co_await TextPopupView::ShowAsync(
      MasterStampCardExtensions::LocalizedDetailText(*_masterStampCard));
}

Task<> StampCardView::ShowRewardInfoAsync() {
  _rewardInfoButton->SetInteractable(false);
  const AtEnd closed([view = Ref(this)] {
    if (view) view->_rewardInfoButton->SetInteractable(true);
  });
  co_await StampCardRewardInfoDialog::OpenAsync({.StampCard = _masterStampCard});
}

}  // namespace Zorvan
