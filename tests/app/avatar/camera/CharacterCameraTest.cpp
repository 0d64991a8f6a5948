/*
 * Runs the character camera in a live player scene and checks where the eye comes to rest, which
 * mode is reported and who is hidden from view. A test gives an order through Cameras() or holds a
 * key, lets frames pass, and then reads the eye, an avatar's visibility or the shader on the skin.
 * Changes of mode take time, so Settle is awaited before the final view is judged, while checks
 * placed before it look at the transition. Custom views come from ViewFrom, which registers a
 * FixedView that notes the options handed to it.
 */
#include "app/avatar/camera/CharacterCameraNearClipSettingsContainer.h"
#include "app/avatar/camera/CharacterTransparencyController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/Thing.h"
#include "engine/window/Screen.h"
#include "tests/app/avatar/motion/PlayerTest.h"

namespace Zorvan {
namespace {

using enum CharacterCameraMode;

// A custom view that stays where its object was placed and only switches its own virtual camera.
// Options is empty until the manager has handed over a character.
struct FixedView : CustomViewCameraController {
  std::optional<CharacterCameraOptionType> Options;

  Task<> SetCharacterAsync(Ref<CharacterBase>, CharacterCameraOptions options) override {
    Options = options.Type;
    co_return;
  }
  void OnActivateChanged(bool isActivate) override {
    // The mode must already be Custom when a view is switched on. When it is switched off, the
    // condition holds in whatever mode the manager is.
    EXPECT_TRUE(!isActivate || Manager->Mode() == Custom);
    SetVirtualCameraEnable(*Get<VirtualCamera>(), isActivate);
  }
};

class CharacterCameraTest : public PlayerTest {
 protected:
  FixedView* ViewFrom(Vector3 place) {
    SceneObject* object = SceneObject::Create("view");
    object->SetPosition(place);
    // OnActivateChanged dereferences this camera, so it has to be on the object before the view
    // can be activated.
    object->Add<VirtualCamera>();
    FixedView* view = object->Add<FixedView>();
    Cameras().RegisterCustomCamera(view);
    return view;
  }
  void Settle() { Await(Cameras().WaitForCameraChanged()); }
  // The hand's material stands for the whole skin: "Toon" is the usual look, "DitherNearCamera"
  // the one used while the camera is close. Needs a dressed body, since hand_obj is looked up by
  // name.
  std::string SkinShader() {
    return Body().Owner()->FindDescendant("hand_obj")->Get<Renderer>()->SharedMaterial()->Shader();
  }
};

TEST_F(CharacterCameraTest, TheViewBeginsBehindBeforeOrWhereItIsTold) {
  // Turned by 90 degrees the player faces positive X, so an eye behind has a negative X offset and
  // an eye in front a positive one.
  Movement().SetPosAndRot({5, 0, 0}, Quaternion::FromEuler({0, 90, 0}));
  const auto after = [&](CharacterCameraOptions options) {
    Cameras().SetCharacter(Player, options);
    Frames(4);
    return Eye().Position() - Place();
  };
  EXPECT_LT(after({}).X, -3);
  // The pose of the ordinary start is kept, first to be handed back as a custom start and then as
  // the measure for the reset.
  const TransformPoint behind(Eye());
  EXPECT_GT(after(CharacterCameraOptions::Reverse()).X, 3);
  after(CharacterCameraOptions::Custom(behind));
  EXPECT_LT(Vector3::Distance(Eye().Position(), behind.Position), 0.02f);

  // The eye is put in front first; from behind, a reset that did nothing would pass as well.
  after(CharacterCameraOptions::Reverse());
  Cameras().ResetThirdPersonView();
  Frames(1);
  EXPECT_LT(Vector3::Distance(Eye().Position(), behind.Position), 0.02f);
}

TEST_F(CharacterCameraTest, FirstPersonLooksThroughTheEyesAndHidesTheAvatar) {
  // Walking right turns the avatar towards positive X, so the check of Forward() shows that the
  // eye takes over the avatar's direction.
  Hold(Key::D, 0.5);
  EXPECT_TRUE(Cameras().TrySetMode(FirstPerson));
  Settle();
  EXPECT_LT(Vector3::Distance(Eye().Position(), PlaceOf(HumanBone::Head)), 0.12f);
  EXPECT_NEAR(Eye().Forward().X, 1, 0.01f);
  EXPECT_FALSE(Player->IsAvatarVisible());
  EXPECT_FALSE(Body().GetInChildren<SkinnedMeshRenderer>()->IsVisible());
  // As the session does for everybody who is not muted.
  Player->SetHiddenCharacter(false);
  EXPECT_FALSE(Player->IsAvatarVisible());
  // Nor does what an emote puts into the hand float before the eyes.
  constexpr int Cheer = 7;
  // The task is kept instead of awaited, because the stick has to be examined while the emote is
  // still playing.
  const Task<> cheering =
      Motions().PlayEmoteAsync(*MasterDataManager::Current().Emote->GetEmoteById(Cheer),
                               std::make_shared<Subject<>>(), {}, false, true);
  Step(2);
  const SceneObject* stick = Body().Owner()->FindDescendant("light_stick(Clone)");
  // Without an active stick the next check would prove nothing: it must be there and yet not be
  // drawn.
  ASSERT_TRUE(stick && stick->IsActive());
  EXPECT_FALSE(stick->GetInChildren<Renderer>()->IsVisible());
  Motions().BreakOffEmote();

  EXPECT_FALSE(Cameras().TrySetMode(Custom));
  Cameras().TrySetMode(ThirdPerson);
  // Checked before Settle, while the camera is still leaving the head and the body is dithered.
  // Afterwards the plain shader is back.
  EXPECT_EQ(SkinShader(), "DitherNearCamera");
  Settle();
  EXPECT_TRUE(Player->IsAvatarVisible());
  EXPECT_EQ(SkinShader(), "Toon");
}

TEST_F(CharacterCameraTest, FirstPersonLooksThroughTheEyesOfANewBodyToo) {
  Cameras().TrySetMode(FirstPerson);
  Player->BeginObjectInteract(InteractableType::Seat);
  // The body is exchanged while first person is on, so the eye has to find the new head and the
  // new meshes have to be hidden too.
  Dress(*Player);
  Movement().SetPosAndRot({4, 0, 4}, {});
  Frames(60);
  EXPECT_LT(Vector3::Distance(Eye().Position(), PlaceOf(HumanBone::Head)), 0.12f);
  EXPECT_FALSE(Body().GetInChildren<SkinnedMeshRenderer>()->IsVisible());
}

TEST_F(CharacterCameraTest, CustomViewsTakeOverInTurnAndReturnToTheModeThatTheFirstFound) {
  // The views stand on opposite sides, so the sign of the eye's X tells which one is live.
  FixedView *first = ViewFrom({10, 1, 0}), *second = ViewFrom({-10, 1, 0});
  // Registering is enough to hand over the character; the test has not called SetCharacter yet.
  EXPECT_EQ(first->Options, CharacterCameraOptionType::Reverse);
  Cameras().ChangeToFirstPersonView();
  first->RequestActivate();
  // Requested before the first change has settled: the later view wins, and setting the character
  // again does not take the picture from it.
  second->RequestActivate();
  Cameras().SetCharacter(Player);
  Settle();
  EXPECT_EQ(Eye().Position().X, -10);
  EXPECT_FALSE(first->IsActivated());

  // The first view is no longer active, yet its request ends the second one too. The mode goes
  // back to first person, which was on before either view, and not to the first view.
  first->RequestDeactivate();
  EXPECT_FALSE(second->IsActivated());
  EXPECT_EQ(Cameras().Mode(), FirstPerson);
  Cameras().UnregisterCustomCamera(first);
  first->RequestActivate();
  EXPECT_EQ(Cameras().Mode(), FirstPerson);
  EXPECT_EQ(Cameras().FirstOrDefaultCustomCamera<FixedView>(), second);

  // Removing a view that is active also deactivates it and restores the earlier mode.
  second->RequestActivate();
  Cameras().UnregisterCustomCamera(second);
  EXPECT_FALSE(second->IsActivated());
  EXPECT_EQ(Cameras().Mode(), FirstPerson);
}

TEST_F(CharacterCameraTest, AlsoANarrowLensShowsTheFeet) {
  for (const int fieldOfView : {60, 40}) {
    Cameras().SetThirdPersonFOV(fieldOfView);
    Frames(4);
    // Zero is the lower edge of the picture. At 40 degrees less fits in than at 60, and the feet
    // must still lie above that edge.
    EXPECT_GT(Cameras().MainCamera()->WorldToViewportPoint(Place()).Y, 0) << fieldOfView;
  }
}

TEST_F(CharacterCameraTest, AWallBringsTheCameraNearAndTheAvatarOutOfItsWay) {
  // One unit deep around Z -2.5, the wall has its near face at -2. An eye beyond -1.9 is therefore
  // in front of it.
  Block({0, 2, -2.5f}, {10, 4, 1});
  Hold(Key::S, 2);
  EXPECT_GT(Eye().Position().Z, -1.9f);
  EXPECT_EQ(SkinShader(), "DitherNearCamera");
  Hold(Key::W, 2);
  EXPECT_EQ(SkinShader(), "Toon");
  EXPECT_TRUE(Body().Owner()->FindDescendant("head_GP")->IsActive());
}

TEST_F(CharacterCameraTest, OthersVanishWhileTheCameraIsInsideThem) {
  const Ref<LiveCharacter> other = Characters::Create<LiveCharacter>();
  Dress(*other);
  other->CreateCameraTrigger();
  const auto isVisibleAt = [&](Vector3 place) {
    other->Owner()->SetPosition(place);
    // Visibility is read a few frames after the move, to give the camera time to notice it.
    Frames(4);
    return other->IsAvatarVisible();
  };
  const Vector3 inCamera = Eye().Position() - Vector3::Up();
  EXPECT_FALSE(isVisibleAt(inCamera));
  EXPECT_TRUE(isVisibleAt({3, 0, 0}));
  // Computed anew at each call, because the eye is elsewhere once first person is on.
  const auto beside = [&] { return (Eye().Position() + Eye().Right() * 1.2f).WithY(0); };
  EXPECT_FALSE(isVisibleAt(beside())) << "a head right before the lens, in a crowd";
  const Vector3 ahead = Eye().Forward().WithY(0).Normalized();
  EXPECT_FALSE(isVisibleAt(Eye().Position().WithY(0) + ahead * 1.4f)) << "who hides the player";
  // One unit from the player towards the camera is far enough from the lens to stay visible,
  // unlike the place 1.4 units ahead of the eye.
  EXPECT_TRUE(isVisibleAt(Place() - ahead)) << "who stands behind the player";
  Cameras().ChangeToFirstPersonView();
  Settle();
  EXPECT_TRUE(isVisibleAt(beside())) << "who stands face to face with the player";
  Cameras().ChangeToThirdPersonView();
  Settle();

  // The wall's near face is one unit behind the player and pushes the camera up close. Somebody
  // 1.3 units ahead of the eye is then no longer hidden.
  SceneObject* wall = Block({0, 2, Place().Z - 1.5f}, {10, 4, 1});
  Frames(60);
  EXPECT_TRUE(isVisibleAt((Eye().Position() + Eye().Forward() * 1.3f).WithY(0)))
      << "who stands before a player with the back to a wall";
  Destroy(wall);
  Frames(60);

  // A moderator who goes unseen is not found out by walking through them.
  other->SetHiddenCharacter(true);
  EXPECT_FALSE(isVisibleAt(inCamera));
  // Hiding by order holds far from the camera too, where the camera itself would show the
  // character.
  EXPECT_FALSE(isVisibleAt({3, 0, 0}));
  other->SetHiddenCharacter(false);

  EXPECT_FALSE(isVisibleAt(inCamera));
  Cameras().SetEnable(false);
  // No frame passes in between: switching the camera off reveals at once whom it had hidden.
  EXPECT_TRUE(other->IsAvatarVisible());
}

TEST_F(CharacterCameraTest, TheNextCharacterKeepsTheCameraWhenTheLastOneGoes) {
  const Ref<CharacterBase> next = Characters::Create<Walker>();
  next->Owner()->SetPosition({8, 0, 0});
  Cameras().SetCharacter(next);
  Destroy(Player->Owner());
  Frames(4);
  // Moved only after the old character is gone. An eye that had merely stopped would stay at 8 and
  // miss the 9.
  next->Owner()->SetPosition({9, 0, 0});
  Frames(1);
  EXPECT_NEAR(Eye().Position().X, 9, 0.01f);
}

TEST_F(CharacterCameraTest, TheNearPlaneFollowsTheSceneAndHowTheScreenLies) {
  Subject<ScreenOrientation> turns;
  Cameras().Init(turns);
  const auto nearClip = [&] {
    Frames(2);
    return Cameras().MainCamera()->NearClip;
  };
  SceneObject* settings =
      Thing::FromFile("CharacterCameraNearClipSettingsContainer portraitNearClip=0.3", "Near.thing")
          ->Instantiate();
  EXPECT_EQ(nearClip(), 0.3f);
  Destroy(settings);
  EXPECT_EQ(nearClip(), 0.1f);
  Screen::Current().Turn(ScreenOrientation::LandscapeLeft);
  // The screen is turned before the event goes out, so a listener that reads the screen finds the
  // new orientation.
  turns.Publish(ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(nearClip(), 0.01f);
}

}  // namespace
}  // namespace Zorvan
