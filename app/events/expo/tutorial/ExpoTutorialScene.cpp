/*
 * Sets up the tour's place, runs its phases and decides where the visitor goes afterwards.
 * InitializeAsync finds out how far they got, then builds film, camera, view, doctor and
 * character, and last the manager that plays the phases. StartScene starts the sequence under a
 * token that ends with the visit. A finished run leads to the Expo, a failed one home, and a
 * cancelled one nowhere, since the visitor is already on their way. OnFormatted takes back what
 * was registered with objects that outlive the scene.
 */
#include "app/events/expo/tutorial/ExpoTutorialScene.h"

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/ops/expo/ExpoRecords.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/RoomCharacter.h"
#include "app/avatar/character/RoomCharacterNameplateSource.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/events/expo/ZivazExpoUtils.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/NameplatePanel.h"
#include "app/ui/global/nameplates/PlayerNameSwitcher.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/areas/scenes/IndoorOfflineScene.h"
#include "app/world/warp/GoThereOrHome.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// A marker of the scenery.
SceneObject* FindPlace(std::string_view name) {
  // The first match in the order of loaded scenes wins, so a marker's name has to be unique among
  // them.
  for (const Scene* scene : App::Current().Scenes().Loaded()) {
    for (SceneObject* root : scene->Roots()) {
      if (SceneObject* place = root->FindDescendant(name)) return place;
    }
  }
  throw std::runtime_error("the tour has no place " + std::string(name));
}

}  // namespace

ExpoTutorialScene::ExpoTutorialScene() = default;
ExpoTutorialScene::~ExpoTutorialScene() = default;

// Whoever is back from a way that failed is further than the parameters know.
Task<ExpoTutorialScene::Progress> ExpoTutorialScene::GetProgressAsync(const SceneParams& params,
                                                                      CancelToken token) {
  Progress reached{params.MasterExpoTutorialTextId, params.SpawnPoint};
  // A replay returns before the server is asked, so saved progress can't move its start.
  if (params.IsReplay) co_return reached;
  const auto saved = co_await NetworkClientExpo::Current().RequestShowExpoTutorialProgress(
      RequestLevel::Block, token);
  // Text and place are taken together or not at all. With a saved text 7 but no saved place, both
  // still come from the parameters; mixing them would start text 7 at a spot that belongs to
  // another step.
  if (saved.MasterExpoTutorialTextId && saved.LocationPoint) {
    reached = {saved.MasterExpoTutorialTextId,
               ZivazExpoUtils::ToTransformPoint(*saved.LocationPoint)};
  }
  co_return reached;
}

Task<> ExpoTutorialScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = ParamsAs<SceneParams>(param);
  IsReplay = params->IsReplay;
  // Needed before the film controller exists, because a missing text id decides whether the music
  // is held back, and the place is used for the character further down.
  const Progress reached = co_await GetProgressAsync(*params, token);
  TutorialMovieController = ExpoTutorialMovieController::Create(Owner());
  // Else the music would begin, and stop for the film at once.
  if (!reached.TextId) TutorialMovieController->KeepQuiet();
  TutorialCameraController =
      SceneObject::Create("TutorialCamera", Owner())->Add<ExpoTutorialCameraController>();
  MainSystem::Instance()->CharacterCameraManager->RegisterCustomCamera(TutorialCameraController);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  MainView = co_await viewManager().ChangeViewAsync<ExpoTutorialMainView>(
      {.MasterArea = params->MasterArea}, {}, token);
  // Without him the tour tells what it can.
  co_await OrNone(PlaceDoctorAsync(token), token);
  co_await CreateCharacterAsync(reached.Place, token);
  // Comes last, as the manager is handed this scene and its phases use the controllers, the view
  // and the doctor set up above. Without a text id it begins at the start.
  _expoTutorialManager = std::make_unique<ExpoTutorialManager>(*this);
  co_await _expoTutorialManager->InitializeAsync(reached.TextId, token);
}

Task<> ExpoTutorialScene::PlaceDoctorAsync(CancelToken token) {
  co_await assets().InstantiateAsync("NPC/tour_guide.thing", FindPlace("tutorialDoctor_1"), token);
}

Task<> ExpoTutorialScene::CreateCharacterAsync(TransformPoint spawnPoint, CancelToken token) {
  const Ref<RoomCharacter> character =
      co_await IndoorOfflineScene::PlaceCharacterAsync(AreaRecord(), spawnPoint, token);
  // The scene owns the source and the panel gets a bare pointer, so it has to be unregistered
  // before the source goes; OnFormatted does that.
  _roomCharacterNameplateSource = std::make_unique<RoomCharacterNameplateSource>(*character);
  GlobalUIManager& ui = GlobalUIManager::Current();
  ui.NameplatePanel()->Register(_roomCharacterNameplateSource.get());
  ui.PlayerNameSwitcher()->Mode.Subscribe(this, [this](PlayerNameSwitcher::ShowMode mode) {
    // Only OFF hides the visitor's nameplate; each other mode shows it.
    _roomCharacterNameplateSource->SetEnable(mode != PlayerNameSwitcher::ShowMode::OFF);
  });
}

void ExpoTutorialScene::ShowControls(ControlType controls) {
  // Stored as well as passed on: CreateGlobalUISetting hands out the stored value, so whoever asks
  // later would otherwise bring back the controls of an earlier phase.
  _globalUISetting.Control = controls;
  GlobalUIManager::Current().SetShareControlType(this, controls);
}

void ExpoTutorialScene::ShowOnScreenControls() {
  _globalUISetting.EnableOnScreenControl = true;
  GlobalUIManager::Current().SetOnScreenControlEnable(true);
}

void ExpoTutorialScene::StartScene() {
  // Two things end the visit: the end of the scene's life, through the linked token, and the start
  // of a scene change, which comes first when the visitor leaves.
  _visit = CancelSource::Linked({LifeToken()});
  sceneTransition().OnSceneChangeStarted.Subscribe(this, [this] { _visit.Cancel(); });
  PlayTutorialSequenceAsync(_visit.Token()).Forget();
}

Task<> ExpoTutorialScene::PlayTutorialSequenceAsync(CancelToken token) {
  const bool isFinished = co_await PlayPhasesAsync(token);
  // PlayPhasesAsync turns a cancellation into false as well, and GoToExit doesn't look at the
  // visit's token. Stopping here keeps a visitor who is already leaving from being sent somewhere
  // else.
  token.ThrowIfCanceled();
  if (isFinished) co_return GoToExit();
  // Of an error the visitor reads first, and it may lead to the title.
  co_await WaitUntil([] { return !dialogManager().IsOpenDialog(); }, token);
  GoHome();
}

Task<bool> ExpoTutorialScene::PlayPhasesAsync(CancelToken token) {
  try {
    co_await _expoTutorialManager->ExecuteAsync(token);
    co_return true;
  } catch (...) {
    // Reported here because the caller learns only that the tour didn't finish, not why.
    App::Current().ReportFailure(std::current_exception());
  }
  co_return false;
}

void ExpoTutorialScene::GoToExit() {
  const MasterExpoBasicController& expo = *MasterDataManager::Current().ExpoBasic;
  // A replay has an exit point of its own. If no warp can be built from the id, the visitor goes
  // home. The warp gets the life token, not the visit's, which is cancelled as soon as a scene
  // change starts.
  const auto warp = WarpParamsBuilder::TryBuildWarpParam(
      IsReplay ? expo.GetExpoTutorialReEndSpawnPointId() : expo.GetExpoTutorialEndSpawnPointId());
  warp ? GoThereOrHome(*warp, {.Otherwise = "MyRoom"}, LifeToken()) : GoHome();
}

void ExpoTutorialScene::GoHome() {
  sceneTransition().GoTo("MyRoom");
}

void ExpoTutorialScene::OnFormatted() {
  MasterAreaControlSceneBase::OnFormatted();
  MainSystem::Instance()->CharacterCameraManager->UnregisterCustomCamera(TutorialCameraController);
  GlobalUIManager& ui = GlobalUIManager::Current();
  // There is none if the scene is left before CreateCharacterAsync has got that far.
  if (_roomCharacterNameplateSource) {
    ui.NameplatePanel()->Unregister(_roomCharacterNameplateSource.get());
  }
  // The film may have been left.
  ui.SetControlCanvasVisible(true);
}

}  // namespace Zorvan
