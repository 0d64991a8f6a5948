#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/masterdata/MasterAvatarEmoteRecord.h"
#include "app/ui/MainServices.h"
#include "engine/assets/Element.h"
#include "engine/core/Cancel.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

class CharacterBase;
class PlaybackEmote;
class Sprite;
struct MasterSequentialEmote;

// Plays the player's emotes of several steps, with a button for the steps that wait for a tap. Its
// object is active while that button is up.
class SequentialEmoteController : public Component, protected MainServices {
 public:
  using GroupEmoteCallback = std::function<void(std::int32_t groupEmoteId)>;

  static constexpr float EMOTE_BUTTON_DEFAULT_POS = 600;
  static constexpr float EMOTE_BUTTON_CAMERA_VIEW_PORTRAIT_POS = 1000;
  static constexpr float CAMERA_VIEW_SELFIE_EMOTE_BUTTON_PORTRAIT_POS = 770;
  static constexpr float CAMERA_VIEW_SELFIR_EMOTE_BUTTON_LANDSCAPE_POS = 400;

  // However it ends, the player can walk again.
  Task<> PlaySequentialEmoteAsync(Ref<CharacterBase> player, MasterAvatarEmoteRecord record,
                                  GroupEmoteCallback execGroupEmoteCallback);
  void StopSequentialEmote();
  Task<> OnClickEmoteButtonAsync();
  // All steps in a row, without waiting for taps.
  static Task<> PlaySequentialEmoteShopPreviewAsync(Ref<PlaybackEmote> playbackEmote,
                                                    MasterAvatarEmoteRecord record,
                                                    CancelToken token);

  bool IsPlaySequentialEmote() const { return _isPlaySequentialEmote; }
  // Completed by the player's motion controller when the step can hand over.
  CompletionSource<bool> SequentialMotionCompletionSource() const {
    return _sequentialMotionCompletionSource;
  }

  bool IsDisplayEmoteButton() const { return Owner()->IsActiveSelf(); }
  void DisplayEmoteButton(bool display) { _emoteButtonParentRect->SetActive(display); }
  // The photo camera says when it comes, turns and goes: while it is there the stick is away, and
  // the button stands above the camera's own.
  void ChangeEmoteButtonPositionCameraView() { FollowCamera(PhotoCamera::Open); }
  void ChangeEmoteButtonPositionSelfie() { FollowCamera(PhotoCamera::Selfie); }
  void ChangeEmoteButtonPositionDefault() { FollowCamera(PhotoCamera::None); }

 protected:
  void OnCreate() override;

 private:
  enum class PhotoCamera { None, Open, Selfie };

  static std::vector<const MasterSequentialEmote*> StepsOf(const MasterAvatarEmoteRecord& record);
  Task<> PlayStepAsync(Ref<CharacterBase> player, const MasterSequentialEmote* step,
                       GroupEmoteCallback playTogether, CancelToken token);
  Task<> WaitForTapAsync(const MasterSequentialEmote* step, CancelToken token);
  Task<std::shared_ptr<Sprite>> LoadSpriteAsync(std::string address, CancelToken token);
  void BreakOff(Ref<CharacterBase> player);
  Tween ScaleButton(float from, float to);
  void FollowCamera(PhotoCamera camera);
  float ButtonHeight() const;

  std::map<std::string, std::shared_ptr<Sprite>> _spriteCacheDic;
  bool _isPlaySequentialEmote = false;
  PhotoCamera _camera = PhotoCamera::None;
  CancelSource _sequentialEmoteCts;
  CompletionSource<bool> _sequentialButtonCompletionSource;
  CompletionSource<bool> _sequentialMotionCompletionSource;

  ELEMENT(SceneObject, _emoteButtonParentRect);
  ELEMENT(Button, _emoteButton);
  ELEMENT(Image, _emoteButtonImage);
  ELEMENT(Image, _emoteTextImage);
};

}  // namespace Zorvan
