#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "app/avatar/motion/MotionController.h"
#include "app/masterdata/MasterAvatarEmoteRecord.h"
#include "app/ui/MainServices.h"
#include "engine/core/Cancel.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class Animator;
class DefaultAvatarController;
class TextEmoteEffect;

// On every avatar's model: plays its emotes with their effects, shows what it says, and lets it
// read a book.
class PlaybackEmote : public Component, protected MainServices {
 public:
  static constexpr const char* TextEmoteEffectKey = "Emote/Prefabs/text_emote01.prefab";

  PlaybackEmote();

  void SetAnimator(Ref<Animator> animator) { _animator = animator; }
  void SetDefaultAvatarController(Ref<DefaultAvatarController> controller) {
    _defaultAvatarController = controller;
  }
  Ref<Zorvan::MotionController> MotionController();
  Zorvan::MotionController::MotionState GetMotionControllerState() const;

  // An emote that was cancelled stays here until the next one.
  const std::optional<MasterAvatarEmoteRecord>& PlayingMasterEmote() const {
    return _playingMasterEmote;
  }
  // False once it has ended or was cancelled.
  bool IsPlaying() const { return _isPlaying; }
  static const MasterAvatarEmoteRecord* GetEmoteRecord(std::int32_t id);
  bool CanPlayEmote(std::int32_t id);
  // Ends at once for an emote that can't be played now.
  Task<> PlayEmoteAsync(std::int32_t id, CancelToken token, bool isPosNotReset = false,
                        bool isMotionPlayInit = false, bool isEnableTriggerLoopEnd = true);
  void CreateEmoteEffect(std::int32_t effectID);

  Task<> PlayTextEmoteAsync(std::string text, bool isPlayMotion, CancelToken token,
                            bool isPosNotReset = false, bool isMotionPlayInit = false);
  Task<> CreateTextEmoteEffectAsync(std::string text = {});
  // Stays while its writer waves or walks on, and leaves a dancer's notes alone.
  Task<> ShowChatLineAsync(std::string line);
  float GetTextEmoteOffset() const;

  // --- Books: app/emote/PlaybackEmoteBooks.cpp, as the shelves belong to the world. A slot's name
  // ends in its book's number; its first child is where the reader stands.
  void InteractWithObject(Ref<SceneObject> slot);
  void CallInteractionDialog(std::string dialogMessage, std::function<Task<>()> objectAction);
  Task<> PickUpBook(Ref<SceneObject> bookShelfPosition);
  void ReadBookDialog();
  void StopReading();
  Task<> WaitForStopReading();
  void DisableControllers();
  void EnableControllers();

 protected:
  void OnDestroyed() override;

 private:
  template <class TKey>
  Task<Ref<SceneObject>> GenerateEffectAsync(TKey key, Vector3 position, CancelToken wanted);
  Task<Ref<TextEmoteEffect>> ShowWordsAsync(std::string words, CancelToken atMost);
  Task<> AskAsync(std::string message, std::function<Task<>()> action);
  // From the shelf and back to it.
  Task<> HoldBookAsync();
  Task<> WaitWhileInAsync(const char* state, const char* otherState);
  void SwitchBookshelfOutline();

  Ref<Animator> _animator;
  Ref<DefaultAvatarController> _defaultAvatarController;
  Ref<Zorvan::MotionController> _motionController;
  const std::shared_ptr<Subject<>> _cancelledEmoteEffectSubject = std::make_shared<Subject<>>();
  // Lasts until the subject fires next, for effects that are still loading then.
  CancelSource _effectLife;
  CancelSource _words;
  SubscriptionBag _subscriptions;
  std::optional<MasterAvatarEmoteRecord> _playingMasterEmote;
  int _emotesBegun = 0;
  bool _isPlaying = false;

  Ref<SceneObject> _bookShelfPosition;
  double _interactionAvailableTime = 0;
  std::string _bookTitle, _bookText;
};

}  // namespace Zorvan
