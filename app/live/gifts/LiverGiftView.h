#pragma once

#include <string>

#include "app/live/gifts/LiverGiftScrollItem.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/panels/UISlideAnimation.h"
#include "app/ui/views/ViewBase.h"
#include "engine/core/Stream.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

struct MasterLiverGift;

// Beside the stage: what the performer was given, and how she answers. A cracker is answered by an
// emote, for which everybody sees who gave it; a photo gift by a photo.
class LiverGiftView : public ViewBase, public EmptyTransitionView {
 public:
  // Whom the performer is thanking; empty for nobody any more.
  static Subject<std::string>& OnSequentialEmoteTargetChanged();

  void BeginView() override;
  Task<> EndViewAsync(CancelToken token) override;
  bool CanCloseView() const override { return !_isCloseBlocked; }

  // For GiftKinds.
  void AnswerByEmote(const MasterLiverGift& gift, const GiftDetail& giftDetail);
  void AnswerByPhoto(const MasterLiverGift& gift, const GiftDetail& giftDetail);

 protected:
  void OnCreate() override;
  Task<> InitAsync(CancelToken token);

 private:
  // A screen that lies has the stick and the round buttons beside it.
  void FitPanel();
  Task<> LoadAsync();
  void UpdateScrollView();
  void OnGiftSelected(const GiftDetail& giftDetail);
  Task<> PlaySequentialEmoteAsync(MasterLiverGift masterLiverGift, GiftDetail giftDetail,
                                  CancelToken token);
  Task<> AnswerAsync(const MasterLiverGift& masterLiverGift, const GiftDetail& giftDetail);
  Task<> PlaySequentialEmotesAsync(std::int32_t groupId);
  Task<> ProcessPhotoUploadAsync(std::int64_t userGiftId);
  Task<> HideEmotePlayButtonAsync();
  void ShowEmotePlayButton(bool isShown);
  void ShowAccountDeletedDialog();
  void CloseView();

  bool _isCloseBlocked = false;
  bool _isLoaded = false;
  SubscriptionBag _inventory;
  CancelSource _playEmoteCts;

  ELEMENT(UIDockingSlideAnimation, _slideAnimation);
  ELEMENT(SceneObject, _scrollViewRoot);
  ELEMENT(LoopList<LiverGiftScrollItem>, _giftScrollView);
  ELEMENT(CanvasGroup, _emotePlayCanvasGroup);
  ELEMENT(Button, _emotePlayButton);
  ELEMENT(Text, _emotePlayText);
  ELEMENT(Text, _noGiftText);
  ELEMENT(Text, _titleText);
  ELEMENT(Button, _backButton);
};

}  // namespace Zorvan
