/*
 * Chooses what the user is told after a failed join, and whether to tell it at all. HandleAsync
 * deals with a full session and passes the rest to HandleLobbyAsync, which matches pairs of status
 * and reason. Two states can silence a dialog: TriesAgain, set by the reconnect loop before each
 * try, and a held ComingBack. The returned task ends when the dialog has been closed, or at once
 * if none is shown.
 */
#include "app/realtime/session/LiveSessionErrorHandler.h"

#include "app/api/facade/NetworkClientSystem.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/session/ComingBack.h"
#include "app/realtime/session/ILiveService.h"
#include "app/realtime/session/SessionParam.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

using Reason = SessionShutdownReason;
using Status = TaskCompletionStatus;

// Shared by the whole app and false by default, so an ordinary join shows its errors at once.
const AppStatic<bool> TriesAgain;

// The texts are taken by value because the coroutine can outlive its caller's arguments.
Task<> ShowAsync(std::string message, std::string okText = {}) {
  co_await OkCancelDialog::OpenAsync({.Message = message, .OKButtonText = okText},
                                     {.IsPriority = true});
}

// What the next try may mend.
Task<> ShowAfterLastTryAsync(std::string message, std::string okText = {}) {
  // During a reconnect with six attempts the first five stay silent and only the sixth opens the
  // dialog.
  if (!*TriesAgain) co_await ShowAsync(std::move(message), std::move(okText));
}

// Whoever comes back reads it on being led away.
Task<> ShowBarredAsync(std::string message) {
  if (!ComingBack::IsAny()) co_await ShowAsync(std::move(message));
}

std::string FullMessage(LiveServiceKind kind) {
  switch (kind) {
    case LiveServiceKind::Karaoke:
      return Texts::CrowdedEntryErrorText();
    case LiveServiceKind::UserRoom:
      return Texts::MyRoomNumberLimitEntryErrorText() + "\n<cspace=-0.01em>" +
             Texts::PleaseReEnterTheRoomAfterSomeTimeText() + "</cspace>";
    // Leaves the switch for the text below, which also serves any value without a case.
    case LiveServiceKind::Venue:
      break;
  }
  return Texts::CongestionInVenueEntranceErrorText();
}

}  // namespace

void LiveSessionErrorHandler::SetTriesAgain(bool triesAgain) { *TriesAgain = triesAgain; }

Task<> LiveSessionErrorHandler::HandleAsync(const SessionParam& param, SessionJoinResult result) {
  // Handled here because the text depends on the service in the param. HandleLobbyAsync does not
  // know the reason and would call it unexpected.
  if (result == SessionJoinResult{Status::Fault, Reason::GameIsFull}) {
    return HandleGameIsFullAsync(param);
  }
  return HandleLobbyAsync(param.LobbyName, param.AuthParam, result);
}

Task<> LiveSessionErrorHandler::HandleLobbyAsync(const std::string& lobbyName,
                                                 const AuthParam& authParam,
                                                 SessionJoinResult result) {
  // Status and reason have to match together: a ConnectionTimeout reported as Fault, say, falls
  // through to the unexpected error at the end.
  if (result == SessionJoinResult{Status::Fault, Reason::CustomAuthenticationFailed}) {
    return HandleAuthFailedAsync(lobbyName);
  }
  // A moderator has sent the user away from there.
  if (result == SessionJoinResult{Status::Fault, Reason::DisconnectedByPluginLogic}) {
    return ShowBarredAsync(Texts::AreaReentryNotPermitted());
  }
  // Let in, and out again at once: the account has come in from another phone as well.
  if (result == SessionJoinResult{Status::Fault, Reason::AlreadyRunning} ||
      result == SessionJoinResult{Status::Fault, Reason::GameClosed}) {
    return ShowBarredAsync(Texts::SentAwayText());
  }
  if (result == SessionJoinResult{Status::Fault, Reason::IncompatibleConfiguration}) {
    return ShowAfterLastTryAsync(Texts::OutdatedAppText());
  }
  if (result == SessionJoinResult{Status::Fault, Reason::OutdatedServer}) {
    return ShowAfterLastTryAsync(Texts::OutdatedCityText());
  }
  if (result == SessionJoinResult{Status::Timeout, Reason::ConnectionTimeout}) {
    return HandleTimeoutErrorAsync(authParam);
  }
  // Sent on every try that gets here, even when the dialog below is held back.
  AnalyticsEventSender::SendUnexpectedRealtimeError(NameOf(result.ShutdownReason));
  return ShowAfterLastTryAsync(Texts::AnUnexpectedErrorHasOccurredText());
}

// There is no param to ask for a kind, so the text for a venue is used.
Task<> LiveSessionErrorHandler::HandleNoBodyAsync() {
  return ShowAfterLastTryAsync(FullMessage(LiveServiceKind::Venue), Texts::CloseText());
}

Task<> LiveSessionErrorHandler::HandleGameIsFullAsync(const SessionParam& param) {
  // A session without a service counts as a venue.
  const LiveServiceKind kind =
      param.LiveService ? param.LiveService->Kind() : LiveServiceKind::Venue;
  // Whoever comes back to another full place is led out of it at once, and needs to know why.
  return kind == LiveServiceKind::UserRoom
             ? ShowAfterLastTryAsync(FullMessage(kind), Texts::CloseText())
             : ShowAsync(FullMessage(kind), Texts::CloseText());
}

// The forum lobby gets the text for a refused return, other lobbies the general one. Neither is
// shown while the user is coming back.
Task<> LiveSessionErrorHandler::HandleAuthFailedAsync(const std::string& lobbyName) {
  return ShowBarredAsync(lobbyName == ForumLobbyName ? Texts::AreaReentryNotPermitted()
                                                     : Texts::AuthenticationFailedText());
}

Task<> LiveSessionErrorHandler::HandleTimeoutErrorAsync(const AuthParam& authParam) {
  // Reported before the dialog is decided on and not waited for, so silent tries are reported too
  // and a slow report holds up nothing.
  NetworkClientSystem::Current().ReportRealtimeSessionIdAsync(authParam.SessionName).Forget();
  return ShowAfterLastTryAsync(Texts::CommunicationIsUnstableErrorText());
}

}  // namespace Zorvan
