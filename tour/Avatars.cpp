/*
 * Puts avatars on a bare stage in front of a camera and photographs them: one character by id,
 * seven friends in a row, or a crowd of 21. OpenStage opens a scene, hides the app's own interface
 * and returns the camera's object, which a caller may move. Stand then creates a character and
 * waits until it is initialized, so a picture is taken once its avatars are complete.
 */
#include <vector>

#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/data/AvatarDetailsProvider.h"
#include "app/avatar/data/NPCAvatarDataFactory.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/AvatarData.h"
#include "engine/core/SceneManager.h"
#include "engine/render/Camera.h"
#include "engine/scene/Thing.h"
#include "engine/window/Screen.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

constexpr const char* Stage = R"(
Environment mood=day fogStart=14 fogDensity=0.08 toSun=0.35,0.6,0.7
object floor scale=20,1,20
  MeshRenderer shape=plane shader=Unlit color=#f2ece4
  BoxCollider size=10,1,10 center=0,-0.5,0
object eye at=0,1.05,7.1 turn=1.4,180,0
  Camera fieldOfView=27 depth=10
)";

// One list of item numbers for each friend, in step with Poses: the outfit at index 3 goes with
// the pose at index 3.
const std::vector<std::vector<std::int32_t>> Outfits = {
    {2145, 2234, 2031, 2043, 2051, 2061, 2074, 3109, 3206, 3053, 3067},
    {2164, 2242, 2032, 2044, 2052, 2065, 2072, 3107, 3201, 3064, 4024},
    {2182, 2225, 2033, 2041, 2051, 2063, 3103, 3203, 3051, 3063, 4004},
    {2123, 2213, 2031, 2042, 2051, 2064, 3012, 3066, 4002},
    {2176, 2022, 2032, 2046, 2052, 2062, 3022, 3065, 4012},
    {2137, 2256, 2031, 2045, 2054, 2061, 2075, 3110, 3207, 3052, 3062, 4010},
    {2112, 2021, 2033, 2043, 2051, 2066, 3011, 3061, 4022, 4011}};

// What each of them does for the picture. The two who hold something in their hand have none.
constexpr std::int32_t Poses[] = {1, 13, 4, 8, 0, 10, 0};

template <class T>
T Await(Tour& tour, const Task<T>& task) {
  tour.App().Until([&] { return !task.IsPending(); }, "an avatar");
  return task.Result();
}

Ref<LiveCharacter> Stand(Tour& tour, Box<Avatar> avatar, Vector3 place) {
  const auto character = Characters::Create<LiveCharacter>();
  // The turn grows with the distance from the middle and changes sign with the side: x = 2.55
  // gives -12.75 degrees, x = -2.55 gives 12.75.
  character->Owner()->SetPositionAndRotation(place, Quaternion::FromEuler({0, -place.X * 5, 0}));
  Await(tour, character->InitializeAsync(avatar));
  return character;
}

SceneObject* OpenStage() {
  App::Current().Scenes().Open("LineUp", SceneMode::Single, [] {});
  GlobalUIManager::Current().SetUIVisible(false);
  return Thing::FromFile(Stage, "LineUp.thing")->Instantiate()->FindChild("eye");
}

}  // namespace

void ShowAvatarOf(Tour& tour, const std::string& characterId, std::string_view picture) {
  OpenStage();
  Stand(tour, Await(tour, AvatarDetailsProvider::RequestAvatarDetailAsync(characterId)), {});
  tour.Show(picture);
}

void AvatarLineUp(Tour& tour) {
  ArriveAsGuest(tour);
  Screen::Current().Turn(ScreenOrientation::LandscapeLeft);
  OpenStage();
  std::vector<Ref<LiveCharacter>> friends;
  // Seven places 0.85 apart lie evenly about the middle, from 2.55 down to -2.55.
  float x = 2.55f;
  for (const auto& items : Outfits) {
    friends.push_back(Stand(tour, AvatarData{items}.ToAvatar(), {x, 0, 0}));
    x -= 0.85f;
  }
  // The poses begin once the last friend stands: Stand lets time pass, so a pose begun earlier
  // would run ahead of the others. A 0 means no pose.
  for (std::size_t i = 0; i < friends.size(); ++i) {
    if (Poses[i]) friends[i]->EmoteExecute(Poses[i]);
  }
  tour.Show("line-up");

  // The crowd gets a stage of its own, seen from higher up: 3.8 instead of 1.05.
  OpenStage()->SetPositionAndRotation({0, 3.8f, 8.2f}, Quaternion::FromEuler({17.5f, 180, 0}));
  Await(tour, NPCAvatarDataFactory::InitializeAsync());
  for (int i = 0; i < 21; ++i) {
    const int row = i / 7;
    // Three rows of seven, the middle one moved by half a place so that its people stand in the
    // gaps. For i = 8, row 1 and place 1, x is (1 - 3.25 + 0.5) * 0.95, about -1.66, and z is
    // -1.9.
    const Vector3 place{(i % 7 - 3.25f + row % 2 * 0.5f) * 0.95f, 0, -row * 1.9f};
    Stand(tour, Await(tour, NPCAvatarDataFactory::GetRandomAsync()), place);
  }
  tour.Show("crowd");
}

}  // namespace Zorvan
