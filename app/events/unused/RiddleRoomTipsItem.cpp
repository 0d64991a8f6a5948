/*
 * Shows a tip's text and picture and reports sideways swipes to whoever set up the page.
 */
#include "app/events/unused/RiddleRoomTipsItem.h"

#include <cmath>

#include "app/masterdata/controllers/MasterRiddleRoomTipController.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

namespace {

constexpr float ShortestSwipe = 100;

}  // namespace

void RiddleRoomTipsItem::OnCreate() {
  _swipeDetector->OnSwipe.AddListener(
      this, [this](Vector2 position, SwipeDetector::SwipeDirection direction) {
        // Only the sideways distance counts: from 300 to 220 is 80 and is ignored. A swipe that
        // passes but is not to the right is reported as false.
        if (std::abs(position.X - _swipeDetector->BeginDragPosition().X) < ShortestSwipe) return;
        if (_onSlide) _onSlide(direction == SwipeDetector::SwipeDirection::Right);
      });
}

void RiddleRoomTipsItem::Setup(const MasterRiddleRoomTip* tips,
                               std::function<void(bool isRight)> onSlide) {
  // The listener reads this at each swipe, so setting up again needs no new listener.
  _onSlide = std::move(onSlide);
  using Tip = MasterRiddleRoomTipExtensions;
  _tipsText->SetText(tips ? Tip::LocalizedText(*tips).Str() : "");
  PictureSlot::Show(_tipsImg, PictureSource::Asset(tips ? Tip::LocalizedAssetId(*tips).Str() : ""));
}

}  // namespace Zorvan
