#include "app/api/client/ApiErrorHandler.h"

#include <algorithm>
#include <cstdio>

#include "app/api/client/ApiExceptions.h"
#include "app/api/client/ApiManager.h"
#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"
#include "app/api/client/IErrorDialogs.h"
#include "app/api/client/RequestContext.h"
#include "app/api/facade/ZorvanService.h"
#include "app/text/LocalizedTextList.h"
#include "engine/core/AppStatic.h"
#include "engine/core/AtEnd.h"
#include "engine/record/Enum.h"

namespace Zorvan {

namespace {

// While a dialog is open that leads to the title, all further errors are part of the same trouble.
const AppStatic<bool> BlockDisplayError;
const AppStatic<bool> IsMaintenanceInProgress;
// The city may have ended the session already, while its answer is still on the way.
const AppStatic<bool> IsLeavingAccount;

bool EndsSession(const RequestContext& context) {
  return context.OperationId == "UserLogoutPost" || context.OperationId == "UserDeletePost";
}

// Nothing has gone wrong: the user has left the account that this was asked for.
bool IsRefusedAfterLeaving(const RequestContext& context, const WebRequestException& failure) {
  if (failure.Response.Status != 401 || EndsSession(context)) return false;
  const std::string session = "Bearer " + ApiManager::Settings().AccessToken;
  return *IsLeavingAccount || std::ranges::any_of(context.Headers, [&](const auto& header) {
           return header.first == "Authorization" && header.second != session;
         });
}

void ShowWebRequestFailure(const RequestContext& context, const WebRequestException& failure) {
  const std::int64_t status = failure.Response.Status;
  std::string message = ClientHost::Current().State->ErrorText(static_cast<std::int32_t>(status));
  message = message.empty() ? Texts::NetworkConnectionFailedReturnToTitleScreenText()
                            : message + "\n" + Texts::ReturnToTitleScreenText();
  if (status != 0) {
    message += "\nErrorCode: " + std::to_string(status);
    ClientHost::Current().State->ReportApiError(
        context.OperationId, status,
        std::string(ToString(failure.Response.Result)) + ":" + failure.what());
  }
  ApiErrorHandler::ProcessFailureAsync(message, true).Forget();
}

std::string ErrorCodeLine(const EnumInfo& codes, std::int32_t code) {
  char line[64];
  // The sign comes on top of the four digits.
  std::snprintf(line, sizeof line, "ErrorCode: %08X:%0*d", codes.Id, code < 0 ? 5 : 4, code);
  return line;
}

// What network and server may always do; all else is a fault that somebody must learn of.
bool IsTroubleOfTheWay(const std::exception& failure) {
  return dynamic_cast<const WebRequestException*>(&failure) ||
         dynamic_cast<const UpdateMasterAvailableException*>(&failure) ||
         dynamic_cast<const NewAssetAvailableException*>(&failure) ||
         dynamic_cast<const MaintenanceInProgressException*>(&failure);
}

}  // namespace

Task<> ApiErrorHandler::ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                                  CancelToken token) {
  bool& isLeaving = *IsLeavingAccount;
  const bool endsSession = EndsSession(*context);
  if (endsSession) isLeaving = true;
  const AtEnd answered([&isLeaving, endsSession] {
    if (endsSession) isLeaving = false;
  });
  try {
    co_await next(context, token);
    co_return;
  } catch (const std::exception& failure) {
    if (!IsTroubleOfTheWay(failure)) App::Current().ReportFailure(std::current_exception());
    // The city has answered, and may have sold something: its caller goes on until the user leaves.
    if (dynamic_cast<const UpdateMasterAvailableException*>(&failure)) {
      ProcessFailureAsync(Texts::InGameDataHasBeenUpdatedReturnToTitleScreenText(), true).Forget();
      co_return;
    }
    if (dynamic_cast<const NewAssetAvailableException*>(&failure)) {
      ProcessFailureAsync(Texts::ThereIsNewDataReturnToTitleScreenText(), true).Forget();
      co_return;
    }
    if (context->SuppressErrorHandle) throw Canceled();
    if (const auto* request = dynamic_cast<const WebRequestException*>(&failure)) {
      if (!context->MayBeRefused && !IsRefusedAfterLeaving(*context, *request))
        ShowWebRequestFailure(*context, *request);
    } else if (dynamic_cast<const MaintenanceInProgressException*>(&failure)) {
      // The login has an answer of its own to maintenance.
      if (context->OperationId == "UserLoginPost") throw;
      ProcessMaintenanceAsync().Forget();
    }
  }
  throw Canceled();
}

void ApiErrorHandler::ProcessFailure(const EnumInfo& codes, std::int32_t code, bool returnToTitle,
                                     std::string message) {
  if (message.empty()) message = ClientHost::Current().State->ErrorText(code);
  if (message.empty()) message = Texts::NetworkConnectionFailedText();
  message += '\n';
  if (returnToTitle) message += Texts::ReturnToTitleScreenText() + "\n";
  ProcessFailureAsync(message + ErrorCodeLine(codes, code), returnToTitle).Forget();
}

Task<> ApiErrorHandler::ProcessFailureAsync(std::string message, bool returnToTitle) {
  if (*BlockDisplayError) co_return;
  bool& isBlocked = *BlockDisplayError;
  isBlocked = returnToTitle;
  const AtEnd shown([&isBlocked, returnToTitle] {
    if (returnToTitle) isBlocked = false;
  });

  IErrorDialogs& dialogs = *ClientHost::Current().Dialogs;
  co_await dialogs.AskAsync(
      {.Title = Texts::ErrorText(),
       .Message = message,
       .OkText = returnToTitle ? Texts::ErrorReturnTitleText() : Texts::CloseText()},
      {});
  // However it was closed: nobody goes on with what is out of date.
  if (!returnToTitle) co_return;
  ApiManager::SetAccessToken("");
  dialogs.CloseAll();
  dialogs.GoToTitle();
}

Task<> ApiErrorHandler::ProcessMaintenanceAsync() {
  if (*IsMaintenanceInProgress ||
      ZorvanService::RunningStatus() == ZorvanServiceRunningStatus::Error) {
    co_return;
  }
  bool& isInProgress = *IsMaintenanceInProgress;
  isInProgress = true;
  const AtEnd done([&isInProgress] { isInProgress = false; });
  if (ClientHost::Current().Dialogs->IsAtTitle()) {
    co_await ZorvanService::MaintenanceDialogOpenAsync();
  } else {
    ProcessFailureAsync(Texts::UnderMaintenanceReturnToTheTitleScreenText(), true).Forget();
  }
}

bool ApiErrorHandler::IsProcessingMaintenance() { return *IsMaintenanceInProgress; }

}  // namespace Zorvan
