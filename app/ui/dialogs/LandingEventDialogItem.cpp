/*
 * Shows one notice, or a text that there are none, by activating one of two objects. A tap on the
 * banner or the detail button goes through ClickDetails, which asks the surrounding
 * ILandingEventDialog whether the pages are at rest, and then requests the full text for that
 * dialog to open. While the request runs, _opening holds off further taps, those on the back
 * buttons included.
 */
#include "app/ui/dialogs/LandingEventDialogItem.h"

#include "app/api/facade/NetworkClientSystem.h"
#include "app/core/Constants.h"
#include "app/core/PrefsX.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/sound/Se.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Needed.h"
#include "engine/core/Restart.h"

namespace Zorvan {

namespace {

// A tap right after a turn was meant for the page that has gone.
constexpr double RestAfterMove = 0.5;

}  // namespace

void LandingEventDialogItem::OnCreate() {
  _bannerButton->AddClickWithAnimation([this] { ClickDetails(); }, Se::Ok);
  _detailButton->AddClickWithAnimation([this] { ClickDetails(); }, Se::Ok);
  LocalizedText::Show(_detailButton->Label(), Texts::ViewDetailsText);
  LocalizedText::Show(_noDataText, Texts::NoLandingEventsText);
  for (Button* back : {_backButton.Get(), _backButton2.Get()}) {
    back->AddClickWithAnimation([this] { ClickBack(); });
    LocalizedText::Show(back->Label(), Texts::CloseText);
  }
}

void LandingEventDialogItem::SetData(SystemInformations data, bool hasBackButton) {
  _dialog->SetActive(true);
  _dialogNoData->SetActive(false);
  _textDescription->SetText(data.Title.Str());
  _backButton->SetActive(hasBackButton);
  LoadBannerAsync(data.BannerImagePath.Str()).Forget();
  PrefsX::SetBool(Constants::GetLandingEventReadFlagKey(data.Id), true);
  // Moved last, since the lines above still read from `data`.
  _data = std::move(data);
}

void LandingEventDialogItem::SetNoData() {
  _data.reset();
  _dialog->SetActive(false);
  _dialogNoData->SetActive(true);
}

Task<> LandingEventDialogItem::LoadBannerAsync(std::string url) {
  // Each load gets a token of its own, so that a late banner of an earlier notice does not land on
  // this one.
  Restart(_bannerLoad, {LifeToken()});
  // The old banner goes at once; otherwise it would stay during the load, or for good when there
  // is no path.
  _rawBanner->ShowIfAny(nullptr);
  if (url.empty()) co_return;
  const auto banner = co_await _textureProvider.RequestAsync(url, _bannerLoad.Token());
  if (banner) _rawBanner->ShowIfAny(banner);
}

void LandingEventDialogItem::ClickBack() {
  if (!_opening && !Needed(GetInParents<ILandingEventDialog>()).Moving()) OnClickBack.Invoke();
}

void LandingEventDialogItem::ClickDetails() {
  const auto& dialog = Needed(GetInParents<ILandingEventDialog>());
  const double rest = App::Current().Time().GameTime() - dialog.LastMovedTime();
  // A tap 0.3 seconds after the last move is ignored; from 0.5 on it counts.
  if (!_opening && _data && !dialog.Moving() && rest >= RestAfterMove) {
    OpenDetailDialogAsync().Forget();
  }
}

Task<> LandingEventDialogItem::OpenDetailDialogAsync() {
  _opening = true;
  // Clears the flag however the coroutine ends, so a failed request does not leave the buttons
  // dead.
  const AtEnd opened([this] { _opening = false; });
  const auto detail =
      co_await NetworkClientSystem::Current().RequestInformationGet(_data->Id, LifeToken());
  if (detail) GetInParents<ILandingEventDialog>()->OpenDetail(*detail);
}

void LandingEventDialogItem::OnDestroyed() {
  // Loading is cancelled before the textures it fills are destroyed.
  _bannerLoad.Cancel();
  _textureProvider.DestroyTextures();
}

}  // namespace Zorvan
