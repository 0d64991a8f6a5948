#include "app/ui/widgets/RestrictedAccessHelper.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/text/LocalizeUtil.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan {

namespace {

Task<> OfferTitleAsync() {
  const std::string message = LocalizeUtil::GetTextByMasterData(
      "GUEST_LOGIN_NOT_AVAILABLE_TEXT",
      "ゲストログインでは利用できません。\n利用にはアカウントが必要となります。\n"
      "アカウントはタイトル>新規ログインから作成できます。");
  const auto answer = co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel, .Message = message,
                                                          .OKButtonText = Texts::GoToTitleText(),
                                                          .CancelButtonText = Texts::CloseText()},
                                                         {.IsPriority = true});
  if (!answer.SelectOK) co_return;
  MainSystem::Instance()->SceneTransition->GoTo(SceneTransitionManager::TITLE_SCENE);
}

}  // namespace

void RestrictedAccessHelper::ShowGuestRestrictedDialog() { OfferTitleAsync().Forget(); }

}  // namespace Zorvan
