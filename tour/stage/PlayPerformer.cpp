/*
 * Plays a performer with nobody at the controls: it reads whom to play from the environment, signs
 * in as that guest, travels to a room or a booth and entertains there until asked to leave.
 * SignIn, GoOnStage and Perform must run in this order, as each relies on the state the one before
 * has reached. Waiting is done by stepping the app's frames, so the journey, the dialogs and the
 * song go on meanwhile. The signal handler does no more than set a flag, which Perform looks at
 * between two acts.
 */
#include "tour/stage/PlayPerformer.h"

#include <sys/prctl.h>

#include <chrono>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <random>
#include <sstream>
#include <thread>

#include "app/ZorvanApp.h"
#include "app/api/facade/NetworkClientEvent.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/realtime/panels/ChatLines.h"
#include "app/startup/login/LoginManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "app/world/building/BuildingAreaTransitionUtil.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/performers/PlayerTask.h"
#include "city/store/Performers.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/core/SceneManager.h"
#include "engine/drive/AppDriver.h"
#include "engine/time/DateTime.h"
#include "tour/stage/Repertoire.h"
#include "tour/stage/ThankForGift.h"

namespace Zorvan {

namespace {

// Where rooms of the studio want their performer, facing the audience.
constexpr const char* Spot = "performer_1";
constexpr float StepsFromTheDoor = 2.2f;
// The highest id that PlayAnEmote looks for, itself included. Emotes numbered above it are not
// found.
constexpr int LastEmote = 60;
// A phrase is short.
constexpr const char* Goodbye = "また明日！ Bye!";
constexpr const char* Farewell =
    "今日はここまで。来てくれてありがとう！ That’s all for today. Thank you for coming!";
// For the audience to answer.
constexpr double SecondsOfFarewell = 15;

// A signal handler may do very little, but writing a volatile sig_atomic_t is allowed. Nothing
// sets it back, so a request that comes during sign-in or the journey is kept until Perform reads
// it.
volatile std::sig_atomic_t isToTakeLeave = 0;

// Booth decides where she goes: 0 means the room given by BuildingId and RoomNumber, anything else
// a booth, for which those two are not used.
struct PlayerTask {
  std::string Key;
  std::string Password;
  std::string Address;
  std::int32_t BuildingId = 0;
  std::int32_t RoomNumber = 0;
  std::int32_t Booth = 0;
  std::string Voice;
  std::string Songs;

  // Fields are parted by white space, so none may contain any. The first six are required, even
  // the room numbers when a booth is given; Voice and Songs stay empty if they are missing. A
  // variable that is not set reads as empty text and ends in the same exception.
  static PlayerTask Read() {
    PlayerTask task;
    const char* text = std::getenv(PlayerTaskVariable);
    std::istringstream words(text ? text : "");
    if (!(words >> task.Key >> task.Password >> task.Address >> task.BuildingId >> task.RoomNumber >>
          task.Booth))
      throw std::runtime_error("Only the city starts the apps of its performers");
    words >> task.Voice >> task.Songs;
    // The variable carries the password, and processes started later would inherit it. A second
    // Read in this process finds nothing and throws.
    unsetenv(PlayerTaskVariable);
    return task;
  }
  BuildingArea Room() const { return RoomOf(BuildingId, RoomNumber); }
};

class Player : public AppDriver {
 public:
  Player(const PlayerTask& task, std::string folder)
      : AppDriver({.Folder = std::move(folder), .EveryHostAt = task.Address}),
        _task(task),
        _repertoire(task.Voice, task.Songs) {}

  // The order matters: the clock is right before the app starts, and the key and password are
  // saved before the login that is to use them. The policy question is answered by a callback, as
  // nobody is there to press a button.
  void SignIn(const ZorvanServiceSettings& city) {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    GetApp().Time().SetWallClock(
        DateTime::FromUnixMilliseconds(
            std::chrono::duration_cast<std::chrono::milliseconds>(now).count())
            .ToLocal());
    ZorvanApp::Start(city);
    const Ref<MainSystem> main = MainSystem::Instance();
    Until([&] { return main->RemoteAssets->IsUpToDate(); }, "the list of downloads");
    WaitUntilReady("guestLoginButton");
    SignedIn::User().SaveGuestAuthData(_task.Key, _task.Password);
    LoginManager login;
    login.OnPolicyConfirm = [](bool) -> Task<bool> { co_return true; };
    Await([&] { return login.LoginAsGuestAsync({}); });
    Await([&] { return TutorialTipsManager::Current().SetTutorialFlag(INT32_MAX); });
    // For music, not for speech.
    UserSettings::Current().LiveAudioInputMode.Set(LiverAudioInputMode::External);
  }

  void GoOnStage() {
    // All three must hold: the place is known, the character exists, and no change of scene is
    // under way. TakeHerPlace uses the character without asking again.
    const auto hasArrived = [this] {
      const MainSystem& main = *MainSystem::Instance();
      const bool isThere =
          _task.Booth ? PlayerDataManager::Current().CurrentAreaId() != 0
                      : static_cast<bool>(PlayerDataManager::Current().CurrentBuildingArea());
      return isThere && PlayerDataManager::Current().PlayerCharacter &&
             !main.SceneTransition->IsChangingScene();
    };
    SetOut();
    Until(
        [&] {
          // Asked at each check, because a dialog may stop the journey until its button is
          // pressed.
          AnswerQuestions();
          return hasArrived();
        },
        "the stage");
    Step(1);
    TakeHerPlace();
    AnswerQuestions();
    // Guests of a booth have come for her alone.
    if (_task.Booth) return;
    Tap("LiveToggle/toggle");
    TakeTheMicrophone();
  }

  void Perform() {
    std::minstd_rand dice(std::random_device{}());
    // The first pause is 4 seconds, later ones are drawn between 7 and 15.
    for (double pause = 4;; pause = std::uniform_real_distribution(7., 15.)(dice)) {
      Pass(pause);
      AnswerQuestions();
      // The repertoire is asked to end only once leave is wanted. While it says no, the round goes
      // on as usual, so she may leave some pauses after the signal.
      if (isToTakeLeave && _repertoire.ComeToEnd()) return TakeLeave();
      // Gifts come first: after a dance of thanks there is no emote in this round. Pass is handed
      // over so that waiting in there keeps the frames running too.
      const bool hasDanced = ThankForGift(*this, [this](double seconds) { Pass(seconds); });
      if (!hasDanced && CanPress("EmoteButton/button")) PlayAnEmote(dice());
    }
  }

 private:
  // A frame, for a song without gaps.
  static constexpr double Beat = FrameTime;

  // In real time.
  void Pass(double seconds) {
    for (double passed = 0; passed < seconds; passed += Beat) {
      // Taken before the step, so the work of the frame counts towards the beat: if a beat were 20
      // ms and the step took 5, it would sleep 15. After a step longer than a beat it does not
      // sleep, and the delay is not made up later.
      const auto next = std::chrono::steady_clock::now() + std::chrono::duration<double>(Beat);
      Step(Beat);
      std::this_thread::sleep_until(next);
    }
  }
  void TakeHerPlace() {
    const Ref<CharacterBase> self = PlayerDataManager::Current().PlayerCharacter;
    const SceneObject& body = *self->Owner();
    // A room without a place for her has her look at those who come in.
    Vector3 place = body.Position() + body.Forward() * StepsFromTheDoor;
    Quaternion rotation = body.Rotation() * Quaternion::FromEuler({0, 180, 0});
    // A spot that is found replaces both the place and the rotation. The search does not stop
    // there, so if several roots have one, the last counts.
    for (const Scene* scene : GetApp().Scenes().Loaded()) {
      for (SceneObject* root : scene->Roots()) {
        const SceneObject* spot = root->FindDescendant(Spot);
        if (!spot) continue;
        place = spot->Position();
        rotation = spot->Rotation();
      }
    }
    self->AvatarController()->SetPosAndRot(place, rotation);
  }
  void TakeLeave() {
    const Ref<CharacterBase> self = PlayerDataManager::Current().PlayerCharacter;
    // The character may be gone by now, for instance during a change of scene; the farewell in the
    // chat is sent all the same.
    if (self) self->TextEmoteExecute(Goodbye);
    ChatLines::Send(Farewell);
    Pass(SecondsOfFarewell);
  }
  void SetOut() {
    // Not awaited, because Await answers no questions and would wait forever behind a dialog.
    // GoOnStage watches for the arrival and presses the button meanwhile.
    if (!_task.Booth) return BuildingAreaTransitionUtil::ToBuildingAreaAsync(_task.Room()).Forget();
    Await([] { return NetworkClientEvent::Current().RequestMeegreeDetails(); });
    // The details are requested first, so that they are there when the way is built. No way means
    // an exception, which ends the visit before it begins.
    const auto way = WarpParamsBuilder::TryBuildWarpParam(_task.Booth);
    if (!way) throw std::runtime_error("It is not the time for guests");
    way->Go();
  }

  template <class F>
  void Await(F start) {
    // This thread also runs the frames, so it must step the app until the task is done; blocking
    // on the task would keep it from ever finishing.
    const auto task = start();
    Until([&] { return !task.IsPending(); }, "a task");
    task.Result();
  }
  void TakeTheMicrophone() {
    Tap("LiveMicrophone/button");
    Step(1);
    AnswerQuestions();
    // The signal holds this Player and draws on its repertoire, so it must not be asked for sound
    // after the Player is gone.
    Platform::Current().Microphone().SetSignal(
        [this](double second) { return _repertoire.At(second); });
  }
  // Of those that the panel shows first, or a dance.
  void PlayAnEmote(std::size_t dice) {
    Press("EmoteButton/button");
    Pass(0.6);
    // Two numbers in three turn to the dances, if that toggle can be pressed. With 4, 4 % 3 is 1,
    // so the dances open; of five emotes found, 4 % 5 then picks the last.
    if (dice % 3 != 0 && CanPress("danceCameraToggle")) {
      Press("danceCameraToggle");
      Pass(0.3);
    }
    std::vector<std::string> emotes;
    for (int id = 1; id <= LastEmote; ++id) {
      const std::string emote = "emote" + std::to_string(id) + "/button";
      if (CanPress(emote)) emotes.push_back(emote);
    }
    // With nothing to choose, going back closes the panel, and the remainder by a size of zero is
    // never computed.
    emotes.empty() ? PressBack() : Press(emotes[dice % emotes.size()]);
  }
  // The download before the first visit, a message of the city.
  void AnswerQuestions() {
    if (CanPress("okButton")) Press("okButton");
  }

  const PlayerTask _task;
  Repertoire _repertoire;
};

}  // namespace

int PlayPerformer(const ZorvanServiceSettings& city, const std::string& folder) {
  // Nobody is left behind when the city ends without a word.
  prctl(PR_SET_PDEATHSIG, SIGTERM);
  std::signal(TakeLeaveSignal, [](int) { isToTakeLeave = 1; });
  const PlayerTask task = PlayerTask::Read();
  // What was downloaded once is there the next time.
  if (!folder.empty()) std::filesystem::create_directories(folder);
  Player player(task, folder);
  player.SignIn(city);
  player.GoOnStage();
  player.Perform();
  return 0;
}

}  // namespace Zorvan
