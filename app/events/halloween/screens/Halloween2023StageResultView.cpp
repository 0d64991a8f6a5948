/*
 * Runs the screen after a round: it plays the rank animation, shows points and title, hands out
 * the round's items and lets the player share the title for a further reward. Sharing marks a
 * shared state as done; the reward is then claimed by the next touch, by the app regaining focus,
 * or by the retry or exit button. Tasks hold that state through their own pointer, so they can
 * finish after the view has gone. New points in it redraw the total and the title.
 */
#include "app/events/halloween/screens/Halloween2023StageResultView.h"

#include <algorithm>
#include <array>

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/events/EventsTexts.h"
#include "app/events/halloween/screens/Halloween2023EventRankListDialog.h"
#include "app/events/halloween/screens/Halloween2023RewardMaterialDialog.h"
#include "app/events/halloween/screens/HalloweenParameters.h"
#include "app/events/halloween/screens/HalloweenTitles.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterHalloween2023TitleController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceSharing.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

class MyRoomScene;

namespace {

constexpr const char* ResultSound = "Halloween2023/Ingame/Sound/result.mp3";
constexpr const char* SharedPicture = "share.png";
// The index is the rank number that the emblem uses for its icons, from 0 for E to 7 for SSS, so
// both must keep the same order.
constexpr std::array RankKeys = {"required_event_point_rank_e",  "required_event_point_rank_d",
                                 "required_event_point_rank_c",  "required_event_point_rank_b",
                                 "required_event_point_rank_a",  "required_event_point_rank_s",
                                 "required_event_point_rank_ss", "required_event_point_rank_sss"};

// The last threshold reached wins. With thresholds of 0, 100 and 200, for example, 150 points give
// 1. The loop does not stop at a threshold that is missed, so they have to rise with the rank.
// Points below all of them still give 0.
int PointToRankConvert(std::int32_t points) {
  int rank = 0;
  for (int i = 0; i < static_cast<int>(RankKeys.size()); ++i) {
    if (HalloweenParameters::GetParamData(RankKeys[i]) <= points) rank = i;
  }
  return rank;
}

const MasterHalloween2023Title* TitleOf(std::int32_t points) {
  return MasterDataManager::Current().Halloween2023Title->GetHalloween2023Title(points);
}

void SetLook(Button* button, const char* icon, LocalizedText::CatalogueText label) {
  LocalizedText::Show(button->Label(), label);
  button->SetIcon(icon);
}

// What follows belongs to the round: somebody may leave the screen before the city has answered.

Task<> OpenMaterialLimitDialogAsync(std::int32_t totalRewardCount) {
  // Reaching the limit exactly is enough for the notice.
  if (totalRewardCount < HalloweenParameters::GetParamData("event_coin_limit")) co_return;
  co_await Delay(0.5);
  const ViewManager& views = *MainSystem::Instance()->ViewManager;
  // The player may have left during the pause; the notice belongs to this screen and is dropped
  // then.
  if (!views.GetMainView<Halloween2023StageResultView>()) co_return;
  co_await OkCancelDialog::OpenAsync(
      {.Title = Texts::EarningLimitReachedText(),
       .Message = Texts::ReachingTheCleanEnergyAcquisitionLimitICanntGetAnyMoreText(),
       .OKButtonText = Texts::CloseText()});
}

// Takes the items by value, because callers do not wait for it and their response may be gone
// before the dialogs are closed. The first item gives name and picture and the size of the list
// gives the number, so the items are taken to be of one kind.
Task<> HandOutAsync(List<ItemDetails> items, std::int32_t totalRewardCount) {
  const MasterItem* item =
      items.empty() ? nullptr : MasterDataManager::Current().Item->GetRecord(items[0].MasterItemId);
  if (item) {
    co_await Halloween2023RewardMaterialDialog::OpenAsync(
        {.IconPath = MasterItemExtensions::ThumbnailAddress(*item),
         .ItemTotal = static_cast<int>(items.size()),
         .ItemName = MasterItemExtensions::LocalizedName(*item)});
  }
  // Comes after the reward dialog has been awaited, and also when there was no item to show.
  co_await OpenMaterialLimitDialogAsync(totalRewardCount);
}

}  // namespace

void Halloween2023StageResultView::OnCreate() {
  LocalizedText::Show(_headingText, Texts::HalloweenResultText);
  LocalizedText::Show(_getEventPointLabel, Texts::HalloweenRoundPointsText);
  LocalizedText::Show(_totalEventPointLabel, Texts::HalloweenTotalPointsText);
  SetLook(_snsButton, "share", Texts::ShareText);
  SetLook(_rankListButton, "crown", Texts::HalloweenTitleListText);
  SetLook(_retryButton, "refresh", Texts::HalloweenPlayAgainText);
  SetLook(_exitButton, "home", Texts::ReturnToMyRoomText);
}

Task<> Halloween2023StageResultView::InitAsync(const Params& params, CancelToken) {
  _params = params;
  _exitButton->OnClick.AddListener([this] { OnExitButtonAsync().Forget(); });
  // Goes through the exit button, so the back key also claims a waiting reward before it leaves.
  EnterBackButtonAction.AddListener([this] { _exitButton->Click(); });
  _snsButton->OnClick.AddListener([this] {
    // One share at a time: both would use the same picture file, and the first to end would delete
    // it under the other.
    if (_sharing.IsPending()) return;
    _sharing = ShareAsync();
    _sharing.Forget();
  });
  _rankListButton->OnClick.AddListener([] { Halloween2023EventRankListDialog::Open(); });
  _retryButton->OnClick.AddListener([this] { OnRetryButtonAsync().Forget(); });
  SoundManager::Current().PlaySe(ResultSound);
  // Not awaited, so the view is ready while the emblem still turns.
  ShowRankAsync().Forget();
  // The title's name depends on the language and the total on the share's reward, so a change of
  // either redraws the texts.
  UserLanguage().Subscribe(this, [this] { ShowPoints(); });
  _share->PointsAfter.SubscribeChanges(this, [this] { ShowPoints(); });
  co_return;
}

std::int32_t Halloween2023StageResultView::TotalPoints() const {
  // The total from the share's answer replaces the one from the end of the round as soon as it is
  // there.
  return _share->PointsAfter.Value().value_or(_params.ResultApiResponse.MyEventPoint);
}

void Halloween2023StageResultView::ShowPoints() {
  const std::int32_t total = TotalPoints();
  const MasterHalloween2023Title* title = TitleOf(total);
  _getEventPoint->SetText(std::to_string(_params.EventPoint) + "<size=36> pts</size>");
  _totalEventPoint->SetText(std::to_string(total) + "<size=36>pts</size>");
  _title->SetText(HalloweenTitles::NameOf(title));
  PictureSlot::Show(_titleImage, title ? PictureSource::Asset(title->ListThumbnailAssetId.Str())
                                       : PictureSource());
}

Task<> Halloween2023StageResultView::ShowRankAsync() {
  const CancelToken token = LifeToken();
  // The climb starts at the rank of 0 points, whatever earlier rounds reached. From rank 0 to rank
  // 3 the emblem turns three times unless a touch cuts it short.
  const int before = PointToRankConvert(0);
  const int rank = PointToRankConvert(_params.EventPoint);
  _rankEmblem->Show(before);
  if (rank > before) {
    // Keeps the player from leaving or sharing while the emblem turns; a round that stays at the
    // first rank skips this.
    ButtonState(false);
    co_await _rankEmblem->RiseAsync(before, rank);
    ButtonState(true);
  }
  const Halloween2023GameEndResponse& end = _params.ResultApiResponse;
  if (!end.Items.empty()) co_await Delay(1, token);
  // Called without items too, since the notice about the limit may still be due.
  HandOutAsync(end.Items, end.TotalRewardCount).Forget();
}

void Halloween2023StageResultView::ButtonState(bool isInteractable) {
  for (Button* button :
       {_snsButton.Get(), _rankListButton.Get(), _exitButton.Get(), _retryButton.Get()}) {
    button->SetInteractable(isInteractable);
  }
}

// --- Sharing the title.

Task<> Halloween2023StageResultView::ShareAsync() {
  // Keeps the state alive if the view goes during one of the waits. Nothing after the first wait
  // uses a member of the view, and later changes should keep it so.
  const std::shared_ptr<Share> share = _share;
  const std::int32_t total = TotalPoints();
  const MasterHalloween2023Title* title = TitleOf(total);
  if (!title) co_return;
  const std::string text = Texts::HalloweenShareText({HalloweenTitles::NameOf(title), total});
  const PictureSource source = PictureSource::LocalizedAsset(title->AssetId.Str());
  PictureSource::Loaded picture;
  if (!source.IsNone()) picture = co_await source.LoadAsync({});
  const FileStore& cache = Platform::Current().Cache();
  // Deletes the picture on every way out of the coroutine, after a failure as well as after the
  // wait at the end.
  const AtEnd removed([&cache] { cache.Delete(SharedPicture); });
  // Encoding and writing happen on a worker thread. The lambda holds the sprite itself, and
  // returns false without one, which leads to the failure message below.
  const auto write = [&cache, sprite = picture.Sprite] {
    if (sprite) cache.Write(SharedPicture, sprite->Texture()->EncodePng());
    return sprite != nullptr;
  };
  if (!co_await OrNone(OnWorker(write), {})) {
    OkCancelDialog::Open({.Message = Texts::ShareFailedText()});
    co_return;
  }
  Platform::Current().Device().Sharing->Share(
      {.Text = text, .FilePath = cache.FullPath(SharedPicture)});
  // Whoever takes the picture needs a moment.
  co_await Delay(1);
  // From here on GetShareRewardAsync goes through; before this it returns at once.
  share->IsDone = true;
}

void Halloween2023StageResultView::OnEachFrame() {
  const bool isTouched = Input::Current().FingersDown() > 0;
  // Acts when the first finger comes down and when the last one leaves, not in each frame of a
  // touch.
  if (std::exchange(_isTouched, isTouched) != isTouched) GetShareRewardAsync().Forget();
}

// Also of a desktop's window, which goes on behind the picture.
void Halloween2023StageResultView::OnAppFocused(bool focused) {
  if (focused) ClaimAfterReturnAsync().Forget();
}

Task<> Halloween2023StageResultView::ClaimAfterReturnAsync() {
  // The wait hangs on the view's life, unlike the claim itself.
  co_await NextFrame(LifeToken());
  co_await GetShareRewardAsync();
}

Task<> Halloween2023StageResultView::GetShareRewardAsync() {
  const std::shared_ptr<Share> share = _share;
  // The flag is set before the request goes out, so a touch and a return of focus at the same time
  // send one request. While nothing is shared, the first test ends the check and the flag stays
  // false.
  if (!share->IsDone || std::exchange(share->IsRewardFetched, true)) co_return;
  const auto answer = co_await NetworkClientExpo::Current().Halloween2023GameNotifySnsSharedAsync(
      _params.GameSessionId);
  share->PointsAfter.Set(answer.MyEventPoint);
  HandOutAsync(answer.Items, answer.TotalRewardCount).Forget();
}

// --- Leaving.

// Nobody leaves the share's reward behind; who has no finger on the screen gets it now.
bool Halloween2023StageResultView::IsRewardWaiting() const {
  return _share->IsDone && !_share->IsRewardFetched;
}

Task<> Halloween2023StageResultView::OnRetryButtonAsync() {
  // The first press claims the reward and stays on the screen, so that its dialog can be seen; the
  // next press reloads.
  if (IsRewardWaiting()) co_return co_await GetShareRewardAsync();
  sceneTransition().Reload();
}

Task<> Halloween2023StageResultView::OnExitButtonAsync() {
  if (IsRewardWaiting()) co_return co_await GetShareRewardAsync();
  // Nobody is kept here by a list that does not come.
  co_await WithoutCancel(NetworkClientItem::Current().RequestItemInventory());
  sceneTransition().GoTo<MyRoomScene>();
}

}  // namespace Zorvan
