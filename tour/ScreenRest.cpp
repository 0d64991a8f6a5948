#include "tour/ScreenRest.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <unordered_map>
#include <vector>

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/world/interactables/InteractableObject.h"
#include "engine/animation/AnimationSystem.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/core/SceneManager.h"
#include "engine/drive/AppDriver.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/RawImage.h"
#include "engine/video/VideoPlayer.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// Half a second at rest, or three seconds without. What somebody puts on comes some frames after the tap.
constexpr int FramesBetweenLooks = 3, LooksAtRest = 10, MostLooks = 60;
// What loads takes real time, which the frames would use up at once: up to ten seconds, since many
// chapters play side by side.
constexpr std::chrono::milliseconds PauseWhileLoading(40);
constexpr int MostPauses = 250;
// A clock or a caret is no reason to wait.
constexpr float SmallPart = 0.005f;

// On the way into a pose or out of it, or a door that opens. An emote is shown in its middle, and
// who lives in the city always does something.
bool IsOnItsWay(const Animator& body) {
  const bool obeys = body.GetInParents<CharacterBase>() || body.GetInChildren<InteractableObject>();
  if (!obeys || !body.Controller()) return false;
  if (body.HasPendingState() || body.IsInTransition()) return true;
  const AnimatorStateInfo now = body.CurrentState();
  const AnimatorController::Layer& layer = body.Controller()->Layers.front();
  const AnimatorController::State& state = layer.States.at(layer.FindState(now.Name));
  return !state.Loops && !state.Motions.empty() && now.NormalizedTime < 1 &&
         now.Name != ZorvanMotion::EmoteOneShotState;
}

template <class T, class F>
bool IsAny(F test) {
  return std::ranges::any_of(App::Current().Scenes().FindAll<T>(), test);
}

// What the user sees at one moment, as far as it can come to rest.
struct Moment {
  std::vector<CanvasItem> Items = CanvasList::Current().DrawnItems();
  Vector3 CameraPlace;
  Quaternion CameraTurn;
  std::vector<std::pair<const CharacterBase*, Vector3>> Visitors;
  bool IsAnyOnItsWay = false;
  bool IsLoading = false;

  Moment() {
    if (const Camera* camera = Camera::Main()) {
      CameraPlace = camera->Owner()->Position();
      CameraTurn = camera->Owner()->Rotation();
    }
    for (const CharacterBase* visitor : App::Current().Scenes().FindAll<CharacterBase>()) {
      Visitors.emplace_back(visitor, visitor->Owner()->Position());
    }
    AnimationSystem::Current().Animators.ForEach(
        [&](const Animator& body) { IsAnyOnItsWay |= IsOnItsWay(body); });
    IsLoading = IsAny<PictureSlot>([](const PictureSlot* slot) {
                  return slot->State() == PictureState::Loading;
                }) ||
                IsAny<VideoPlayer>([](const VideoPlayer* film) {
                  return film->IsPlaying() && !film->IsPrepared();
                });
  }
};

Rect PlaceOf(const CanvasItem& item) {
  return item.Place.Around(item.Area).Intersection(item.Clip);
}

// Its pictures follow each other as long as it plays.
bool IsOnlyAnotherPicture(const CanvasItem& before, const CanvasItem& now) {
  CanvasItem same = before;
  same.Version = now.Version;
  const auto* image = dynamic_cast<const RawImage*>(now.Graphic);
  return image && image->GetTexture() && same == now &&
         IsAny<VideoPlayer>([&](const VideoPlayer* film) {
           return film->Picture() == image->GetTexture();
         });
}

bool HaveCanvasesMoved(const Moment& before, const Moment& now) {
  std::unordered_map<const Graphic*, const CanvasItem*> former;
  for (const CanvasItem& item : before.Items) former.emplace(item.Graphic, &item);
  float area = 0;
  for (const CanvasItem& item : now.Items) {
    const auto found = former.extract(item.Graphic);
    if (found && (*found.mapped() == item || IsOnlyAnotherPicture(*found.mapped(), item))) continue;
    const Rect place = PlaceOf(item);
    area += place.Width * place.Height;
  }
  for (const auto& [graphic, item] : former) {
    const Rect place = PlaceOf(*item);
    area += place.Width * place.Height;
  }
  const Screen& screen = Screen::Current();
  return area > SmallPart * static_cast<float>(screen.Width()) * static_cast<float>(screen.Height());
}

bool HaveVisitorsMoved(const Moment& before, const Moment& now) {
  return !std::ranges::equal(before.Visitors, now.Visitors, [](const auto& one, const auto& other) {
    return one.first == other.first && Vector3::Distance(one.second, other.second) < 0.01f;
  });
}

bool IsAtRest(const Moment& before, const Moment& now) {
  return !now.IsLoading && !now.IsAnyOnItsWay && !HaveVisitorsMoved(before, now) &&
         Vector3::Distance(before.CameraPlace, now.CameraPlace) < 0.01f &&
         Quaternion::Angle(before.CameraTurn, now.CameraTurn) < 0.2f &&
         !HaveCanvasesMoved(before, now);
}

}  // namespace

void AwaitCityAnswers(AppDriver& app) {
  app.WaitUntilGone("loadingObject");
}

void AwaitRest(AppDriver& app) {
  const App::Scope scope(app.GetApp());
  AwaitCityAnswers(app);
  Moment before;
  int rested = 0, pauses = 0;
  for (int looks = 0; looks < MostLooks && rested < LooksAtRest; ++looks) {
    app.Frames(FramesBetweenLooks);
    AwaitCityAnswers(app);
    Moment now;
    if (now.IsLoading && ++pauses <= MostPauses) {
      std::this_thread::sleep_for(PauseWhileLoading);
      --looks;
    }
    rested = IsAtRest(before, now) ? rested + 1 : 0;
    before = std::move(now);
  }
}

}  // namespace Zorvan
