/*
 * Carries out moderation commands on the device that receives them: it sends the user home, takes
 * or gives back the microphone's button, shows notices and answers pings. The executors are
 * registered once with CommandProcessor, which calls them with the fields behind the target and a
 * scene that may be null. Silence lives in the chat session's IsSilenced, which the mute command
 * sets; KeepSilenced applies it again to a new scene, and EndSilence gives the button back.
 */
#include "app/realtime/chat/commands/ModeratorExecutors.h"

#include <charconv>

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/SceneNames.h"
#include "app/user/SignedIn.h"
#include "engine/core/App.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/text/Plain.h"

namespace Zorvan {

namespace {

using Words = std::vector<std::string>;

// The longest wait for an answer before the user is taken home.
constexpr double KickSeconds = 5;

// The whole field must be a number: "0" gives 0, while "", "+1", "1x" and a missing field give
// none.
std::optional<std::int32_t> NumberAt(const Words& args, std::size_t index) {
  if (index >= args.size()) return std::nullopt;
  const std::string& text = args[index];
  std::int32_t number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

void Tell(std::string title, std::string message, CancelToken token = {}) {
  OkCancelDialog::OpenAsync({.Title = std::move(title),
                             .Message = std::move(message),
                             .OKButtonText = Texts::CloseText()},
                            token)
      .Forget();
}

// Whoever is told to go goes, whatever journey they are on.
void SendHome(GoToOptions::Notice onCompleted = {}) {
  MainSystem::Instance()->SceneTransition->GoTo(std::string(SceneNames::MyRoom), nullptr,
                                                {.IsForced = true, .OnCompleted = onCompleted});
}

class KickExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::Kick; }
  void Execute(const Words&, const std::string&, SceneMainBase* scene) override {
    // Whoever is told once more before they have gone reads it once, and goes once.
    static const AppStatic<Task<>> Leaving;
    if (scene && !Leaving->IsPending()) *Leaving = LeaveAsync(scene->LifeToken());
  }

  // Goes home once the dialog is answered or KickSeconds have passed, whichever comes first. An
  // answer after two seconds cancels the Delay, whose Canceled is caught here so that the way home
  // is still taken.
  static Task<> LeaveAsync(CancelToken sceneLife) {
    CancelSource answered;
    OkCancelDialog::OpenAsync({.Message = Texts::ProblemBehaviorConfirmedExitProcessingText()},
                              sceneLife)
        .OnEnd([answered, sceneLife]() mutable {
          // The dialog also ends with its scene. That is no answer, so the wait then runs its full
          // time.
          if (!sceneLife.IsCanceled()) answered.Cancel();
        });
    try {
      co_await Delay(KickSeconds, answered.Token());
    } catch (const Canceled&) {
    }
    if (!App::Current().IsQuitting()) SendHome();
  }
};

// Inherits Execute and with it the one Leaving task, so a KARAOKE_ROOM_KICK that follows a pending
// KICK opens no second dialog.
class KaraokeKickExecutor : public KickExecutor {
  std::string CommandCode() const override { return CommandCodes::KaraokeRoomKick; }
};

class EventAreaKickExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::EventAreaKick; }
  void Execute(const Words&, const std::string&, SceneMainBase*) override {
    // The message waits for the arrival and takes no scene's token, since the scene that got the
    // command is left behind by then.
    SendHome([](const std::string&, const SceneParamPtr&) {
      Tell(Texts::ForceLeaveArea(), Texts::ForceLeaveAreaMessage());
    });
  }
};

// Leaves a scene alone whose own setting has no microphone, so a command can't add a button that
// the scene never had. The flag is taken out of the current controls first and put back only if it
// is to be shown; the other controls stay as they are.
void ShowMicrophone(SceneMainBase* scene, bool isShown) {
  const auto setting = scene->GetGlobalUISetting();
  if (!setting || !Contain(setting->Control, ControlType::Microphone)) return;
  LiveSessionManager::Instance()->Voice().SetMute(true);
  GlobalUIManager& ui = GlobalUIManager::Current();
  const ControlType others = Remove(ui.CurrentControlType(), ControlType::Microphone);
  ui.SetShareControlType(scene, isShown ? others | ControlType::Microphone : others);
}

// 0 gives the microphone's button back; the microphone stays off either way. Whoever is silenced is
// told, or they would talk on and wonder.
class MuteExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::Mute; }
  void Execute(const Words& args, const std::string&, SceneMainBase* scene) override {
    if (!scene) return;
    // Only a readable 0 ends the silence. "MUTE:0:0" ends it, while "MUTE:0:1" and a bare "MUTE:0"
    // silence the user, because a missing number doesn't equal 0.
    const bool isOver = NumberAt(args, 0) == 0;
    // Set before the microphone is looked at, so MaySpeakHere and KeepSilenced know of the silence
    // even where the scene has no such button.
    LiveSessionManager::Instance()->Chat().IsSilenced.Set(!isOver);
    if (!isOver) OkCancelDialog::ShowMutedDialog();
    ShowMicrophone(scene, isOver);
  }
};

class NoticeExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::Notice; }
  void Execute(const Words& args, const std::string&, SceneMainBase* scene) override {
    if (!scene || args.empty() || args[0].empty()) return;
    Tell(Texts::InformationText(), Plain(args[0]), scene->LifeToken());
  }
};

class PingExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::Ping; }
  void Execute(const Words&, const std::string& senderId, SceneMainBase*) override {
    // The asker becomes the target of the answer, and PongUserSender adds the character's id.
    SendCommandProcessor::Send(CommandCodes::Pong, senderId);
  }
};

class PongExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::Pong; }
  void Execute(const Words& args, const std::string& senderId, SceneMainBase*) override {
    // A PING to everybody that also reaches its sender makes this app answer itself; that PONG is
    // not published.
    const bool isOwn = senderId == SignedIn::User().ID();
    if (isOwn || args.empty() || args[0].empty()) return;
    CommandProcessor::PongReceivedSubject().Publish({senderId, args[0]});
  }
};

// The code is taken, and has no effect.
class CanpeExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::Canpe; }
  void Execute(const Words&, const std::string&, SceneMainBase*) override {}
};

template <class... T>
void AddAll() {
  (CommandProcessor::Add(std::make_unique<T>()), ...);
}

}  // namespace

void AddModeratorExecutors() {
  AddAll<KickExecutor, KaraokeKickExecutor, EventAreaKickExecutor, MuteExecutor, NoticeExecutor,
         PingExecutor, PongExecutor, CanpeExecutor>();
}

// Does nothing for a user who isn't silenced, so it can follow any change of scene.
void KeepSilenced() {
  const Ref<SceneMainBase> scene = App::Current().Scenes().FindFirst<SceneMainBase>();
  if (scene && LiveSessionManager::Instance()->Chat().IsSilenced.Value())
    ShowMicrophone(scene, false);
}

// Gives back only the button: the microphone itself is muted by ShowMicrophone, and IsSilenced is
// not changed here.
void EndSilence() {
  const Ref<SceneMainBase> scene = App::Current().Scenes().FindFirst<SceneMainBase>();
  if (scene && !MainSystem::Instance()->SceneTransition->IsChangingScene())
    ShowMicrophone(scene, true);
}

}  // namespace Zorvan
