/*
 * Holds what loading and the button actions share. A caller passes a character id and the profile
 * answer supplies _userID; some requests take the one and some the other, so they must not be
 * swapped. _iAmFun and _isLiverPushOn are set while loading and changed again by the fan actions,
 * and UpdateFunButtons turns them into the button that is seen.
 */
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "app/social/profile/UserDialogExternalLinkUI.h"
#include "app/social/records/GlobalUserData.h"
#include "app/social/records/UserDialogType.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/widgets/GlobalBadge.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class VisitorSummaryHolder;

// The profile of another user or of a performer, and all that one can do with them. It loads by
// itself and tells of its own errors; the wait ends when it has closed.
//   co_await UserDialog::OpenAsync({.CharacterId = id});
class UserDialog : public BaseDialog<UserDialog> {
 public:
  using UserDialogType = Zorvan::UserDialogType;

  struct Argument {
    // An empty id opens the dialog without loading anything.
    std::string CharacterId;
    bool UseLiveStatus = false;
    // Only Liver changes anything: no friend buttons, but the way to the stream.
    Zorvan::UserDialogType UserDialogType = Zorvan::UserDialogType::Profile;
    // Enough for the present button. The gift button and the event text also need the user to be a
    // performer.
    bool IsDisplayPresentBtn = false;
    // When set, shows the join button and the public-room icon, and supplies the owner and room
    // ids for the way there.
    std::optional<Zorvan::MyroomJoinableRoom> MyroomJoinableRoom;
    // Looked at only for the Liver kind, where its IsStreaming decides on the location button.
    std::optional<LiverListRow> Liver;
    // Gets the tag with its "#"; true closes the dialog.
    std::function<bool(const std::string& hashTag)> onClickHashTag;
  };
  struct Result {
    bool IsOfficial = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void OnCreate() override;
  void Initialize(const Argument& argument);
  // The back key is refused until Reveal has run.
  bool CanCloseByBackKey() const override { return _isShown; }

 private:
  // Loading and showing: UserDialog.cpp.
  void WireButtons();
  void ShowLabels();
  // Runs the loading steps in order. It ends in Reveal, or starts GiveUpAsync and passes the
  // exception on.
  Task<> InitializeAsync();
  Task<> InitTasks();
  Task<> GiveUpAsync();
  void Reveal();
  Task<> LoadProfileAsync();
  void SetContents();
  // Used for the icon and the header alike, and also updates _noIconSign.
  Task<> ShowPictureAsync(Ref<RawImage> image, std::string address);
  Ref<VisitorSummaryHolder> FindVisitorSummaryHolder() const;
  Task<> DisplaySummaryAsync(Ref<VisitorSummaryHolder> visitorSummaryHolder);
  Task<> CheckLiverAsync();
  Task<> ShowFollowersAsync();
  Task<> CheckMutableAsync();
  void CheckLiverEvent();
  Task<> SetExternalLinkUIAsync();
  void UpdateButton();
  void UpdateFunButtons();
  // Changes the flag and the local settings only; RequestLiverPushAsync asks the server first and
  // then calls this.
  void SetLiverPush(bool isOn);
  bool IsMe() const;

  // What the buttons do: UserDialogActions.cpp.
  Task<> OnClickFriendButton();
  Task<> OnClickRemoveFriendButton();
  // Closes the profile as soon as the message is dismissed, so it suits only the last step of an
  // action.
  Task<> OpenTextDialog(std::string titleText, std::string bodyText, bool autosize = false);
  Task<> OnClickRegisterFunButton();
  Task<> OnClickFunPushButton();
  Task<> RequestLiverPushAsync(bool isOn);
  Task<> UnregisterFun();
  Task<> OnClickMuteButton();
  void OnClickReportButton();
  Task<> OnClickPresentButton();
  void OnClickGiftButton();
  void OnClickRoomButton();
  Task<> OnClickCheckLocationButton();
  void OnClickHashTag(const std::string& hashTag);

  Argument _argument;
  // Empty until the profile has loaded. Fan, push and mute requests go by this id.
  std::string _userID;
  Global::UserData _userData;
  // Kept from the profile answer until SetExternalLinkUIAsync draws the links, the last step
  // before Reveal.
  List<CharacterPublicProfileDetailExternalLinks> _externalLinks;
  bool _isLiver = false;
  // Follows the server's answer: set once the fan request has succeeded, cleared once the removal
  // has.
  bool _iAmFun = false;
  bool _isLiverPushOn = false;
  // Set by Reveal, and read when the back key asks to close.
  bool _isShown = false;

  // Not the window's own group: that one fades in at once, this one when all is loaded.
  ELEMENT(CanvasGroup, _canvasGroup);
  ELEMENT(SceneObject, _verticalLayout);
  ELEMENT(Button, _closeButton);

  ELEMENT(RawImage, _headerImage);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(SceneObject, _noIconSign);
  ELEMENT(Text, _nameText);
  ELEMENT(Text, _userTokenText);
  ELEMENT(Text, _descriptionText);
  ELEMENT(Text, _numberOfFollowers);
  ELEMENT(GlobalBadge, _wornBadge);
  ELEMENT(UserDialogExternalLinkUI, _externalLinkUI);
  ELEMENT(SceneObject, _offlineIconParent);
  ELEMENT(SceneObject, _onlineIconParent);
  ELEMENT(SceneObject, _inLiveIcon);
  ELEMENT(SceneObject, _roomPublicIcon);

  // Shown only to a performer, about a member of the current live session.
  ELEMENT(SceneObject, _userFanInfoParent);
  ELEMENT(Text, _lastVisitedAt);
  ELEMENT(Text, _visitCount);
  ELEMENT(Text, _purchaseTotalAmount);

  ELEMENT(Button, _registFriendButton);
  ELEMENT(Button, _notFriendButton);
  ELEMENT(Button, _registerFunButton);
  // UpdateFunButtons shows at most one of these three, and none together with _registerFunButton.
  ELEMENT(Button, _funPushOnButton);
  ELEMENT(Button, _funPushOffButton);
  ELEMENT(Button, _funPushOffAllButton);
  ELEMENT(Button, _joinRoomButton);
  ELEMENT(Button, _checkLocationButton);
  ELEMENT(Button, _presentButton);
  ELEMENT(Button, _giftButton);
  ELEMENT(SceneObject, _liverEventTextParent);
  ELEMENT(SceneObject, _muteGroup);
  ELEMENT(Button, _muteButton);
  ELEMENT(Button, _reportUserButton);

  ELEMENT(Text, _becomeFanText);
  ELEMENT(Text, _becomeFriendText);
  ELEMENT(Text, _pushOnRegisteredText);
  ELEMENT(Text, _pushOffRegisteredText);
  ELEMENT(Text, _pushOffAllRegisteredText);
  ELEMENT(Text, _lastVisitText);
  ELEMENT(Text, _numberOfVisitsText);
  ELEMENT(Text, _purchaseAmountText);
  ELEMENT(Text, _giveText);
  ELEMENT(Text, _giveGiftText);
  ELEMENT(Text, _noPointsAwardedText);
  ELEMENT(Text, _pointsAreAwardedText);
  ELEMENT(Text, _enterTheRoomText);
  ELEMENT(Text, _checkLocationText);
  ELEMENT(Text, _friendedText);
  ELEMENT(Text, _nowPublishedText);
  ELEMENT(Text, _offlineText);
  ELEMENT(Text, _loggingInText);
  ELEMENT(Text, _thisUserMuteText);
  ELEMENT(Text, _reportUserText);
};

}  // namespace Zorvan
