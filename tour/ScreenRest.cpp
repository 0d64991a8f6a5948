#include "tour/ScreenRest.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <unordered_map>
#include <vector>

#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/SceneManager.h"
#include "engine/drive/AppDriver.h"
#include "engine/render/Camera.h"
#include "engine/ui/CanvasList.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// Half a second at rest, or three seconds without. What somebody puts on comes some frames after the tap.
constexpr int FramesBetweenLooks = 3, LooksAtRest = 10, MostLooks = 60;
// What loads takes real time, which the frames would use up at once.
constexpr std::chrono::milliseconds PauseWhileLoading(40);
// A clock or a caret is no reason to wait.
constexpr float SmallPart = 0.005f;

// What the user sees at one moment, as far as it can come to rest.
struct Look {
  std::vector<CanvasItem> Items = CanvasList::Current().DrawnItems();
  Vector3 CameraPlace;
  Quaternion CameraTurn;
  bool IsLoading = false;

  Look() {
    if (const Camera* camera = Camera::Main()) {
      CameraPlace = camera->Owner()->Position();
      CameraTurn = camera->Owner()->Rotation();
    }
    IsLoading = std::ranges::any_of(
        App::Current().Scenes().FindAll<PictureSlot>(),
        [](const PictureSlot* slot) { return slot->State() == PictureState::Loading; });
  }
};

Rect PlaceOf(const CanvasItem& item) {
  return item.Place.Around(item.Area).Intersection(item.Clip);
}

bool HaveCanvasesMoved(const Look& before, const Look& now) {
  std::unordered_map<const Graphic*, const CanvasItem*> former;
  for (const CanvasItem& item : before.Items) former.emplace(item.Graphic, &item);
  float area = 0;
  for (const CanvasItem& item : now.Items) {
    const auto found = former.extract(item.Graphic);
    if (found && *found.mapped() == item) continue;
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

bool IsAtRest(const Look& before, const Look& now) {
  return !now.IsLoading && Vector3::Distance(before.CameraPlace, now.CameraPlace) < 0.01f &&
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
  Look before;
  int rested = 0;
  for (int looks = 0; looks < MostLooks && rested < LooksAtRest; ++looks) {
    app.Frames(FramesBetweenLooks);
    AwaitCityAnswers(app);
    Look now;
    if (now.IsLoading) std::this_thread::sleep_for(PauseWhileLoading);
    rested = IsAtRest(before, now) ? rested + 1 : 0;
    before = std::move(now);
  }
}

}  // namespace Zorvan
