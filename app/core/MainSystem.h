#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "app/core/Owned.h"
#include "app/core/SingletonComponent.h"
#include "engine/core/Callback.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AreaBuilder;
class CharacterCameraManager;
class DialogManager;
class EffectManager;
class EmoteDataManager;
class GlobalInputField;
class GlobalUIManager;
class IScreens;
class InputManager;
class KaraokeRoomMemberManager;
class LiveRoomPortalManager;
class LiverSessionManager;
class LoginBonusManager;
class MasterAvatarPartManager;
class MasterDataManager;
class NavigationManager;
class NetworkClient;
class PlayerDataManager;
class QualityManager;
class RangeTipPriorityHandler;
class RemoteAssetManager;
class SceneTransitionManager;
class SignageRenderer;
class SoundManager;
class TextureProcessingManager;
class TutorialTipsManager;
class UIManager;
class ViewManager;
namespace Notification {
class InAppNotificationManager;
}
namespace UI {
class FlowerStandMessageBoardRenderer;
}

// The one resident object of the app, and the way to all its managers:
//   MainSystem::Instance()->Dialog->IsOpenDialog()
// A manager that is not there reads as none; using it fails the caller's flow, nothing more.
//
// Whoever starts the app fills in the managers (see Startup). Those on the resident object are then
// created in the order in which they were put there, after the main system, so that they find the
// player's data and each other.
class MainSystem : public SingletonComponent<MainSystem> {
 public:
  MainSystem();
  ~MainSystem() override;

  Owned<Zorvan::RemoteAssetManager> RemoteAssets;
  Owned<Zorvan::MasterDataManager> MasterData;
  Owned<Zorvan::MasterAvatarPartManager> MasterAvatarPartManager;
  Owned<Zorvan::LiverSessionManager> LiverSessionManager;
  Owned<Zorvan::KaraokeRoomMemberManager> KaraokeRoomMemberManager;
  Owned<Zorvan::QualityManager> QualityManager;
  Owned<Zorvan::LiveRoomPortalManager> LiveRoomPortalManager;
  Owned<Zorvan::ViewManager> ViewManager;
  Owned<Zorvan::PlayerDataManager> PlayerData;
  Owned<IScreens> Screens;

  // These sit on the resident object.
  Ref<Zorvan::SceneTransitionManager> SceneTransition;
  Ref<SoundManager> Sound;
  Ref<Zorvan::NetworkClient> NetworkClient;
  Ref<Zorvan::InputManager> InputManager;
  Ref<GlobalInputField> GlobalInput;
  Ref<Zorvan::UIManager> UIManager;
  Ref<Zorvan::EffectManager> EffectManager;
  Ref<DialogManager> Dialog;
  Ref<Notification::InAppNotificationManager> InAppNotificationManager;
  Ref<Zorvan::TutorialTipsManager> TutorialTipsManager;
  Ref<Zorvan::LoginBonusManager> LoginBonusManager;
  Ref<Zorvan::EmoteDataManager> EmoteDataManager;
  Ref<Zorvan::CharacterCameraManager> CharacterCameraManager;
  Ref<SceneObject> PopupRoot;
  Ref<Zorvan::GlobalUIManager> GlobalUIManager;
  Ref<Zorvan::SignageRenderer> SignageRenderer;
  Ref<UI::FlowerStandMessageBoardRenderer> FlowerStandMessageBoardRenderer;
  Ref<Zorvan::TextureProcessingManager> TextureProcessingManager;
  Ref<Zorvan::RangeTipPriorityHandler> RangeTipPriorityHandler;
  Ref<Zorvan::NavigationManager> NavigationManager;
  Ref<Zorvan::AreaBuilder> AreaBuilder;

  // Follows the link that opened the app, once there is master data to follow it with.
  std::function<void(const std::string& url)> OpenDeepLink;

  // Back actions of pop-ups and, in a queue of their own, of whole scenes; the first one that was
  // added runs first. Remove an action by the hash it was added with.
  using BackAction = Callback<void()>;
  void AddBackKeyEvent(BackAction action, bool isScene = false);
  void ActionBackKeyEvent(bool isScene);
  void RemoveBackKeyHash(std::size_t hash, bool isScene = false);

  // For what lies over the screen, or asks before it lets the user go: while it shows, every press
  // of the key is its own. The topmost one has it, and a dialog above that one comes first. It ends
  // with the component, and may be added anew each time it shows.
  template <class T>
  void AddBackKeyCover(T* cover, void (T::*onBackKey)()) {
    RemoveBackKeyCover(cover);
    _backKeyCovers.push_back({cover, BackAction(cover, onBackKey)});
  }
  void RemoveBackKeyCover(const Component* cover);

  // Off: the key only sounds.
  bool EnableAndroidBackKey = true;
  // On: the key is not even looked at.
  bool StopBackKeyEvent = false;
  bool IsNowOpenCloseAnimation = false;
  // On while a dialog is open: the key passes the queued actions by and reaches the dialog.
  bool IsBackKeyEventTmpAvoidance = false;

  // How high the nameplate of a model of this name floats; see CharacterNameOffsetFactorDataBase.
  static float GetCharacterNameOffsetFactor(const std::string& avatarName);
  static bool IsFixedOffset(const std::string& avatarName);

  bool PauseStatus() const { return _isPaused; }

 protected:
  void OnCreate() override;
  void OnFirstFrame() override;
  void OnEachFrame() override;
  void OnAppPaused(bool paused) override;
  void OnDestroyed() override;

 private:
  using BackActions = std::deque<BackAction>;
  struct BackKeyCover {
    Ref<Component> Shown;
    BackAction OnBackKey;
  };

  BackActions& QueueOf(bool isScene) { return isScene ? _backKeySceneEvents : _backKeyEvents; }
  Task<> FollowLaunchLinkAsync();
  void DispatchBackKey();
  // None when a dialog comes first.
  BackAction ActionOfTopCover();

  BackActions _backKeyEvents;
  BackActions _backKeySceneEvents;
  std::vector<BackKeyCover> _backKeyCovers;
  bool _isPaused = false;
};

}  // namespace Zorvan
