/*
 * Shows recommended performers one at a time and turns to the next by itself or on a swipe. Init
 * takes the list and shows its first entry; after that both the timer in OnEachFrame and the drag
 * handlers go through Show, which moves _index, and UpdateDisplay, which draws the entry. A drag
 * also restarts the timer and keeps a tap from opening the profile.
 */
#include "app/live/signs/LiverRecommendList.h"

#include <algorithm>
#include <cmath>

#include "app/social/profile/UserDialog.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/App.h"
#include "engine/core/Tween.h"

namespace Zorvan {

void LiverRecommendList::OnCreate() {
  _liverRecommendListButton->OnClick.AddListener(
      {this, &LiverRecommendList::OnClickRecommendLiver});
}

void LiverRecommendList::Init(const List<Recommend>& liverRecommendList,
                              std::function<void(const std::string&)> callBack) {
  _onClicked = std::move(callBack);
  const std::size_t count = std::min(MaxCount, liverRecommendList.size());
  _liverRecommendList.assign(liverRecommendList.begin(), liverRecommendList.begin() + count);
  _index = 0;
  UpdateDisplay(false);
}

void LiverRecommendList::OnEachFrame() {
  // With fewer than two there is nothing to turn to, and Show must not be reached with an empty
  // list.
  if (_liverRecommendList.size() < 2) return;
  _currentTime += App::Current().Time().Delta();
  if (_currentTime <= LIVER_CHANGE_SPAN) return;
  NextLiverUI(false);
  _currentTime = 0;
}

void LiverRecommendList::Show(int step, bool isDrag) {
  const int count = static_cast<int>(_liverRecommendList.size());
  // Adding count keeps the sum from going below zero: with 3 entries, a step of -1 from 0 gives (0
  // - 1 + 3) % 3 = 2. The list must not be empty, as count is the divisor.
  _index = (_index + step + count) % count;
  UpdateDisplay(isDrag);
}

void LiverRecommendList::UpdateDisplay(bool isDrag) {
  if (_liverRecommendList.empty()) return;
  // Sound and fade belong to swipes; the timer changes the entry without them.
  if (isDrag) {
    PlaySe(Se::Popup);
    Animate(this, 0.5, [this](float way) { _liverCanvasGroup->Alpha = way; });
  }
  const Recommend& liver = _liverRecommendList[_index];
  PictureSlot::Show(_userIconImage, PictureSource::UserIcon(liver.IconPath));
  _inLiveIconImage->SetActive(liver.IsStreaming);
  _characterName->SetPlainText(liver.CharacterName);
  _characterProfile->SetPlainText(liver.CharacterProfile);
  const int count = static_cast<int>(_liverRecommendList.size());
  // A single entry gets a pager of 0 pages.
  _pager->Set(_index, count > 1 ? count : 0);
}

void LiverRecommendList::OnClickRecommendLiver() {
  if (_isMoved || _liverRecommendList.empty()) return;
  const Recommend& liver = _liverRecommendList[_index];
  UserDialog::Open({.CharacterId = liver.CharacterId,
                    .UseLiveStatus = true,
                    .UserDialogType = UserDialogType::Liver,
                    .Liver = LiverListRow{liver.CharacterId, liver.CharacterName, liver.IconPath,
                                          liver.MasterAreaId, liver.BuildingArea,
                                          liver.IsStreaming, liver.StreamStartAt,
                                          liver.RegisteredAt},
                    .onClickHashTag = [this, alive = Ref(this)](const std::string& hashTag) {
                      // The profile may outlive this list, so the reference is checked before the
                      // callback is used.
                      if (alive) _onClicked(hashTag);
                      return true;
                    }});
}

void LiverRecommendList::OnBeginDrag(PointerEvent& event) {
  _currentTime = 0;
  _beforePointX = event.Position.X;
}

// Only a quick swipe counts; a slow one is neither that nor a tap.
void LiverRecommendList::OnDrag(PointerEvent& event) {
  if (_isMoved) return;
  _currentTime = 0;
  const float way = event.Position.X - _beforePointX;
  // From 20 on, the rest of the drag is ignored by the check at the top. To turn the page, one
  // event must therefore jump from below 20 to 50 or more: ways of 15 and then 70 turn it, 30 and
  // then 70 don't.
  _isMoved = std::abs(way) >= NOT_CLICK_SWIPE_DISTANCE;
  if (std::abs(way) < SWIPE_DISTANCE || _liverRecommendList.size() < 2) return;
  way < 0 ? NextLiverUI(true) : PrevLiverUI();
}

}  // namespace Zorvan
