#include "app/ui/settings/AccountFlows.h"

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/core/MainSystem.h"
#include "app/core/PrefsX.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/device/InAppBrowser.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/settings/quality/QualityManager.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/ui/widgets/RestrictedAccessHelper.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/core/AppStatic.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

namespace {

constexpr const char* LogoutTarget = "?targeturl=kelmor://auth/logout";

const AppStatic<Subject<>> Forgotten;

void GoToTitle() {
  MainSystem::Instance()->Dialog->CloseDialogAll();
  MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE);
}

// The app goes on running, and would hand them to the next user.
void ForgetAccountSettings() {
  UserSettings& settings = UserSettings::Current();
  settings.IsStealthState.Set(false);
  settings.IsLiveStreamingState.Set(false);
  settings.IsMyRoomPublishing.Set(false);
  settings.IsPassCreateAvatarTutorial.Set(false);
  settings.BadgeIds.Set("");
  settings.DisableNotifications();
  Forgotten->Publish();
}

}  // namespace

Stream<Unit>& AccountFlows::ForgottenObservable() { return *Forgotten; }

// Once the server has been asked, the flows go on to their end: the session is gone either way.
Task<> AccountFlows::LogoutAsync(CancelToken token) {
  // Only this device knows how to sign in to a guest's account.
  const bool isForGood = !SignedIn::User().IsIDaaSRegistered();
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Texts::SettingLogoutTitleText(),
       .Message = isForGood ? Texts::GuestLogoutText() : Texts::SettingLogoutMsgText(),
       .OKButtonBgType = isForGood ? OkCancelDialog::OkButtonBgColor::Red
                                   : OkCancelDialog::OkButtonBgColor::Default},
      token);
  if (!answer.SelectOK) co_return;

  const UserLogoutResponse logout = co_await NetworkClientAccount::Current().RequestLogout();
  if (logout.IsIdaasUser) {
    co_await InAppBrowser::ShowAndWaitForDeeplinkAsync(logout.RedirectUrl.Str() + LogoutTarget);
  }
  DeleteLocalUserData();
  GoToTitle();
}

Task<> AccountFlows::DeleteAccountAsync(CancelToken token) {
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Title = Texts::AccountDeleteText(),
                                          .Message = Texts::AccountDeleteMsgText(),
                                          .OKButtonBgType = OkCancelDialog::OkButtonBgColor::Red},
                                         {.DialogType = EDialogType::Leave}, token);
  if (!answer.SelectOK) co_return;

  co_await NetworkClientAccount::Current().RequestDelete();
  // An app that is closed with the notice open would try to sign in to that account for ever.
  SignedIn::User().SaveGuestAuthData("", "");
  co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK,
                                      .Title = Texts::AccountDeleteText(),
                                      .Message = Texts::AccountDeleteSuccessText()},
                                     {.DialogType = EDialogType::Leave});
  DeleteLocalUserData();
  GoToTitle();
}

Task<> AccountFlows::ReturnToTitleAsync(CancelToken token) {
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Title = Texts::ConfirmationTitleText(),
                                          .Message = Texts::MoveToTitleText(),
                                          .OKButtonText = Texts::MoveToTitleDoText(),
                                          .CancelButtonText = Texts::CancelText()},
                                         {.DialogType = EDialogType::Leave}, token);
  if (!answer.SelectOK) co_return;
  SignedIn::User().SetPromotionDialogShown(false);
  GoToTitle();
}

Task<> AccountFlows::LinkAccountAsync(CancelToken token) {
  if (!SignedIn::User().IsIDaaSRegistered()) {
    RestrictedAccessHelper::ShowGuestRestrictedDialog();
    co_return;
  }
  const String page = co_await NetworkClientAccount::Current().RequestUserIdaasSocialEdit(token);
  co_await InAppBrowser::ShowAsync(page.Str());
  co_await SharedScreen<AccountLinkRewardParam>::OpenAsync();
}

void AccountFlows::DeleteLocalUserData() {
  TutorialTipsManager::Current().DeleteLocalData();
  SignedIn::User().Clear();
  ForgetAccountSettings();
  PrefsX::DeleteAllAndSave();
  Platform::Current().Data().DeleteAll();
  QualityManager::Current().ApplyAll();
}

}  // namespace Zorvan
