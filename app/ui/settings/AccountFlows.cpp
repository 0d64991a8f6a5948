/*
 * Logs out, deletes an account, returns to the title and links an account. Logout and deletion
 * take the same path: the user confirms, AsksWhenLeft agrees, the server is asked, the local data
 * goes and the title scene loads. The order matters, because a request that throws ends the flow
 * before anything on the device is deleted. The return to the title deletes no data, and linking
 * is a trip to a web page followed by the reward screen.
 */
#include "app/ui/settings/AccountFlows.h"

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/device/InAppBrowser.h"
#include "app/core/scene/AsksWhenLeft.h"
#include "app/masterdata/MasterDataPrefs.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/ui/widgets/RestrictedAccessHelper.h"
#include "app/user/SignedIn.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Holds.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

namespace {

// Put behind the address from the server. It begins with a question mark, so that address must
// have no query yet.
constexpr const char* LogoutTarget = "?targeturl=kelmor://auth/logout";

// Held while a deletion runs; IsDeletingAccount asks it from outside the flow.
const AppStatic<Holds> AccountDeletion;

void GoToTitle(GoToOptions options) {
  MainSystem::Instance()->Dialog->CloseDialogAll();
  MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE, nullptr,
                                                std::move(options));
}

// What the user reads stays: they may come back, and have to find the way.
void ForgetPreferences() {
  // Asked before DeleteAll, which would remove the answer. Where no language was stored, none is
  // written back.
  const bool hasLanguage = Prefs::UserLanguageSetting.Exists();
  PrefsX::DeleteAll();
  if (hasLanguage) {
    Prefs::UserLanguageSetting.Set(static_cast<std::int32_t>(UserLanguage().Value()));
  }
  PrefsX::Save();
}

}  // namespace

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
  // The second question comes only after a yes to the first; a no to either ends the flow with
  // nothing changed.
  if (!answer.SelectOK || !co_await AsksWhenLeft::AskAsync(token)) co_return;

  // The token isn't passed on from here, so a caller that goes away can't stop the flow halfway.
  const UserLogoutResponse logout = co_await NetworkClientAccount::Current().RequestLogout();
  // At once: the app may be closed while the page shows.
  DeleteLocalUserData();
  // The flow rests here until a deep link leads back to the app, and only then goes to the title.
  if (logout.IsIdaasUser) {
    co_await InAppBrowser::ShowAndWaitForDeeplinkAsync(logout.RedirectUrl.Str() + LogoutTarget);
  }
  GoToTitle({.IsForced = true});
}

Task<> AccountFlows::DeleteAccountAsync(CancelToken token) {
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Title = Texts::AccountDeleteText(),
                                          .Message = Texts::AccountDeleteMsgText(),
                                          .OKButtonBgType = OkCancelDialog::OkButtonBgColor::Red},
                                         {.DialogType = EDialogType::Leave}, token);
  if (!answer.SelectOK || !co_await AsksWhenLeft::AskAsync(token)) co_return;

  // A local of the coroutine: the hold lasts over the request, the wiping and the last dialog, and
  // an exception ends it too.
  const std::shared_ptr<void> deletion = AccountDeletion->Take();
  co_await NetworkClientAccount::Current().RequestDelete();
  DeleteLocalUserData();
  co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK,
                                      .Title = Texts::AccountDeleteText(),
                                      .Message = Texts::AccountDeleteSuccessText()},
                                     {.DialogType = EDialogType::Leave});
  GoToTitle({.IsForced = true});
}

bool AccountFlows::IsDeletingAccount() {
  return AccountDeletion->IsAny();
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
  // Not forced, unlike after a logout or a deletion: the user is still signed in.
  GoToTitle({});
}

Task<> AccountFlows::LinkAccountAsync(CancelToken token) {
  // A guest gets a dialog instead, and the server isn't asked.
  if (!SignedIn::User().IsIDaaSRegistered()) {
    RestrictedAccessHelper::ShowGuestRestrictedDialog();
    co_return;
  }
  const String page = co_await NetworkClientAccount::Current().RequestUserIdaasSocialEdit(token);
  co_await InAppBrowser::ShowAsync(page.Str());
  // What the user did on the page isn't known here, so the reward screen is opened regardless;
  // where nobody provides one, this ends at once.
  co_await SharedScreen<AccountLinkRewardParam>::OpenAsync();
}

// Asks nothing and tells the server nothing; logout and deletion call it after the server has
// answered.
void AccountFlows::DeleteLocalUserData() {
  TutorialTipsManager::Current().DeleteLocalData();
  SignedIn::User().Clear();
  ForgetPreferences();
  Platform::Current().Data().DeleteAll();
}

}  // namespace Zorvan
