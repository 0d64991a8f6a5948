/*
 * Puts the app together in one pass. Start stores the settings, registers the scenes and hands
 * AddManagers to the startup code, then asks for the splash scene. AddManagers fills MainSystem
 * step by step, and later steps capture what earlier ones stored there, so its order matters. The
 * managers are joined by small callbacks set here, which run long after the set-up and hold plain
 * pointers to their targets.
 */
#include "app/ZorvanApp.h"

#include <malloc.h>

#include <mutex>

#include "app/api/client/ClientHost.h"
#include "app/api/facade/NetworkClient.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/assets/textures/TextureProcessingManager.h"
#include "app/audio/AudioFeature.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/AvatarFeature.h"
#include "app/avatar/motion/MotionFeature.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/Startup.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/core/effects/SceneryFeature.h"
#include "app/core/input/InputManager.h"
#include "app/economy/itembox/ItemBoxFeature.h"
#include "app/economy/rewards/RewardsFeature.h"
#include "app/economy/shop/ShopFeature.h"
#include "app/emote/EmoteFeature.h"
#include "app/events/EventsFeature.h"
#include "app/karaoke/KaraokeFeature.h"
#include "app/live/LiveFeature.h"
#include "app/live/gifts/GiftsFeature.h"
#include "app/live/streams/StreamsFeature.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/media/MediaFeature.h"
#include "app/media/photos/PhotosFeature.h"
#include "app/media/screens/ScreensFeature.h"
#include "app/npc/NpcFeature.h"
#include "app/npc/talk/TalkFeature.h"
#include "app/realtime/RealtimeFeature.h"
#include "app/room/RoomFeature.h"
#include "app/room/editor/RoomEditorFeature.h"
#include "app/social/friends/FriendsFeature.h"
#include "app/social/news/NewsFeature.h"
#include "app/social/notifications/NotificationsFeature.h"
#include "app/social/ownprofile/OwnProfileFeature.h"
#include "app/startup/SplashScene.h"
#include "app/startup/client/ClientDialogs.h"
#include "app/startup/client/ClientState.h"
#include "app/startup/title/TitleScene.h"
#include "app/ui/AppScreens.h"
#include "app/ui/LostTemplates.h"
#include "app/ui/GlobalUIFeature.h"
#include "app/ui/SceneScreen.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/fields/GlobalInputField.h"
#include "app/ui/loading/NetworkOverlays.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/user/MasterAvatarPartManager.h"
#include "app/user/SignedIn.h"
#include "app/user/SystemFlags.h"
#include "app/user/UserData.h"
#include "app/user/holdings/FollowAnswers.h"
#include "app/world/areas/AreasFeature.h"
#include "app/world/effects/EffectsFeature.h"
#include "app/world/interactables/InteractablesFeature.h"
#include "app/world/maps/MapsFeature.h"
#include "app/world/moderation/ModerationFeature.h"
#include "app/world/portals/PortalsFeature.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/platform/ResidentMegabytes.h"
#include "engine/ui/ControlSound.h"

namespace Zorvan {

namespace {

// AddNetworkClient hands the addresses of both to ClientHost. Through it the error and retry
// handlers of the API client reach dialogs and state without knowing these classes.
const AppStatic<ClientDialogs> Dialogs;
const AppStatic<ClientState> State;

// A canvas on the resident object with one component that fills it.
template <class T>
T* AddCanvasOf(MainSystem& mainSystem, int layer) {
  // The canvas gets the short name of T, and T is instantiated on the canvas's own object, not
  // directly on the resident one.
  const std::string name = Template::ShortNameOf<T>();
  return Template::Instantiate<T>(Canvas::Create(name, layer, mainSystem.Owner())->Owner());
}

void AddMasterData(MainSystem& mainSystem) {
  // The network client is looked up when the data is requested, not here: AddNetworkClient runs
  // only after this function.
  mainSystem.MasterData = std::make_unique<MasterDataManager>([](CancelToken token) {
    return NetworkClientSystem::Current().RequestMasterDataAsync(token);
  });
  mainSystem.MasterAvatarPartManager = std::make_unique<MasterAvatarPartManager>();
  // The lambda keeps a plain pointer to the part manager, so that one has to exist before this
  // line and must not be replaced while the subscription lives.
  mainSystem.MasterData->OnUpdatedObservable().Subscribe(
      &mainSystem, [parts = mainSystem.MasterAvatarPartManager.Get()](MasterDataManager* master) {
        parts->UpdateData(*master);
      });
}

void AddNetworkClient(MainSystem& mainSystem) {
  // Has to be set before a request can fail: the error and retry handlers use Dialogs and State
  // without testing them for null.
  ClientHost::Current() = {.Dialogs = &*Dialogs, .State = &*State};
  FollowAnswers([]() -> CharacterHoldings& { return SignedIn::Character(); });
  const auto* overlays = AddCanvasOf<NetworkOverlays>(mainSystem, UiLayers::Requests);
  // One shield controller serves two sides: the client is given it for its requests, and the
  // dialog manager follows its count. mainSystem.Dialog must be set by now.
  SceneObject* resident = mainSystem.Owner();
  NetworkShieldController* shields = overlays->AddController(resident);
  mainSystem.Dialog->FollowShields(shields->ShieldCount());
  mainSystem.NetworkClient = resident->Add<NetworkClient>(shields);
}

// The allocator keeps what it held for places that were left, and the next one opens the sooner. It
// gives that back when it is much. The last copies go some pictures after an arrival.
Task<> GiveBackMemoryAsync(CancelToken token) {
  constexpr double megabytesToKeep = 600;
  co_await Delay(3, token);
  // At exactly 600 megabytes nothing is given back; only what is above goes on to the worker.
  if (ResidentMegabytes() <= megabytesToKeep) co_return;
  // Trimming walks through the heap and can take a while, so it is kept off the thread that
  // awaited the delay.
  PostToWorker([] {
    // Where a sanitizer has replaced the allocator, the first call sets it up, and a second at the
    // same time would find it half done.
    static std::mutex OneAtATime;
    const std::lock_guard lock(OneAtATime);
    // The 0 asks the allocator to leave no extra room at the top of the heap.
    malloc_trim(0);
  });
}

void AddSceneTransition(MainSystem& mainSystem) {
  auto* transition = mainSystem.Owner()->Add<SceneTransitionManager>();
  // Captures the plain pointer of RemoteAssets, so the asset manager must have been made before
  // this function runs, as AddManagers does.
  transition->DownloadAreaAssets = [assets = mainSystem.RemoteAssets.Get()](
                                       const MasterArea& area, std::string name, bool needConfirm) {
    return assets->DownloadAreaAssetsAsync(area, name, needConfirm);
  };
  // Nobody waits for the trimming, so an arrival isn't held up by it. The life token ends the
  // delay with the main system. Two arrivals shortly after each other start two separate runs.
  transition->OnSceneChangeFinished.Subscribe(
      &mainSystem, [&mainSystem] { GiveBackMemoryAsync(mainSystem.LifeToken()).Forget(); });
  mainSystem.SceneTransition = transition;
}

void AddSound(MainSystem& mainSystem) {
  mainSystem.Sound = mainSystem.Owner()->Add<SoundManager>();
  // Lets the engine's controls play sounds without knowing the SoundManager. The captured sound is
  // tested at each call, and a control stays silent when it is null.
  ControlSound::Current().Player = [sound = mainSystem.Sound](const std::string& key,
                                                              float volume) {
    if (sound) sound->PlaySe(key, volume);
  };
}

// Startup calls this with the main system. RemoteAssets comes before the scene transition, which
// captures it, and master data before the network client, which it looks up only when asked to
// load. Check what a step reads from mainSystem before moving it.
void AddManagers(MainSystem& mainSystem) {
  AddMasterData(mainSystem);
  mainSystem.RemoteAssets = std::make_unique<RemoteAssetManager>();
  AppScreens::AddTo(mainSystem);
  AddNetworkClient(mainSystem);
  AddSceneTransition(mainSystem);
  RefuseLostTemplates(mainSystem);
  AddSound(mainSystem);
  mainSystem.TutorialTipsManager = mainSystem.Owner()->Add<TutorialTipsManager>();
  // The tips manager asks for flags through this function, so it reads the value of the moment and
  // needs no copy of the flags.
  mainSystem.TutorialTipsManager->GetSystemFlag = SystemFlags::GetFlagValue;
  AddGlobalUIFeature(mainSystem);
  AddMotionFeature(mainSystem);
  AddRealtimeFeature(mainSystem);
  AddModerationFeature(mainSystem);
  AddEffectsFeature(mainSystem);
  AddEmoteFeature(mainSystem);
  AddAreasFeature(mainSystem);
  AddInteractablesFeature(mainSystem);
  AddPortalsFeature(mainSystem);
  AddMapsFeature(mainSystem);
  AddRoomFeature(mainSystem);
  AddRoomEditorFeature(mainSystem);
  AddNotificationsFeature(mainSystem);
  AddFriendsFeature(mainSystem);
  AddOwnProfileFeature(mainSystem);
  AddNewsFeature(mainSystem);
  AddShopFeature(mainSystem);
  AddItemBoxFeature(mainSystem);
  AddRewardsFeature(mainSystem);
  AddNpcFeature(mainSystem);
  AddTalkFeature(mainSystem);
  AddMediaFeature();
  AddPhotosFeature(mainSystem);
  AddScreensFeature(mainSystem);
  AddLiveFeature();
  AddStreamsFeature(mainSystem);
  AddGiftsFeature(mainSystem);
  AddKaraokeFeature(mainSystem);
  AddEventsFeature(mainSystem);

  // These three are stored only after the features were added, so a feature can't count on them
  // while it is being added, only later.
  SceneObject* resident = mainSystem.Owner();
  mainSystem.InputManager = resident->Add<InputManager>();
  mainSystem.GlobalInput = resident->Add<GlobalInputField>();
  mainSystem.TextureProcessingManager = resident->Add<TextureProcessingManager>();
}

// Runs before the managers exist, so nothing here may need the main system. Start later loads
// SplashScene by the name of its type.
void RegisterScenes() {
  RegisterSceneScreen<SplashScene>();
  RegisterSceneScreen<TitleScene>();
  AddAvatarFeature();
}

}  // namespace

void ZorvanApp::Start(ZorvanServiceSettings settings) {
  // Comes first, as later code reads the settings through Current(): the retry handler, for one,
  // shows the host of their APIUrl.
  ZorvanServiceSettings::Current() = std::move(settings);
  // Evaluated anew whenever it is called, so events carry the user of that moment, not the one
  // known at the start.
  AnalyticsEventSender::CurrentUser() = [] {
    const UserData& user = SignedIn::User();
    return AnalyticsUser{user.ID(), user.IsIDaaSRegistered()};
  };
  RegisterScenes();
  AddAudioFeature();
  AddSceneryFeature();
  // AddManagers is passed as a function, not called here: StartUp supplies the main system that it
  // fills.
  Startup::StartUp(AddManagers);
  // Start returns without waiting for the scene to finish loading.
  App::Current().Scenes().LoadAsync(SceneNameOf<SplashScene>()).Forget();
}

}  // namespace Zorvan
