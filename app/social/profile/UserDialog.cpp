/*
 * Loads a profile and fills the dialog, which takes no taps until Reveal. The profile comes first,
 * as later steps need the user id it brings; then come the performer and mute checks, the buttons
 * and the links. Pictures and the visitor summary load on their own and don't hold the dialog
 * back. If an awaited step throws, GiveUpAsync is started instead of Reveal and the error travels
 * on.
 */
#include "app/social/profile/UserDialog.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/character/CharacterSearchRecords.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/api/ops/liver/LiverPlace.h"
#include "app/assets/NetworkUtils.h"
#include "app/core/util/GraphicExtensions.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverEventController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/social/SocialTexts.h"
#include "app/social/notifications/banner/InAppNotificationUtilities.h"
#include "app/social/profile/VisitorSummaryHolder.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/TextTags.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/graphics/HyperLinkUI.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {
constexpr std::int32_t MostFollowersShown = 999'999'999;
}

// The template starts unseen, with all hidden that depends on the profile.
void UserDialog::OnCreate() {
  _userIcon->ShowIfAny(nullptr);
  _headerImage->ShowIfAny(nullptr);
  WireButtons();
  ShowLabels();
}

void UserDialog::WireButtons() {
  // Takes actions that return nothing as well as tasks; a task is started and not awaited.
  const auto wire = [this]<class R>(Button* button, R (UserDialog::*action)()) {
    button->AddClickWithAnimation(
        [this, action] {
          // A tap that arrives after the dialog is destroyed does nothing.
          if (IsDestroyed()) return;
          if constexpr (std::is_void_v<R>) {
            (this->*action)();
          } else {
            (this->*action)().Forget();
          }
        },
        Se::Select);
  };
  wire(_registFriendButton, &UserDialog::OnClickFriendButton);
  wire(_notFriendButton, &UserDialog::OnClickRemoveFriendButton);
  wire(_presentButton, &UserDialog::OnClickPresentButton);
  wire(_joinRoomButton, &UserDialog::OnClickRoomButton);
  wire(_giftButton, &UserDialog::OnClickGiftButton);
  wire(_registerFunButton, &UserDialog::OnClickRegisterFunButton);
  // These three lead to the same picker, which offers every push choice whichever button was
  // tapped.
  wire(_funPushOffAllButton, &UserDialog::OnClickFunPushButton);
  wire(_funPushOffButton, &UserDialog::OnClickFunPushButton);
  wire(_funPushOnButton, &UserDialog::OnClickFunPushButton);
  wire(_checkLocationButton, &UserDialog::OnClickCheckLocationButton);
  wire(_muteButton, &UserDialog::OnClickMuteButton);
  wire(_reportUserButton, &UserDialog::OnClickReportButton);
  // What can't be seen yet takes no tap.
  _canvasGroup->Interactable = false;
}

void UserDialog::ShowLabels() {
  const std::pair<Text*, LocalizedText::CatalogueText> labels[] = {
      {_becomeFanText, Texts::BecomeFanText},
      {_becomeFriendText, Texts::BecomeFriendText},
      {_pushOnRegisteredText, Texts::IsFanText},
      {_pushOffRegisteredText, Texts::IsFanText},
      {_pushOffAllRegisteredText, Texts::IsFanText},
      {_lastVisitText, Texts::LastVisitText},
      {_numberOfVisitsText, Texts::NumberOfVisitsText},
      {_purchaseAmountText, Texts::PurchaseAmountText},
      {_giveText, Texts::GiveText},
      {_giveGiftText, Texts::GiveGiftText},
      {_noPointsAwardedText, Texts::NoPointsAwardedText},
      {_pointsAreAwardedText, Texts::PointsAreAwardedText},
      {_enterTheRoomText, Texts::EnterTheRoomText},
      {_checkLocationText, Texts::CheckLocationText},
      {_friendedText, Texts::FriendedText},
      {_nowPublishedText, Texts::NowPublishedText},
      {_offlineText, Texts::OfflineText},
      {_loggingInText, Texts::LoggingInText},
      {_thisUserMuteText, Texts::ThisUserMuteText},
      {_reportUserText, Texts::ReportDoText}};
  for (const auto& [label, text] : labels) LocalizedText::Show(label, text);
}

void UserDialog::Initialize(const Argument& argument) {
  _argument = argument;
  InitializeAsync().Forget();
}

Task<> UserDialog::InitializeAsync() {
  // Without an id there is nothing to ask for, so the dialog is shown as the template has it.
  if (_argument.CharacterId.empty()) co_return Reveal();
  try {
    co_await InitTasks();
    // Both this and UpdateButton read _isLiver, so they must follow InitTasks.
    CheckLiverEvent();
    UpdateButton();
    _verticalLayout->SetActive(true);
    co_await SetExternalLinkUIAsync();
  } catch (...) {
    // Started, not awaited: C++ allows no co_await in a handler, and the exception still has to go
    // on.
    if (!IsDestroyed()) GiveUpAsync().Forget();
    throw;
  }
  Reveal();
}

// The order matters. The follower number and IsMe work with _userID, which is empty until
// LoadProfileAsync has its answer.
Task<> UserDialog::InitTasks() {
  co_await LoadProfileAsync();
  co_await CheckLiverAsync();
  co_await CheckMutableAsync();
}

// Nobody could close an unseen dialog. It goes with the error above it, or by itself without one.
Task<> UserDialog::GiveUpAsync() {
  SetType(EDialogType::Default);
  co_await NextFrame(LifeToken());
  // The frame gives the rethrown error time to put up its own dialog. If this one is still what
  // Find returns, nothing lies above it and it closes itself.
  if (dialogManager().Find<DialogBase>() == this) Close();
}

// Meant to run once, as a second call would add the hashtag listener again. The close button is
// wired only here, so it doesn't react during loading.
void UserDialog::Reveal() {
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  _descriptionText->Owner()->GetOrAdd<HyperLinkUI>()->OnClick.AddListener(
      [this](const std::string& hashTag) { OnClickHashTag(hashTag); });
  PlaySe(Se::Popup);
  _canvasGroup->Alpha = 1;
  _canvasGroup->Interactable = true;
  _isShown = true;
}

Task<> UserDialog::LoadProfileAsync() {
  const auto profile =
      co_await NetworkClientCharacter::Current().RequestCharacterGetProfileDetailAsync(
          _argument.CharacterId, RequestLevel::Block, LifeToken());
  _userID = profile->UserId.Str();
  _userData = {.CharacterId = _argument.CharacterId,
               .CharacterCode = profile->CharacterCode,
               .UserName = profile->CharacterName.Str(),
               .UserThumbnailAddress = profile->IconPath.Str(),
               .HeaderImageAddress = profile->HeaderImagePath.Str(),
               .Description = profile->Profile.Str(),
               .OnlineStatus = profile->CharacterStatus,
               .ContactStatus = profile->ContactStatus,
               .IsOfficial = profile->IsOfficial,
               .IsStreaming = profile->IsStreaming};
  _externalLinks = profile->ExternalLinks;
  // Without an active badge the element is left as the template has it.
  if (profile->BadgeDetail && profile->BadgeDetail->IsActive) {
    _wornBadge->SetActive(true);
    _wornBadge->SetIconAsync(profile->BadgeDetail->MasterItemId).Forget();
    _wornBadge->SetName(profile->BadgeDetail->MasterItemId);
  }
  SetContents();
}

// Needs _userID and _userData filled: the report button depends on IsMe, the rest on the profile.
void UserDialog::SetContents() {
  _nameText->SetPlainText(_userData.UserName);
  _userTokenText->SetPlainText("ID: " + _userID);
  _reportUserButton->SetActive(!IsMe());
  // Plain works on the user's own text first. The link tags are added after it, so it can't alter
  // them.
  _descriptionText->SetText(HashTagUtil::ConvertHashTagToHyperLink(Plain(_userData.Description)));
  _descriptionText->SetActive(!_userData.Description.empty());
  // Status 0 counts as offline, any other value as online.
  _offlineIconParent->SetActive(_userData.OnlineStatus == 0);
  _onlineIconParent->SetActive(_userData.OnlineStatus != 0);
  _inLiveIcon->SetActive(_userData.IsStreaming);
  ShowPictureAsync(_userIcon.Get(), _userData.UserThumbnailAddress).Forget();
  ShowPictureAsync(_headerImage.Get(), _userData.HeaderImageAddress).Forget();
  // The panel appears at once; its numbers follow when the summary arrives.
  if (const Ref<VisitorSummaryHolder> holder = FindVisitorSummaryHolder()) {
    _userFanInfoParent->SetActive(true);
    DisplaySummaryAsync(holder).Forget();
  }
}

// Takes the address by value, since the task goes on after its caller has returned. An empty
// address ends it before the sign is touched.
Task<> UserDialog::ShowPictureAsync(Ref<RawImage> image, std::string address) {
  if (address.empty()) co_return;
  auto texture = co_await NetworkUtils::DownloadTexture2DAsync(address, LifeToken());
  image->ShowIfAny(std::move(texture));
  // The screen may have turned meanwhile, and its template with it.
  RawImageExtensions::FixAspect(*image, image->Rect()->Size());
  // Runs after either picture but looks at the icon alone. If the header arrives first, the sign
  // shows until the icon is there.
  _noIconSign->SetActive(!_userIcon->GetTexture());
}

// Gives null unless the signed-in user is a performer looking at someone else, MyRoom isn't loaded
// and the other one is a member of the live session. It compares character ids, where IsMe
// compares user ids.
Ref<VisitorSummaryHolder> UserDialog::FindVisitorSummaryHolder() const {
  const CharacterData& me = SignedIn::Character();
  if (!me.IsLiver() || me.ID == _argument.CharacterId) return nullptr;
  if (App::Current().Scenes().IsLoaded(std::string(SceneNames::MyRoom))) return nullptr;
  const NetworkAvatarModel* member =
      LiveSessionManager::Instance()->MemberManager().TryGetMember(_argument.CharacterId);
  return member ? member->Get<VisitorSummaryHolder>() : nullptr;
}

Task<> UserDialog::DisplaySummaryAsync(Ref<VisitorSummaryHolder> visitorSummaryHolder) {
  // Waits for the first summary that holds a value; later ones are not followed.
  const auto summary = co_await visitorSummaryHolder->VisitorSummaryObservable().First(
      &Box<LiverListenerSummary>::HasValue, LifeToken());
  // A time of 0 stands for no visit. Formatted, it would show a date around the start of 1970.
  _lastVisitedAt->SetText(
      summary->LastVisitedAt == 0
          ? Texts::NoVisitorsText()
          : DateTime::FromUnixMilliseconds(summary->LastVisitedAt).Format("yyyy/MM/dd"));
  _visitCount->SetText(std::to_string(summary->VisitCount));
  _purchaseTotalAmount->SetText(std::to_string(summary->EL));
}

Task<> UserDialog::CheckLiverAsync() {
  const auto status = co_await NetworkClientCharacter::Current().RequestCheckIsLiver(
      String(_argument.CharacterId), LifeToken());
  _isLiver = status.IsLiver;
  _iAmFun = status.IAmFan;
  _isLiverPushOn = status.IsEnableNotification;
  _numberOfFollowers->SetActive(_isLiver);
  // Someone who is no performer has no follower number and no push state to bring into line.
  if (!_isLiver) co_return;
  co_await ShowFollowersAsync();
  // The switch may have been turned on another device.
  if (_iAmFun) SetLiverPush(_isLiverPushOn);
}

// Also run after becoming or ceasing to be a fan, to fetch the new number.
Task<> UserDialog::ShowFollowersAsync() {
  const Box<LiverDetail> liver = co_await OrNone(
      NetworkClientLiver::Current().RequestLiverGetWithIdAsync(_userID, LifeToken()), LifeToken());
  // The profile is worth seeing without the number.
  if (!liver) co_return;
  // The number is grouped by thousands and capped: 1234567 gives "1,234,567", and 2000000000 gives
  // "999,999,999".
  _numberOfFollowers->SetText(
      Texts::FanText() + ": <size=130%><color=black>" +
      StringExtensions::Format("{0:#,0}", {std::min(liver->Followers, MostFollowersShown)}) +
      "</color><size=100%>" + Texts::PeopleText());
}

// Only a performer looking at someone else can get the mute group, and only while the room is in
// use. UpdateButton hides it again for the Liver kind, so it has to run later.
Task<> UserDialog::CheckMutableAsync() {
  if (!SignedIn::Character().IsLiver() || IsMe()) co_return;
  const auto room = co_await NetworkClientLiver::Current().RequestLiverRoomGetAsync(LifeToken());
  _muteGroup->SetActive(LiverPlace(room).IsInUse());
}

void UserDialog::CheckLiverEvent() {
  _liverEventTextParent->SetActive(_isLiver && _argument.IsDisplayPresentBtn &&
                                   MasterDataManager::Current().LiverEvent->HasOpeningRecord());
}

Task<> UserDialog::SetExternalLinkUIAsync() {
  if (_externalLinks.empty()) co_return;
  _externalLinkUI->SetActive(true);
  co_await _externalLinkUI->SetDataAsync({_externalLinks.begin(), _externalLinks.end()});
  // The last button may have moved to a row of its own.
  co_await NextFrame(LifeToken());
}

// One of the two friend buttons shows, or neither for the Liver kind.
void UserDialog::UpdateButton() {
  const bool isLiverKind = _argument.UserDialogType == UserDialogType::Liver;
  _registFriendButton->SetActive(!isLiverKind && !_userData.IsFriend());
  _notFriendButton->SetActive(!isLiverKind && _userData.IsFriend());
  _presentButton->SetActive(_argument.IsDisplayPresentBtn);
  _giftButton->SetActive(_argument.IsDisplayPresentBtn && _isLiver);
  _joinRoomButton->SetActive(_argument.MyroomJoinableRoom.has_value());
  _roomPublicIcon->SetActive(_argument.MyroomJoinableRoom.has_value());
  UpdateFunButtons();
  // Needs the list row from the caller; without it the button stays hidden even for the Liver
  // kind.
  _checkLocationButton->SetActive(isLiverKind && _argument.Liver && _argument.Liver->IsStreaming);
  if (isLiverKind) _muteGroup->SetActive(false);
}

// The fan actions call this when they end, by which time the dialog may be gone. For one who is no
// performer, and for the user's own profile, the buttons stay untouched.
void UserDialog::UpdateFunButtons() {
  if (IsDestroyed() || !_isLiver || IsMe()) return;
  const bool showsBanners = InAppNotificationUtilities::TellsOfStreams();
  _registerFunButton->SetActive(!_iAmFun);
  // A fan sees one of these three. With banners on and push off it is _funPushOffButton; with
  // banners off it is _funPushOffAllButton, whatever the push state.
  _funPushOnButton->SetActive(_iAmFun && showsBanners && _isLiverPushOn);
  _funPushOffButton->SetActive(_iAmFun && showsBanners && !_isLiverPushOn);
  _funPushOffAllButton->SetActive(_iAmFun && !showsBanners);
}

// Brings the local settings into line with the given state and writes them only if they differ. It
// sends nothing to the server.
void UserDialog::SetLiverPush(bool isOn) {
  _isLiverPushOn = isOn;
  UserSettings& settings = UserSettings::Current();
  if (settings.GetEnabledNotification(_userID) == isOn) return;
  isOn ? settings.EnableNotification(_userID) : settings.DisableNotification(_userID);
}

// Compares user ids, so it can be relied on only after LoadProfileAsync.
bool UserDialog::IsMe() const {
  return _userID == SignedIn::User().ID();
}

}  // namespace Zorvan
