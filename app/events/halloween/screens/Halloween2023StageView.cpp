/*
 * Runs the screen during a round: the buttons, the cleaner button that follows the player, the
 * panel with time and points, and the pop-up for points just gained. Values come in through the
 * setters and go on to the panel or the button. Leaving and using a cleaner go the other way, to
 * RubbishGame, which is looked up after the dialog because the round may have ended meanwhile. A
 * new gain cancels the pop-up before it, since both use the same images.
 */
#include "app/events/halloween/screens/Halloween2023StageView.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/input/PlayerHold.h"
#include "app/events/EventsTexts.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/game/TimeManager.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/screens/Halloween2023EventMoveItemSelectDialog.h"
#include "app/events/halloween/screens/Halloween2023EventRankListDialog.h"
#include "app/events/halloween/screens/HalloweenParameters.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023GameStartItemController.h"
#include "app/masterdata/controllers/MasterHalloween2023RubbishController.h"
#include "app/npc/people/TalkKey.h"
#include "app/realtime/panels/live/LiveChatPanelLayout.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterItemInventory.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr int LeftButtonTop = 150;
// A tick is 100 nanoseconds.
constexpr std::int64_t TicksInSecond = 10'000'000;
// Written as frames at 60 per second: 5 frames are about 0.083 seconds and 20 about 0.333.
constexpr double GroundDelay = 5 / 60.0, PointsSeconds = 20 / 60.0;

// One of each kind of cleaner that the player owns, with their number.
Halloween2023EventMoveItemSelectDialog::Cleaners OwnCleaners() {
  Halloween2023EventMoveItemSelectDialog::Cleaners cleaners;
  const auto& table = *MasterDataManager::Current().Halloween2023GameStartItem;
  for (const auto& group : SignedIn::Character().ItemInventory.GroupUserItemDistinct()) {
    // The inventory holds other items as well; a kind counts as a cleaner when the table of start
    // items lists it.
    if (!table.HasRecordByItemId(group.Master->Id)) continue;
    // Three copies of a kind become one entry with the first copy and the number 3. That copy's id
    // is the one sent when the player uses it.
    cleaners.emplace_back(*group.Items.front(), static_cast<int>(group.Items.size()));
  }
  return cleaners;
}

Tween Scale(Image* image, float from, float to) {
  return Animate(image, from, to, 0.3, [image](float scale) {
    image->Owner()->SetLocalScale({scale, scale, 1});
  });
}

}  // namespace

void Halloween2023StageView::OnCreate() {
  LocalizedText::Show(_helpText, Texts::HelpButtonText);
  LocalizedText::Show(_exitText, Texts::ExitText);
  LocalizedText::Show(_itemSelectText, Texts::HalloweenCleanerText);
  LocalizedText::Show(_rankListText, Texts::HalloweenTitlesText);
  // Hidden until the first gain; GetPointAnimationAsync turns both images on and off again.
  _getPointTextImage->SetActive(false);
  _getPointTextBGImage->SetActive(false);
  LiveChatPanelLayout::KeepClear(*RectTransform::Of(_cleanerButton->Owner()));
}

Task<> Halloween2023StageView::InitAsync(CancelToken) {
  GlobalUIManager& ui = GlobalUIManager::Current();
  // EndViewAsync takes this object away again, so the two calls have to stay paired.
  ui.AddHalloween2023UIAdjustObject();
  ui.orientation.Subscribe(this, [&ui] { ui.SetHalloween2023AdjustObjectSiblingIndex(); });
  ui.SetShareControlLeftButtonTop(LeftButtonTop, LeftButtonTop);
  co_return;
}

void Halloween2023StageView::BeginView() {
  _helpButton->AddClickWithAnimation(
      [] {
        MainSystem::Instance()
            ->UIManager->Dialoger
            ->TryCreateTutorialTipsAsync(
                static_cast<int>(Constants::TutorialType::Halloween2023Event), nullptr, true)
            .Forget();
      },
      Se::Ok);
  _exitButton->AddClickWithAnimation([this] { AskWhetherToLeaveAsync().Forget(); }, Se::Ok);
  _itemSelectButton->AddClickWithAnimation([this] { ChooseCleaner(); }, Se::Ok);
  _rankListButton->AddClickWithAnimation([] { Halloween2023EventRankListDialog::Open(); }, Se::Ok);
  // The flash covers the whole screen, so it hangs under the view's own object and not under the
  // panel.
  _eventPanel->SetDamageImageParent(Owner());
  _eventPanel->SetEventPoint(0);
  ShowTimeLeft();
}

// Before the round begins, all of it.
void Halloween2023StageView::ShowTimeLeft() {
  const Ref<RubbishGame> game = RubbishGame::Instance();
  // A game in the Ready state has not begun, so the full limit is shown instead of its clock. The
  // limit is in seconds and goes straight to the panel, while the remaining time is in ticks and
  // goes through SetDayText.
  const bool isPlaying = game && game->CurrentState.Value() != RubbishGame::GameState::Ready;
  if (isPlaying && game->TimeManager()) {
    SetDayText(game->TimeManager()->RemainingTime.Value());
  } else {
    _eventPanel->SetTimeData(HalloweenParameters::GetParamData("time_limit"));
  }
}

Task<> Halloween2023StageView::EndViewAsync(CancelToken) {
  GlobalUIManager::Current().RemoveHalloween2023AdjustObject();
  co_return;
}

void Halloween2023StageView::OnEachFrame() {
  const Ref<CharacterBase> character = PlayerDataManager::Current().PlayerCharacter;
  auto* player = character ? character->Get<HalloweenPlayer>() : nullptr;
  // Until there is a character with a HalloweenPlayer, the button neither follows nor answers to
  // the key.
  if (!player) return;
  _cleanerButton->Follow(*player);
  // The same key that talks to people elsewhere.
  if (TalkKey::WentDown() && !PlayerHold::IsAny()) _cleanerButton->Click();
}

void Halloween2023StageView::SetGaugeValue(std::int32_t power) {
  // The power goes out unscaled together with its maximum, so the two must use the same unit.
  _cleanerButton->SetGaugeValue(
      static_cast<float>(power),
      static_cast<float>(HalloweenParameters::GetParamData("gauge_maximum")));
}

// Takes the remaining time in ticks, not days. The division cuts towards zero: 125,000,000 ticks
// give 12 seconds, and -5,000,000 still give 0. The panel gets a value below 0 from -10,000,000
// ticks on.
void Halloween2023StageView::SetDayText(std::int64_t ticks) {
  _eventPanel->SetTimeData(ticks / TicksInSecond);
}

Task<> Halloween2023StageView::GameStartAnimationAsync() {
  return _eventPanel->GameStartAsync();
}
Task<> Halloween2023StageView::GameEndAnimationAsync() {
  return _eventPanel->GameEndAsync();
}

Task<> Halloween2023StageView::AskWhetherToLeaveAsync() {
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Message = Texts::HalloweenEventExitText(),
                                          .OKButtonText = Texts::ExitDoText(),
                                          .CancelButtonText = Texts::CancelText()});
  const Ref<RubbishGame> game = RubbishGame::Instance();
  // Confirming ends the round through the game; the view does not close itself here.
  if (answer.SelectOK && game) game->FinishGame();
}

void Halloween2023StageView::ChooseCleaner() {
  auto cleaners = OwnCleaners();
  // A message takes the place of a selection with nothing in it.
  if (cleaners.empty()) {
    OkCancelDialog::Open(
        {.Message = Texts::DoNoHaveCleanerThatCanUseText(), .OKButtonText = Texts::CloseText()});
    return;
  }
  // Captures nothing, so the callback does not depend on this view. It sends the kind of item
  // together with the id of the copy to be used up.
  const auto use = [](const ItemDetails& copy, const MasterItem& item) {
    const Ref<RubbishGame> game = RubbishGame::Instance();
    if (game) game->GameUseItemApiSendRequest(item, copy.ItemId.Str()).Forget();
  };
  Halloween2023EventMoveItemSelectDialog::Open(
      {.ItemDic = std::move(cleaners), .EventMoveCallback = use});
}

// --- The points of what was just cleaned up.

void Halloween2023StageView::SetScoreValue(const ScoreManager::ScoreIncrease& increase) {
  _eventPanel->SetEventPoint(increase.Total);
  // The word is found by the base score, while the pop-up shows the points really gained. If two
  // kinds share a base score, the first in the table gives the word; without a match there is no
  // picture.
  const MasterHalloween2023Rubbish* kind =
      MasterDataManager::Current().Halloween2023Rubbish->Data().FirstOrNone(
          &MasterHalloween2023Rubbish::Score, increase.BaseScore);
  const PictureSource word =
      kind ? PictureSource::LocalizedAsset(kind->CollectTextAssetId.Str()) : PictureSource();
  // The new source is stored first and the old one canceled after that, so the earlier pop-up is
  // told to stop before the next begins. The link to the life token ends the pop-up with the view
  // as well.
  std::exchange(_points, CancelSource::Linked({LifeToken()})).Cancel();
  ShowPointsAsync(word, increase.Gained, _points.Token()).Forget();
}

Task<> Halloween2023StageView::ShowPointsAsync(PictureSource word, std::int32_t gained,
                                               CancelToken token) {
  PictureSlot& slot = PictureSlot::Of(_getPointTextImage);
  slot.TakesNativeSize = true;
  co_await OrNone(slot.ShowAsync(std::move(word)), token);
  // A newer gain may have come while the picture loaded. Its pop-up owns the images now, so this
  // one must not touch them.
  token.ThrowIfCanceled();
  co_await GetPointAnimationAsync(gained, token);
}

// A full run waits about 0.083 + 0.333 + 0.333 = 0.75 seconds and two frames. A cancel at one of
// the waits leaves the images as they are, which is why the loop below sets visibility, alpha and
// scale anew.
Task<> Halloween2023StageView::GetPointAnimationAsync(std::int32_t value, CancelToken token) {
  Image* word = _getPointTextImage;
  Image* ground = _getPointTextBGImage;
  Text* points = _getPointText;
  for (Image* image : {word, ground}) {
    image->SetActive(true);
    image->SetAlpha(1);
    image->Owner()->SetLocalScale({0, 0, 1});
  }
  points->SetAlpha(1);
  points->SetText("+ " + std::to_string(value));

  const Tween wordGrows = Scale(word, 0, 1.2f);
  co_await Delay(GroundDelay, token);
  // The ground starts five frames after the word, so the word leads and the ground follows it.
  const Tween groundGrows = Scale(ground, 0, 1.2f);
  co_await NextFrame(token);
  Scale(word, 1.2f, 1);
  co_await NextFrame(token);
  Scale(ground, 1.2f, 1);
  co_await Delay(PointsSeconds, token);
  Animate(this, 1.f, 0.f, 0.2, [=](float alpha) {
    for (Graphic* part : std::initializer_list<Graphic*>{word, ground, points})
      part->SetAlpha(alpha);
  });
  // The fade takes 0.2 seconds and this wait about 0.33, so the images are switched off after they
  // have faded out.
  co_await Delay(PointsSeconds, token);
  word->SetActive(false);
  ground->SetActive(false);
}

}  // namespace Zorvan
