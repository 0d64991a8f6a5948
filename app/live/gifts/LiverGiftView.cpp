/*
 * Lists the gifts that a performer has received and carries out her answers. LoadAsync refreshes
 * the inventory and fills the rows; a tap goes through OnGiftSelected to the Answer of the gift's
 * kind, which leads back to AnswerByEmote or AnswerByPhoto. Both answers share _isCloseBlocked:
 * while it is set, the view refuses to close and no other gift can be chosen. _isLoaded decides
 * whether the list may appear and whether closing marks the gifts as seen.
 */
#include "app/live/gifts/LiverGiftView.h"

#include <algorithm>
#include <optional>

#include "app/api/facade/NetworkClientInventory.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/PlayerDataManager.h"
#include "app/live/LiveTexts.h"
#include "app/live/gifts/GiftKinds.h"
#include "app/live/gifts/PhotoGiftUpload.h"
#include "app/live/gifts/SeenGifts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/masterdata/controllers/MasterSequentialEmoteController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "app/world/interactables/StandUp.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

constexpr float LandscapeInset = 550;
constexpr double FadeSeconds = 0.3;
constexpr double EmoteSeconds = 3.5;
constexpr double RiseSeconds = 0.3;

const AppStatic<Subject<std::string>> Thanking;

// The same motion may be there for standing and for sitting.
std::optional<MasterAvatarEmoteRecord> FindPlayable(const CharacterBase& character,
                                                    std::int32_t groupId) {
  const MasterDataManager& master = MasterDataManager::Current();
  // Only the first step of the group counts. Its motion leads to the others with the same start
  // animation, and the first of their emotes that the character can play now is taken.
  const auto* step = master.SequentialEmote->GetRecordsByGroupId(groupId).FirstOrNone();
  const auto* emote = step ? master.Emote->GetEmoteById(step->EmoteId) : nullptr;
  const MasterAvatarMotion* first = emote ? emote->GetAvatarMotion() : nullptr;
  if (!first) return std::nullopt;
  const auto& emotes = master.Emote->GetAllEmoteList();
  for (const MasterAvatarMotion* motion :
       master.AvatarMotion->GetMotionByStartAnimAddress(first->StartAnimAddress)) {
    const auto found = std::ranges::find(emotes, motion->Id, &MasterAvatarEmoteRecord::motion_id);
    if (found != emotes.end() && character.CanPlayEmote(found->id)) return *found;
  }
  return std::nullopt;
}

}  // namespace

Subject<std::string>& LiverGiftView::OnSequentialEmoteTargetChanged() {
  return *Thanking;
}

void LiverGiftView::OnCreate() {
  LocalizedText::Show(_titleText, Texts::LiverGiftText);
  LocalizedText::Show(_noGiftText, Texts::GiftEmptyText);
  LocalizedText::Show(_emotePlayText, Texts::AnswerGiftText);
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { FitPanel(); });
  _scrollViewRoot->SetActive(false);
  _giftScrollView->CellWidth = 232;
  ShowEmotePlayButton(false);
  _backButton->AddClickSeEvent(Se::Close);
  _backButton->OnClick.AddListener([this] { CloseView(); });
  EnterBackButtonAction.AddListener([this] { CloseView(); });
}

void LiverGiftView::FitPanel() {
  const float inset = GlobalUIManager::IsScreenLandscape() ? LandscapeInset : 0;
  auto* panel = RectTransform::Of(_slideAnimation->Owner());
  // Read before the anchors change, as the height may depend on them. Both anchors then lie at the
  // bottom and span the full width, so the size delta narrows the panel: in landscape by 2 * 550 =
  // 1100, otherwise by 0.
  const float height = panel->Height();
  panel->SetAnchors({0, 0}, {1, 0});
  panel->SetSizeDelta({-2 * inset, height});
}

Task<> LiverGiftView::InitAsync(CancelToken token) {
  // Not awaited, so that the view can open while the request is still running. The list stays
  // hidden until the answer is there.
  LoadAsync().Forget();
  GlobalUIManager::Current().OnControlBackPanelClickedObservable().Subscribe(
      this, [this] { CloseView(); });
  co_return;
}

void LiverGiftView::BeginView() {
  PlaySe(Se::MenuOpen);
  _slideAnimation->SlideInAsync(LifeToken()).Forget();
}

Task<> LiverGiftView::EndViewAsync(CancelToken token) {
  // The marks stay while the list slides away.
  _inventory.Clear();
  // If the view closes before the list has loaded, the performer has seen nothing, and the new
  // gifts stay new.
  if (_isLoaded) MarkReceivedGiftsSeen();
  PlaySe(Se::MenuClose);
  // This ends an answer that still waits for the tap on the emote button. After that tap the token
  // is no longer used.
  _playEmoteCts.Cancel();
  std::vector<Task<>> ends;
  ends.push_back(_slideAnimation->SlideOutAsync(token));
  if (_emotePlayButton->IsActive()) ends.push_back(HideEmotePlayButtonAsync());
  co_await WhenAll(std::move(ends));
}

Task<> LiverGiftView::LoadAsync() {
  co_await NetworkClientInventory::Current().RequestUpdateReceivedGiftInventory(LifeToken());
  _isLoaded = true;
  _scrollViewRoot->SetActive(!_emotePlayButton->IsActive());
  UpdateScrollView();
  // Subscribed after the first fill, so the update from the request above does not fill the list
  // twice.
  SignedIn::Character().GiftInventory.OnReceivedInventoryUpdated.Subscribe(
      _inventory, [this] { UpdateScrollView(); });
}

void LiverGiftView::UpdateScrollView() {
  const CharacterGiftInventory& inventory = SignedIn::Character().GiftInventory;
  const std::vector<std::int64_t>& newIds = inventory.NewReceivedGiftIds();
  std::vector<LiverGiftScrollData> rows;
  for (const GiftDetail& gift : inventory.ReceivedGifts()) {
    rows.push_back({.GiftDetail = gift,
                    .IsNew = std::ranges::count(newIds, gift.Gift.UserGiftId) > 0,
                    .OnSelected = {this, &LiverGiftView::OnGiftSelected}});
  }
  _noGiftText->SetActive(rows.empty());
  _giftScrollView->Refresh(std::move(rows));
}

void LiverGiftView::OnGiftSelected(const GiftDetail& giftDetail) {
  const auto* gift = MasterDataManager::Current().LiverGift->TryGetRecordByItemId(
      giftDetail.Gift.MasterLiverGiftId);
  // During an answer the list may be visible again, and a tap on it must not begin a second one.
  if (!gift || _isCloseBlocked) return;
  const GiftKind& kind = GiftKinds::Of(gift->GiftType);
  if (kind.Answer) kind.Answer(*this, *gift, giftDetail);
}

// --- The answer by an emote.

void LiverGiftView::AnswerByEmote(const MasterLiverGift& gift, const GiftDetail& giftDetail) {
  _playEmoteCts = CancelSource::Linked({LifeToken()});
  PlaySequentialEmoteAsync(gift, giftDetail, _playEmoteCts.Token()).Forget();
}

// The gift and its detail are taken by value because the caller does not wait, and its references
// may be gone before the tap comes. AnswerAsync can take references, since this coroutine awaits
// it and holds the copies.
Task<> LiverGiftView::PlaySequentialEmoteAsync(MasterLiverGift masterLiverGift,
                                               GiftDetail giftDetail, CancelToken token) {
  ShowEmotePlayButton(true);
  _emotePlayButton->SetInteractable(false);
  SceneObject* button = _emotePlayButton->Owner();
  {
    // Closing is blocked only while the button grows. The guard lifts the block at the end of this
    // scope, also on a cancel, so the performer can still leave while the button waits for her
    // tap.
    _isCloseBlocked = true;
    const AtEnd open([this] { _isCloseBlocked = false; });
    co_await Animate(
        this, 0.f, 1.f, FadeSeconds,
        [button](float size) { button->SetLocalScale(Vector3::One() * size); },
        {.Ease = Ease::OutBack})
        .Wait(token);
  }
  _emotePlayButton->SetInteractable(true);
  co_await _emotePlayButton->WaitForClick(token);

  // From here on it goes to its end, and whatever fails, nobody stays outlined.
  _isCloseBlocked = true;
  const AtEnd open([this] {
    _isCloseBlocked = false;
    OnSequentialEmoteTargetChanged().Publish("");
  });
  // This also brings the list back, which is why the block has to be set before it.
  co_await HideEmotePlayButtonAsync();
  co_await AnswerAsync(masterLiverGift, giftDetail);
  // The guard would lift the block only when the coroutine ends, too late for the close that
  // follows, because CanCloseView says no until then.
  _isCloseBlocked = false;
  co_await CloseViewAsync();
}

Task<> LiverGiftView::AnswerAsync(const MasterLiverGift& masterLiverGift,
                                  const GiftDetail& giftDetail) {
  OnSequentialEmoteTargetChanged().Publish(giftDetail.Gift.FromCharacterId.Str());
  // For this kind of gift, Param1 is the group of the sequential emote.
  co_await PlaySequentialEmotesAsync(masterLiverGift.Param1);
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = "<b>" + Texts::CrackerText() + "</b>\n" + Texts::CompleteTheResponseText(),
       .OKButtonText = Texts::YesText(),
       .CancelButtonText = Texts::NoText()});
  // With a no, the emote has been played but the gift is not used up, so it can be answered again.
  if (answer.SelectOK) {
    co_await NetworkClientInventory::Current().RequestUseSequentialEmoteGift(
        giftDetail.Gift.UserGiftId);
  }
}

Task<> LiverGiftView::PlaySequentialEmotesAsync(std::int32_t groupId) {
  const Ref<CharacterBase> character = PlayerDataManager::Current().PlayerCharacter;
  if (!character) co_return;
  auto emote = FindPlayable(*character, groupId);
  if (!emote && character->IsObjectInteracting()) {
    // The giver has paid for a dance, and a performer on her sofa would thank with nothing.
    StandUp();
    co_await Delay(RiseSeconds, LifeToken());
    // The character may have gone during the delay, so it is checked again here and once more
    // below.
    if (character) emote = FindPlayable(*character, groupId);
  }
  if (!emote || !character) co_return;
  // No other step follows, for whose sake the performer would stand still for ever.
  const AtEnd end([character, isStep = emote->IsSequentialEmote()] {
    if (isStep && character) character->BreakOffEmote();
  });
  character->EmoteExecute(emote->id);
  // Leaving the function after 3.5 seconds runs the guard above, so the question in AnswerAsync
  // comes only when the emote has been broken off.
  co_await Delay(EmoteSeconds, LifeToken());
}

void LiverGiftView::ShowEmotePlayButton(bool isShown) {
  _emotePlayButton->SetActive(isShown);
  _emotePlayText->SetActive(isShown);
  // The last hiding faded this to 0; without the reset the button would be active but invisible.
  _emotePlayCanvasGroup->Alpha = 1;
  // Before the first load the list is left alone, and LoadAsync decides whether to show it.
  if (_isLoaded) _scrollViewRoot->SetActive(!isShown);
}

Task<> LiverGiftView::HideEmotePlayButtonAsync() {
  CanvasGroup* group = _emotePlayCanvasGroup.Get();
  co_await Animate(group, group->Alpha, 0.f, FadeSeconds, [group](float alpha) {
    // The fade hangs on the life of the view and not on _playEmoteCts, because EndViewAsync
    // cancels that one just before it fades the button.
    group->Alpha = alpha;
  }).Wait(LifeToken());
  ShowEmotePlayButton(false);
}

// --- The answer by a photo.

void LiverGiftView::AnswerByPhoto(const MasterLiverGift&, const GiftDetail& giftDetail) {
  ProcessPhotoUploadAsync(giftDetail.Gift.UserGiftId).Forget();
}

// Takes only the id and looks the gift up again after a refresh, since it may have been used, or
// the giver may have left, after the row was filled.
Task<> LiverGiftView::ProcessPhotoUploadAsync(std::int64_t userGiftId) {
  {
    _isCloseBlocked = true;
    const AtEnd open([this] { _isCloseBlocked = false; });
    co_await NetworkClientInventory::Current().RequestUpdateReceivedGiftInventory(LifeToken());
  }
  const GiftDetail* found = SignedIn::Character().GiftInventory.TryGetReceivedGift(userGiftId);
  const auto* gift = found ? MasterDataManager::Current().LiverGift->TryGetRecordByItemId(
                                 found->Gift.MasterLiverGiftId)
                           : nullptr;
  if (!gift || !GiftKinds::Of(gift->GiftType).IsAnsweredByPhoto) co_return;
  if (found->Gift.FromCharacterIsDeleted) {
    ShowAccountDeletedDialog();
    co_return;
  }
  // Copied because found points into the inventory, which may change while the view closes.
  const GiftDetail detail = *found;
  // The list closes before the album opens. What follows uses only locals and no member of the
  // view.
  co_await CloseViewAsync();
  PhotoGiftUpload::ProcessPhotoUpload(detail, *gift, false);
}

void LiverGiftView::ShowAccountDeletedDialog() {
  OkCancelDialog::Open({.Title = Texts::GiftAccountDeleteTitleText(),
                        .Message = Texts::GiftAccountDeleteText(),
                        .OKButtonText = Texts::CloseText()});
}

void LiverGiftView::CloseView() {
  CloseViewAsync().Forget();
}

}  // namespace Zorvan
