/*
 * Signs a person in without tapping through the screens, then moves them about and gives them a
 * voice. SignIn starts the app and LogInAsGuest answers the login's questions in code, with
 * Register called midway to write the outfit and roles into the city. Several apps can live in one
 * process, so code that uses the Current() objects runs in an App::Scope or through In. GoTo and
 * WaitForArrival rest on a count that OpenApp sets up.
 */
#include "tour/Visitor.h"

#include "app/ZorvanApp.h"
#include "app/api/facade/NetworkClientAccount.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/PrefsX.h"
#include "app/core/SceneMainBase.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/controllers/MasterRangeTipController.h"
#include "app/startup/login/LoginManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/speech/SpeechService.h"
#include "city/store/Outfits.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "tour/CityOperator.h"

namespace Zorvan {

namespace {

// Wraps a value that is known already, for callbacks of the login that have to return a task.
template <class T>
Task<T> Answer(T value) {
  co_return value;
}

Task<bool> GiveBirthDateAsync() {
  co_await NetworkClientAccount::Current().RequestSetBirthDate("20000101");
  co_return true;
}

}  // namespace

// Static, because it runs before the AppDriver base is built, when no member may be used yet.
PlatformOptions Visitor::OptionsFor(City& city) {
  PlatformOptions options;
  city.Connect(options);
  return options;
}

void Visitor::OpenApp() {
  const App::Scope scope(GetApp());
  _push.emplace(*Platform::Current().Device().Push, Platform::Current().Http(), _url);
  GetApp().OnPhase(FramePhase::Input, [this] { _push->Update(GetApp().Time().RealTime()); });
  ZorvanApp::Start({.APIUrl = _url, .S3Url = _url});
  const Ref<MainSystem> main = MainSystem::Instance();
  // Each finished change of scene adds one, and WaitForArrival compares the count. Without this
  // subscription it would wait in vain.
  main->SceneTransition->OnSceneChangeFinished.Subscribe(main.Get(), [this] { ++_changesEnded; });
}

void Visitor::SignIn(const VisitorProfile& profile) {
  OpenApp();
  LogInAsGuest(profile);
}

void Visitor::LogInAsGuest(const VisitorProfile& profile) {
  const App::Scope scope(GetApp());
  const Ref<MainSystem> main = MainSystem::Instance();
  Until([&] { return main->RemoteAssets->IsUpToDate(); }, "the list of downloads");
  // The button only shows that the title is ready and isn't tapped. The LoginManager below does
  // the login in its place.
  WaitUntilReady("guestLoginButton");

  LoginManager login;
  login.OnPolicyConfirm = [](bool) { return Answer(true); };
  login.OnOpenCreateUserDialog = [&](CancelToken) {
    return Answer(CreateUserController::UserData{.UserName = profile.Name});
  };
  // The character exists by then, and the app has not read it yet.
  login.OnAgeConfirm = [&] {
    Register(profile);
    return GiveBirthDateAsync();
  };
  // The callbacks hold profile and this visitor by reference, which is sound because Await doesn't
  // return before the login has ended.
  Await([&] { return login.LoginAsGuestAsync({}); });
  if (!profile.ReadsTips) SkipTips();
}

void Visitor::Register(const VisitorProfile& profile) {
  UserId = SignedIn::User().ID();
  // The app knows only the user's id here, so the character's id is looked up through the account.
  // The account's row has to exist by now, which is why this runs from the question about age. An
  // empty outfit leaves the guest's clothes as they are.
  _city.Edit([&](Database& db) {
    CharacterId = db.First(
                        "SELECT characters.character_id FROM characters JOIN accounts ON id = "
                        "account_id WHERE user_id = ?",
                        UserId)
                      ->Text("character_id");
    if (!profile.Outfit.empty()) Dress(db, CharacterId, profile.Outfit);
  });
  if (profile.IsGameMaster) CityOperator(_city).MakeGameMaster(*this);
  if (profile.IsPerformer) CityOperator(_city).MakePerformer(*this);
}

void Visitor::SkipTips() {
  TutorialTipsManager& tips = TutorialTipsManager::Current();
  Await([&] { return tips.SetTutorialFlag(INT32_MAX); });
  // The lists come from the city's own content, so a tip added there is marked as read without a
  // change here.
  for (const auto& tip : _city.Content().Master().MasterEventTips)
    tips.AddLocalTipsData(tip.TipsType, tip.AreaId);
  for (const auto& tip : _city.Content().Master().MasterRangeTips)
    MasterRangeTipExtensions::SetRangeTipRead(tip);
  // Nor are they greeted at home.
  SharedScreen<LoginBonusParam>::Provide([](LoginBonusParam) { return Answer(false); });
  for (const Notice& notice : _city.Content().Notices)
    PrefsX::SetBool(Constants::GetLandingEventReadFlagKey(notice.Id), true);
  SignedIn::User().SetPromotionDialogShown(true);
}

void Visitor::GoTo(std::int32_t spawnPointId) {
  const App::Scope scope(GetApp());
  const auto warp = WarpParamsBuilder::TryBuildWarpParam(spawnPointId);
  if (!warp) throw DriveError("no way leads to " + std::to_string(spawnPointId));
  warp->Go({.NeedConfirmAssetDownload = false});
  WaitForArrival();
  // The wait shows only that some change of scene ended; the name shows that it led to the right
  // one.
  if (SceneName() != warp->SceneName) throw DriveError(warp->SceneName + " was not entered");
}

void Visitor::WaitForArrival() {
  // The count is taken at the call: with 3 changes behind it, the wait ends at the fourth. Call it
  // right after the step that sets off the change, as one that ended earlier doesn't count.
  Until([this, before = _changesEnded] { return _changesEnded > before; }, "the next scene");
  Frames(1);
}

std::string Visitor::SceneName() {
  // Gives an empty name while no main object of a scene is there, instead of failing.
  const SceneMainBase* main = GetApp().Scenes().FindFirst<SceneMainBase>();
  return main ? main->Owner()->GetScene()->Name() : "";
}

Ref<CharacterBase> Visitor::Player() {
  return In([] { return PlayerDataManager::Current().PlayerCharacter; });
}

Vector3 Visitor::Position() {
  return Player()->Owner()->Position();
}

void Visitor::WalkTo(Vector3 place, float within) {
  WalkTo(Player()->Owner(), place, within);
}

void Visitor::StandAt(Vector3 place, float heading) {
  const App::Scope scope(GetApp());
  Player()->AvatarController()->SetPosAndRot(place, Quaternion::FromEuler({0, heading, 0}));
  // The camera is given the player again after the jump, so that it takes its place behind the new
  // heading. The two frames let both show.
  MainSystem::Instance()->CharacterCameraManager->SetCharacter(Player());
  Frames(2);
}

void Visitor::Say(const std::string& reading) {
  const auto voice = DecodeAudio(_city.Speech().ToSpeech(reading, {"woman"}).value(), reading);
  In([&] {
    // The microphone asks for samples after Say has returned, so the lambda keeps its own copy of
    // voice.
    Platform::Current().Microphone().SetSignal([voice](double seconds) {
      float sample = 0;
      // Seconds become a sample's index: 1.5 seconds at a rate of 24000 read sample 36000. Where
      // Read writes nothing, the 0 set above stays, which is silence.
      voice->Read({&sample, 1}, static_cast<int>(seconds * voice->Rate()));
      return sample;
    });
  });
}

}  // namespace Zorvan
