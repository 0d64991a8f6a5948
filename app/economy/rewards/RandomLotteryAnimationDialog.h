#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

class AudioSource;
class VideoPlayer;

// Plays the film of a draw, and closes when it ends. Coming back to the app begins it anew, and
// whoever waits for it goes on by then.
//   co_await RandomLotteryAnimationDialog::OpenAsync({.AssetId = film, .IsMaskOn = isRound},
//   token);
class RandomLotteryAnimationDialog : public BaseDialog<RandomLotteryAnimationDialog> {
 public:
  struct Argument {
    std::string AssetId;
    // In a round frame.
    bool IsMaskOn = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  void OnAppPaused(bool paused) override;
  void OnOpenChildDialog() override { _isCovered = true; }
  void OnCloseChildDialog() override { _isCovered = false; }

 private:
  Task<> ShowAsync();
  Task<> PlayAnimationAsync(CancelToken token);

  Argument _argument;
  bool _isCovered = false;
  Ref<VideoPlayer> _videoPlayer;
  std::shared_ptr<AudioSource> _audioSource;

  ELEMENT(SceneObject, _mask);
  ELEMENT(RawImage, _picture);
};

}  // namespace Zorvan
