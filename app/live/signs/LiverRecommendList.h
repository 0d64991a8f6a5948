/*
 * Declares the rotating display of recommended performers, with its limits for time and swipe
 * distance. It is a component that gets frames, drags and clicks from the engine, and all of them
 * work on the same index, timer and drag flag.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/api/ops/liver/LiverListRecords.h"
#include "app/ui/lists/Pager.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Recommended performers in turn, one at a time; a swipe leads on or back, a tap opens the profile.
class LiverRecommendList : public Component,
                           public IBeginDragHandler,
                           public IDragHandler,
                           public IEndDragHandler,
                           public IPointerCancelHandler {
 public:
  using Recommend = LiverRecommendListResponseRecommendLivers;

  // Entries beyond this many are dropped by Init.
  static constexpr std::size_t MaxCount = 8;
  static constexpr float LIVER_CHANGE_SPAN = 10;
  // From this way on a drag is no longer a tap. It has to stay below SWIPE_DISTANCE, or a swipe
  // could turn the page and still count as a tap.
  static constexpr float NOT_CLICK_SWIPE_DISTANCE = 20;
  static constexpr float SWIPE_DISTANCE = 50;

  // The callback gets the hashtags that are tapped in a profile.
  void Init(const List<Recommend>& liverRecommendList,
            std::function<void(const std::string& hashTag)> callBack);
  // Only a swipe passes true, for sound and fade.
  void NextLiverUI(bool isDrag) { Show(1, isDrag); }
  void PrevLiverUI() { Show(-1, true); }

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override { _isMoved = false; }
  // A cancelled pointer must clear the flag as well, or taps and swipes would stay blocked.
  void OnPointerCanceled(PointerEvent& event) override { _isMoved = false; }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  void Show(int step, bool isDrag);
  void UpdateDisplay(bool isDrag);
  void OnClickRecommendLiver();

  std::vector<Recommend> _liverRecommendList;
  std::function<void(const std::string&)> _onClicked;
  // Time since the last turn or drag.
  float _currentTime = 0;
  // Stays within the list, and is 0 after Init.
  int _index = 0;
  float _beforePointX = 0;
  bool _isMoved = false;

  ELEMENT(Button, _liverRecommendListButton);
  ELEMENT(CanvasGroup, _liverCanvasGroup);
  ELEMENT(RawImage, _userIconImage);
  ELEMENT(SceneObject, _inLiveIconImage);
  ELEMENT(Text, _characterName);
  ELEMENT(Text, _characterProfile);
  ELEMENT(Pager, _pager);
};

}  // namespace Zorvan
