/*
 * Plays the steps of a sequential emote in order, some of which loop until the user taps a button.
 * One cancel source spans the sequence, and the steps' waits for motions, pictures and taps hang
 * on its token. StopSequentialEmote is the common way out and restores the button, the pictures
 * and the move control, while BreakOff also frees the avatar from its pose. The shop preview plays
 * the same steps without any of this.
 */
#include "app/avatar/emote/SequentialEmoteController.h"

#include <stdexcept>

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/avatar/motion/MotionController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterSequentialEmoteController.h"
#include "app/masterdata/tables/EmoteTables.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "engine/core/App.h"
#include "engine/graphics/Sprite.h"
#include "engine/math/Vector3.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void SequentialEmoteController::OnCreate() {
  _emoteButton->OnClick.AddListener([this] { OnClickEmoteButtonAsync().Forget(); });
}

std::vector<const MasterSequentialEmote*> SequentialEmoteController::StepsOf(
    const MasterAvatarEmoteRecord& record) {
  // The records are sorted by SequenceId, so their order in the table doesn't matter. A record
  // without a group throws at value().
  return MasterDataManager::Current()
      .SequentialEmote->GetRecordsByGroupId(record.sequential_emote_group_id.value())
      .OrderBy(&MasterSequentialEmote::SequenceId)
      .ToList();
}

Task<> SequentialEmoteController::PlaySequentialEmoteAsync(
    Ref<CharacterBase> player, MasterAvatarEmoteRecord record,
    GroupEmoteCallback execGroupEmoteCallback) {
  // Must come first: it cancels a sequence still running and may enable the move control, which is
  // switched off again below.
  StopSequentialEmote();
  // Places the button anew, as the screen may have been turned since the last time.
  FollowCamera(_camera);
  GlobalUIManager::Current().SetMoveControlEnable(false);
  DisplayEmoteButton(true);
  _isPlaySequentialEmote = true;
  _sequentialEmoteCts = CancelSource();
  // Kept locally, because the member will belong to another sequence if one starts while this one
  // waits.
  const CancelToken token = _sequentialEmoteCts.Token();

  const Ref<MotionController> motions = player->MotionController();
  try {
    // No step follows a motion that failed to load, or one that has taken the sequence's place.
    motions->OnEndMotion.Subscribe(token, [this, player] { BreakOff(player); });
    motions->LifeToken().OnCancel([self = Ref(this), player, token] {
      // A sequence that has ended has cancelled its token, so a model that goes later no longer
      // breaks anything off.
      if (self && !token.IsCanceled()) self->BreakOff(player);
    });
    for (const MasterSequentialEmote* step : StepsOf(record)) {
      co_await PlayStepAsync(player, step, execGroupEmoteCallback, token);
    }
  } catch (...) {
    // Whoever cancelled the token has already stopped the sequence. BreakOff here could hit the
    // one that replaced it, so only a failure of this sequence gets that far.
    if (token.IsCanceled()) throw Canceled();
    BreakOff(player);
    throw;
  }
  StopSequentialEmote();
}

Task<> SequentialEmoteController::PlayStepAsync(Ref<CharacterBase> player,
                                                const MasterSequentialEmote* step,
                                                GroupEmoteCallback playTogether,
                                                CancelToken token) {
  if (!player->CanPlayEmote(step->EmoteId)) {
    throw std::runtime_error("emote " + std::to_string(step->EmoteId) +
                             " of a sequence can't be played");
  }
  const auto groupEmoteId = PlaybackEmote::GetEmoteRecord(step->EmoteId)->group_emote_id;
  const bool waitsForTap = step->PlayType == EnumSequentialEmotePlayType::LOOP_UNTIL_STOP;
  // The group emote goes along with an ordinary step, but with a looping one it waits until the
  // user has tapped.
  if (groupEmoteId && !waitsForTap) playTogether(*groupEmoteId);

  // The source and its task exist before the emote starts, so an end reported at once isn't lost.
  _sequentialMotionCompletionSource = CompletionSource<bool>(token);
  const Task<bool> played = _sequentialMotionCompletionSource.GetTask();
  player->EmoteExecute(step->EmoteId);
  co_await played;
  if (!waitsForTap) co_return;
  co_await WaitForTapAsync(step, token);
  if (groupEmoteId) playTogether(*groupEmoteId);
}

Task<> SequentialEmoteController::WaitForTapAsync(const MasterSequentialEmote* step,
                                                  CancelToken token) {
  // Both pictures are loaded before the button appears, so it never shows those of an earlier
  // step.
  const auto icon = co_await LoadSpriteAsync(
      MasterSequentialEmoteExtensions::LocalizedPlayTypeParam1(*step), token);
  const auto caption = co_await LoadSpriteAsync(
      MasterSequentialEmoteExtensions::LocalizedPlayTypeParam2(*step), token);
  _emoteButtonImage->SetSprite(icon);
  _emoteTextImage->SetSprite(caption);
  _emoteTextImage->SetNativeSize();
  // Taps are refused while the button grows to 1.2. The shrinking back to 1 isn't waited for.
  _emoteButton->SetInteractable(false);
  SetActive(true);
  co_await ScaleButton(1, 1.2f).Wait(token);
  ScaleButton(1.2f, 1);
  _emoteButton->SetInteractable(true);

  _sequentialButtonCompletionSource = CompletionSource<bool>(token);
  co_await _sequentialButtonCompletionSource.GetTask();
}

Task<> SequentialEmoteController::OnClickEmoteButtonAsync() {
  PlaySe(Se::Ok);
  // Blocks a second tap during the shrinking.
  _emoteButton->SetInteractable(false);
  // If the sequence stops meanwhile, the wait is cancelled and the tap is never reported.
  co_await ScaleButton(1, 0).Wait(_sequentialEmoteCts.Token());
  SetActive(false);
  // Completed through a copy, because the resumed sequence may put a new source into the member
  // for its next step.
  CompletionSource(_sequentialButtonCompletionSource).TrySetResult(true);
}

// Between two steps the avatar stands frozen in its pose, also in the eyes of the others.
void SequentialEmoteController::BreakOff(Ref<CharacterBase> player) {
  // Stopping first cancels the token, so an end of motion caused by the next call doesn't lead
  // back here.
  StopSequentialEmote();
  if (player) player->BreakOffEmote();
}

void SequentialEmoteController::StopSequentialEmote() {
  // Further calls do nothing, which lets the normal end, a failure and a new start all call this
  // freely.
  if (!std::exchange(_isPlaySequentialEmote, false)) return;
  _sequentialEmoteCts.Cancel();
  if (App::Current().IsQuitting()) return;
  SetActive(false);
  // The cache is emptied as it is walked, so each address is released once.
  for (const auto& [address, sprite] : std::exchange(_spriteCacheDic, {}))
    assets().ReleaseAsset(address);
  // Movement comes back only when no camera is open.
  GlobalUIManager::Current().SetMoveControlEnable(_camera == PhotoCamera::None);
}

Task<std::shared_ptr<Sprite>> SequentialEmoteController::LoadSpriteAsync(std::string address,
                                                                         CancelToken token) {
  if (_spriteCacheDic.contains(address)) co_return _spriteCacheDic[address];
  const auto sprite = co_await assets().LoadAssetAsync<Sprite>(address, token);
  // Entered before the check, so that StopSequentialEmote releases the address even when there is
  // no picture.
  _spriteCacheDic[address] = sprite;
  if (!sprite) throw std::runtime_error(address + " is no picture");
  co_return sprite;
}

Tween SequentialEmoteController::ScaleButton(float from, float to) {
  return Animate(this, from, to, 0.1, [this](float scale) {
    _emoteButton->Owner()->SetLocalScale(Vector3::One() * scale);
  });
}

void SequentialEmoteController::FollowCamera(PhotoCamera camera) {
  _camera = camera;
  auto* rect = RectTransform::Of(_emoteButtonParentRect);
  // Only the height changes; the horizontal place stays as laid out.
  rect->SetAnchoredPosition({rect->AnchoredPosition().X, ButtonHeight()});
}

float SequentialEmoteController::ButtonHeight() const {
  const bool isLandscape = GlobalUIManager::IsScreenLandscape();
  if (_camera == PhotoCamera::Selfie) {
    return isLandscape ? CAMERA_VIEW_SELFIR_EMOTE_BUTTON_LANDSCAPE_POS
                       : CAMERA_VIEW_SELFIE_EMOTE_BUTTON_PORTRAIT_POS;
  }
  // The open camera raises the button in portrait only. In landscape it shares the default height
  // with no camera at all.
  const bool isHigh = _camera == PhotoCamera::Open && !isLandscape;
  return isHigh ? EMOTE_BUTTON_CAMERA_VIEW_PORTRAIT_POS : EMOTE_BUTTON_DEFAULT_POS;
}

Task<> SequentialEmoteController::PlaySequentialEmoteShopPreviewAsync(
    Ref<PlaybackEmote> playbackEmote, MasterAvatarEmoteRecord record, CancelToken token) {
  for (const MasterSequentialEmote* step : StepsOf(record)) {
    // PlayEmoteAsync returns at once for an emote that can't be played, so such a step is skipped
    // here, where the full sequence would fail.
    co_await playbackEmote->PlayEmoteAsync(step->EmoteId, token, true, true, true);
  }
}

}  // namespace Zorvan
