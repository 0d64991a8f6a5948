/*
 * Prepares the app while the title shows, then leads a tap through login, language and download to
 * the first scene. OnFirstFrame begins StartAsync and keeps its task in _start; a login joins that
 * task, or begins another if it has failed. The login manager calls back into this scene for its
 * questions, and _profile carries the answer of the account pop-up to the login waiting for it.
 * Canceled ends a flow quietly, while other errors get a dialog in LogInAsync. _isBusy keeps the
 * flows of the buttons from overlapping.
 */
#include "app/startup/title/TitleScene.h"

#include <cstdio>

#include "app/api/client/ApiErrorHandler.h"
#include "app/api/facade/NetworkClient.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/analytics/AnalyticsSessionManager.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/social/news/NewsDialogController.h"
#include "app/startup/StartupTexts.h"
#include "app/startup/age/AgeConfirmationDialog.h"
#include "app/startup/consent/PrivacyPolicyConfirmDialog.h"
#include "app/startup/migration/MigrationManager.h"
#include "app/startup/title/FirstScene.h"
#include "app/startup/title/ServiceCheck.h"
#include "app/startup/title/TitleDownload.h"
#include "app/startup/title/TitleLanguage.h"
#include "app/startup/title/TitleMusic.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/layout/ScreenScale.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/user/AvatarDataMigrator.h"
#include "app/user/EmoteDataLoader.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "app/world/maps/NavigationManager.h"
#include "engine/assets/AssetError.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

namespace {
// Above the title's music, and no more.
constexpr float StartSeVolume = 1.5f;
}

void TitleScene::OnCreate() {
  // The tables and assets are marked as stale here, before StartAsync initialises both again.
  MasterDataManager::Current().Invalidate();
  assets().Invalidate();
  MainSystem::Instance()->CharacterCameraManager->ResetToDefault();
  NewsDialogController::OnUpdateSideMenuNewsNotificationIcon() = nullptr;
  SetUpButtons();
  SetUpLogin();
  // The language can change while the title shows, by the user's choice or by taking over the
  // account's, and the labels have to follow.
  UserSettings::Current().UserLanguageSetting.Subscribe(this, [this] { UpdateText(); });
  auto* canvas = GetInParents<Canvas>();
  canvas->SetReferenceResolution(canvas->ReferenceResolution() / ScreenScale::Factor());
}

void TitleScene::OnDisabled() { TitleMusic::Stop(); }

void TitleScene::SetUpButtons() {
  for (Button* button :
       {_loginButton.Get(), _loginToContinueButton.Get(), _guestLoginButton.Get()}) {
    // Worked out now and captured by value, because the loop's variable is gone by the time of the
    // click.
    const bool isGuest = button == _guestLoginButton.Get();
    button->AddClickSeEvent(Se::LiveStart, StartSeVolume);
    button->AddClickWithAnimation([this, isGuest] {
      RunFlowAsync([=, this] { return LogInAsync(isGuest); }).Forget();
    });
  }
  _menuButton->AddClickWithAnimation(
      [this] { RunFlowAsync([this] { return OpenMenuAsync(); }).Forget(); }, Se::Ok);
  _menuPopupWindow->OnClose.AddListener([this] { ShowTitlePanel(true); });
  // Closing the pop-up by hand cancels the login that waits for a profile. After a confirmed
  // profile _profile is already empty, so the same listener then only brings the panel back.
  _createAccountPopupWindow->OnClose.AddListener([this] {
    ShowTitlePanel(true);
    _profile.TrySetCanceled();
  });
  _createAccountPopupWindow->OnClickConfirmUser().AddListener(
      [this](const Profile& profile) { ConfirmProfileAsync(profile).Forget(); });

  // A login that breaks off may have told who the user is.
  SignedIn::User().IsIDaaSRegisteredObservable().Subscribe(
      this, [this](bool isRegistered) { ShowWaysIn(isRegistered); });
  SignedIn::User().ForgottenObservable().Subscribe(this, [this] { SetTitleInfo(); });
}

// The two sets exclude each other: a registered user sees just the button to continue, anybody
// else the new login, the guest login and their hints.
void TitleScene::ShowWaysIn(bool isRegistered) {
  _loginToContinueButton->SetActive(isRegistered);
  _loginButton->SetActive(!isRegistered);
  for (Component* part :
       std::initializer_list<Component*>{_guestLoginButton, _loginHint, _guestHint})
    part->SetActive(!isRegistered);
}

// Has to run before a button can start a login, as the login manager asks its questions through
// these callbacks. A callback that throws Canceled breaks the login off.
void TitleScene::SetUpLogin() {
  _loginManager.OnAgeConfirm = [this] { return ShowAgeConfirmAsync(); };
  _loginManager.OnAgeInvalid = [this] { return ShowAgeInvalidAsync(); };
  _loginManager.OnPolicyConfirm = [this](bool isFirstTime) {
    return OpenPolicyConfirmAsync(isFirstTime);
  };
  _loginManager.OnLeaveGuest = AskToLeaveGuestAsync;
  _loginManager.OnOpenCreateUserDialog = [this](CancelToken token) {
    return OpenCreateUserDialogAsync(token);
  };
  _loginManager.OnCreateAvatar = [this](Profile profile) { return OpenAvatarMakerAsync(profile); };
}

// The order matters: the network comes before the tables, and the avatar migration is handed both
// tables and assets. An exception at any step leaves the task failed, and WaitForStartAsync then
// runs the whole of it again.
Task<> TitleScene::StartAsync() {
  const CancelToken token = LifeToken();
  MainSystem::Instance()->UIManager->Dialoger->DeleteNowOpenTips();
  co_await WaitForNetworkAsync(token);
  co_await MigrationManager().MigrateIfNeededAsync();
  co_await MasterDataManager::Current().InitAsync(token);
  SetTitleInfo();
  co_await assets().InitializeAsync();
  // The asset initialisation takes no token, so leaving the title meanwhile shows up here. Without
  // this check the music would start after OnDisabled had stopped it.
  token.ThrowIfCanceled();
  TitleMusic::Play();
  co_await AvatarDataMigrator::InitializeAsync(MasterDataManager::Current(), assets(), token);
  // As the tables that have just come word it.
  UpdateText();
  // The first start notes the emotes that everybody has, so that they never show as new.
  EmoteDataLoader::LoadLocalData();
  co_await AskForPermissionsAsync();
  NavigationManager::Current().OnTitle();
  AnalyticsSessionManager::Instance()->OnReturnTitle();
}

void TitleScene::OnFirstFrame() {
  // Kept in a member so that a login tapped early waits for this run instead of starting a second
  // one.
  _start = StartAsync();
  // A press of a button tries again, so a lost line is no failure yet.
  StartTask([start = _start]() -> Task<> {
    try {
      co_await start;
    } catch (const AssetError&) {
    }
  }).Forget();
}

Task<> TitleScene::WaitForStartAsync() {
  // A pending start is joined and one that succeeded is reused; a failed or cancelled one is
  // replaced by a new run.
  if (!_start.IsPending() && _start.Status() != TaskStatus::Succeeded) _start = StartAsync();
  try {
    co_await networkClient().ExecuteAsync([this] { return _start; });
  } catch (const AssetError&) {
    ServiceCheck::ShowNetworkError();
    // Turned into Canceled because the user has just been told: LogInAsync would answer an
    // AssetError with a second dialog.
    throw Canceled();
  } catch (const Canceled&) {
    // Tables that this app can't read, for one, have ended it without a word.
    const bool isTold = dialogManager().IsOpenDialog() || sceneTransition().IsChangingScene() ||
                        ApiErrorHandler::IsProcessingMaintenance();
    // Speaks up only if nothing else explains the end: no dialog open, no change of scene, no
    // maintenance, and the title still there.
    if (!isTold && !LifeToken().IsCanceled()) ServiceCheck::ShowLoginFailed();
    throw;
  }
}

Task<> TitleScene::WaitForNetworkAsync(CancelToken token) {
  while (!Platform::Current().Device().Info.IsNetworkReachable) co_await Delay(1, token);
}

// The app works with any answer.
Task<> TitleScene::AskForPermissionsAsync() {
  // The requests are awaited one after the other, so that the two questions don't overlap.
  co_await RuntimePermissionUtil::RequestMicrophonePermissionAsync();
  co_await RuntimePermissionUtil::RequestNotificationPermissionAsync();
  Platform::Current().Device().Attribution->RequestTracking([](bool) {});
}

void TitleScene::SetTitleInfo() {
  _versionText->SetText("Ver." + Platform::Current().Device().Info.AppVersion);
  const std::string& id = SignedIn::User().ID();
  // Before the first login there is no ID, and the line is hidden rather than shown as a bare "ID:
  // ".
  _userIdText->SetActive(!id.empty());
  _userIdText->SetText("ID: " + id);
}

void TitleScene::UpdateText() {
  _loginButton->SetLabel(Texts::NewLoginButtonText());
  _loginHint->SetText(Texts::LoginHintText());
  _loginToContinueButton->SetLabel(Texts::LogInText());
  _guestLoginButton->SetLabel(Texts::GuestLoginButtonText());
  _guestHint->SetText(Texts::GuestHintText());
}

Task<> TitleScene::RunFlowAsync(std::function<Task<>()> flow) {
  // The exchange sets the flag and returns its old value in one step: the first tap gets false and
  // goes on, a second gets true and leaves.
  if (std::exchange(_isBusy, true)) co_return;
  // Runs on every way out, also when the flow throws; otherwise one failed login would leave the
  // buttons dead.
  const AtEnd over([this] { _isBusy = false; });
  co_await flow();
}

Task<> TitleScene::OpenMenuAsync() {
  // A refused check has opened its own dialog, so the title panel stays as it is behind it.
  if (!co_await ServiceCheck::CheckServiceStatusAsync(LifeToken())) co_return;
  ShowTitlePanel(false);
  _menuPopupWindow->Display(true);
}

Task<> TitleScene::LogInAsync(bool isGuestLogin) {
  const CancelToken token = LifeToken();
  if (!co_await ServiceCheck::CheckServiceStatusAsync(token)) co_return;
  try {
    co_await EnterCityAsync(isGuestLogin, token);
  } catch (const Canceled&) {
    // Has to come before the general catch, which would report a declined download or a closed
    // pop-up as a failed login.
    throw;
  } catch (...) {
    // Nobody else would tell the user why nothing happens.
    if (!token.IsCanceled()) ServiceCheck::ShowLoginFailed();
    throw;
  }
}

// Each step relies on the ones before having returned normally; a throw from any of them keeps the
// user on the title or sends them back to it, and the first scene is not entered.
Task<> TitleScene::EnterCityAsync(bool isGuestLogin, CancelToken token) {
  co_await WaitForStartAsync();
  co_await (isGuestLogin ? _loginManager.LoginAsGuestAsync(token)
                         : _loginManager.LoginAsync(token));
  // Reached after a successful login only, so a login that breaks off leaves the draft for the
  // next try.
  CreateAccountPopupWindow::ForgetDraft();
  // True means that the account's language was just consulted, and there is nothing to send back.
  // Otherwise the server learns the app's.
  if (!co_await TitleLanguage::InitializeLanguageSettingsAsync(token)) {
    co_await TitleLanguage::UpdateTitleLanguageAsync(token);
  }
  co_await TitleDownload::CheckDownloadAsync(token);
  co_await TutorialTipsManager::Current().CarryOverLocalDataAsync();
  co_await FirstScene::EnterAsync(token);
}

// Has three ends: true once the server has the date, false when the user wants to start over, and
// Canceled when the title is being left.
Task<bool> TitleScene::ShowAgeConfirmAsync() {
  const auto date = co_await AgeConfirmationDialog::OpenAsync();
  // Whoever is sent away from the title has not answered, and is not asked again.
  if (!date.IsDecide) throw Canceled();
  // The places in the text follow the language's own order.
  const std::string message =
      Localized(Texts::AgeConfirmMessageText({date.Year, date.Month, date.Day}),
                Texts::AgeConfirmMessageText({date.Month, date.Day, date.Year}));
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Title = Texts::AgeConfirmText(),
                                          .Message = message,
                                          .OKButtonText = Texts::ConfirmationText(),
                                          .CancelButtonText = Texts::StartOverText()},
                                         {.DialogType = EDialogType::Leave});
  // Leaving the title also closes the dialog without OK. Without this line that would pass for
  // starting over.
  if (!answer.SelectOK && sceneTransition().IsChangingScene()) throw Canceled();
  if (!answer.SelectOK) co_return false;
  char digits[16];
  // Month and day are padded to two digits: 5 March 2001 becomes "20010305".
  std::snprintf(digits, sizeof digits, "%d%02d%02d", date.Year, date.Month, date.Day);
  // The login asks the server again afterwards.
  co_await NetworkClientAccount::Current().RequestSetBirthDate(digits);
  co_return true;
}

Task<> TitleScene::ShowAgeInvalidAsync() {
  co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK, .Message = Texts::AgeRestrictionNotAvailableText()});
}

Task<bool> TitleScene::OpenPolicyConfirmAsync(bool isFirstTime) {
  // The panel makes way for the policy dialog and returns with either answer, before the login
  // goes on.
  ShowTitlePanel(false);
  const auto answer = co_await PrivacyPolicyConfirmDialog::OpenAsync({.IsFirstTime = isFirstTime});
  ShowTitlePanel(true);
  co_return answer.SelectOK;
}

// Needs nothing of the scene, hence static and handed to the login manager without a lambda. The
// flag chooses the wording, and the red button marks the case where it is false.
Task<bool> TitleScene::AskToLeaveGuestAsync(bool isUnknown) {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = isUnknown ? Texts::GuestUnknownText() : Texts::GuestLeftText(),
       .OKButtonBgType = isUnknown ? OkCancelDialog::OkButtonBgColor::Default
                                   : OkCancelDialog::OkButtonBgColor::Red});
  co_return answer.SelectOK;
}

Task<TitleScene::Profile> TitleScene::OpenCreateUserDialogAsync(CancelToken token) {
  ShowTitlePanel(false);
  _createAccountPopupWindow->Open();
  // Tied to the token, so leaving the title ends the wait. Otherwise the task ends with a
  // confirmed profile, or as cancelled when the pop-up is closed.
  _profile = CompletionSource<Profile>(token);
  return _profile.GetTask();
}

Task<> TitleScene::ConfirmProfileAsync(Profile profile) {
  // An error has shown its dialog; the pop-up stays for another try.
  co_await NetworkClientCharacter::Current().RequestValidateProfile(profile.UserName,
                                                                    profile.BodyText);
  // The source is taken out of the member before the pop-up closes, because the close listener
  // cancels whatever _profile holds. With the two steps swapped, a valid profile would end the
  // login.
  const CompletionSource<Profile> entered = _profile;
  _profile = {};
  _createAccountPopupWindow->Close();
  entered.TrySetResult(profile);
}

Task<> TitleScene::OpenAvatarMakerAsync(Profile profile) {
  // The avatar maker comes during the login, ahead of the download check in EnterCityAsync. That
  // later check returns at once if nothing is missing by then.
  co_await TitleDownload::CheckDownloadAsync(LifeToken());
  const auto show = [this](bool isShown) {
    _backdrop->SetActive(isShown);
    _contentRoot->SetActive(isShown);
  };
  // The title is hidden by the callback and not before the call, so it stays in view until the
  // maker asks for that.
  const bool isSaved =
      co_await CreateAvatarManager::CreateOverTitleAsync(profile, [=] { show(false); });
  // Undoes the hiding whether or not an avatar was saved, as the rest of the login still runs on
  // the title.
  show(true);
  if (isSaved) co_return;
  // Giving up leads back to a title ready for another try: the music starts over, the panel
  // returns, and Canceled ends the login without an error dialog.
  TitleMusic::Play();
  ShowTitlePanel(true);
  throw Canceled();
}

}  // namespace Zorvan
