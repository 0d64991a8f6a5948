#pragma once

#include "app/economy/rewards/StampCardPageDetails.h"
#include "app/economy/rewards/StampCardPageTitleController.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

// A place for a page in an open stamp card.
class StampCardPageController : public Component {
 public:
  // A stamped page can show as it was before, until its stamp is seen to fall.
  void SetData(const StampCardPageDetails& stampCardPageDetails, bool forceUnreceived);
  void SetEmpty();
  // Until its pictures are there, or known to be missing.
  bool IsLoading() const { return _isLoading.Value(); }
  ObservableValue<bool>& IsLoadingObservable() { return _isLoading; }

  // Turns the page that shows into a stamped one, in about two seconds.
  Task<> BeginReceiveAnimationAsync(CancelToken token);

 private:
  Task<> LoadImageAsync(const MasterStampCardPage& page);

  StampCardPageDetails _stampCardPageDetails;
  ObservableValue<bool> _isLoading{false};
  int _loadCount = 0;

  ELEMENT(Image, _unreceivedImage);
  ELEMENT(Image, _receivedImage);
  ELEMENT(SceneObject, _receivedMark);
  ELEMENT(Text, _pageNumberText);
  ELEMENT(StampCardPageTitleController, _titleController);
  ELEMENT(Text, _descriptionText);
  TUNED(Color, _receivedTextColor, Color::Rgb(0x3b2a52));
  TUNED(Color, _unreceivedTextColor, Color::Rgb(0x7d7290));
};

}  // namespace Zorvan
