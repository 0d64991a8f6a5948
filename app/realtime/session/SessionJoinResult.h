/*
 * Pairs how an attempt to join a session ended with the reason for a shutdown; a value nobody
 * filled is Unknown and so does not count as success.
 */
#pragma once

#include "app/core/TaskCompletionStatus.h"
#include "engine/realtime/SessionShutdownReason.h"

namespace Zorvan {

struct SessionJoinResult {
  static SessionJoinResult Succeed() { return {TaskCompletionStatus::Succeed}; }
  bool IsSuccess() const { return Status == TaskCompletionStatus::Succeed; }
  friend bool operator==(const SessionJoinResult&, const SessionJoinResult&) = default;

  TaskCompletionStatus Status = TaskCompletionStatus::Unknown;
  SessionShutdownReason ShutdownReason = SessionShutdownReason::Ok;
};

}  // namespace Zorvan
