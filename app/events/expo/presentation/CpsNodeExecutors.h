#pragma once

#include "app/events/expo/presentation/CpsNodeActionExecutor.h"

// What the actions of a presentation's script do, but for the walk to a seat.
namespace Zorvan {

template <CpsNodeActionType Type>
class CpsNodeExecutorOf : public CpsNodeActionExecutor {
 public:
  CpsNodeActionType TargetType() const override { return Type; }
};

// speaker; text; voice; whether to wait for a tap, which it does by default
class MessageCpsNodeActionExecutor : public CpsNodeExecutorOf<CpsNodeActionType::Message> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

class HideMessageCpsNodeExecutor : public CpsNodeExecutorOf<CpsNodeActionType::HideMessage> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

// The film's key. The script goes on while it plays.
class VideoCpsNodeActionExecutor : public CpsNodeExecutorOf<CpsNodeActionType::Video> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

class WaitForVideoFinishActionExecutor
    : public CpsNodeExecutorOf<CpsNodeActionType::WaitForVideoFinish> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

// The picture's key.
class ImageCpsNodeActionExecutor : public CpsNodeExecutorOf<CpsNodeActionType::Image> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

class HideImageCpsNodeExecutor : public CpsNodeExecutorOf<CpsNodeActionType::HideImage> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

// The ids of the choices. The script of the chosen one is appended.
class SelectionListCpsNodeActionExecutor
    : public CpsNodeExecutorOf<CpsNodeActionType::SelectionList> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

// title; description; the ids of the choices
class SelectionCarouselCpsNodeExecutor
    : public CpsNodeExecutorOf<CpsNodeActionType::SelectionCarousel> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

// The key of a script to append.
class FeedCpsNodeExecutor : public CpsNodeExecutorOf<CpsNodeActionType::Feed> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

// The name of the question's enumeration; the answer.
class RecordAnswerCpsNodeExecutor : public CpsNodeExecutorOf<CpsNodeActionType::RecordAnswer> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

// Tells the city both answers, and appends the script of the future that it names.
class ApplyResultCpsNodeExecutor : public CpsNodeExecutorOf<CpsNodeActionType::ApplyResult> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

NUMBER_ENUM(CpsShowAggregateResultMode, (Both, 0), (Virtual, 1), (Real, 2));

// Whose answers to show.
class ShowAggregateResultCpsNodeExecutor
    : public CpsNodeExecutorOf<CpsNodeActionType::ShowAggregateResult> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

// The target's tag; whether to wait until the camera has turned.
class CameraFocusCpsNodeActionExecutor : public CpsNodeExecutorOf<CpsNodeActionType::CameraFocus> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

// The player gets up, and the camera returns to them.
class FinishCpsNodeExecutor : public CpsNodeExecutorOf<CpsNodeActionType::Finish> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

class ShowUICpsNodeExecutor : public CpsNodeExecutorOf<CpsNodeActionType::ShowUI> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

class HideUICpsNodeExecutor : public CpsNodeExecutorOf<CpsNodeActionType::HideUI> {
 public:
  Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) override;
};

}  // namespace Zorvan
