/*
 * Switches two light effects with the host's voice. InitAsync creates both below a tagged object,
 * and OnEachFrame shows at most one of them: the video light goes before the answer light.
 */
#include "app/events/riddle/host/AiHostSpeaker.h"

#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

constexpr const char* PlaceTag = "Effect";
constexpr const char* VideoSpeakFx = "riddle/video_speak";
constexpr const char* AnswerSpeakFx = "riddle/answer_speak";

// Goes through the loaded scenes and their roots in order and stops at the first active match.
// With none, InitAsync creates no effects and Show has nothing to switch.
SceneObject* FindPlace() {
  for (const Scene* scene : App::Current().Scenes().Loaded()) {
    for (SceneObject* root : scene->Roots()) {
      const std::vector<SceneObject*> objects = root->Descendants();
      const auto found = std::ranges::find_if(objects, [](const SceneObject* each) {
        return each->Tag == PlaceTag && each->IsActive();
      });
      if (found != objects.end()) return *found;
    }
  }
  return nullptr;
}

void Show(const Ref<SceneObject>& effect, bool isShown) {
  // This runs in each frame, so the object is touched only when its state has to change.
  if (effect && effect->IsActiveSelf() != isShown) effect->SetActive(isShown);
}

}  // namespace

Task<> AiHostSpeaker::InitAsync(CancelToken token) {
  const Ref<SceneObject> place = FindPlace();
  if (!place) co_return;
  const auto light = [&](const char* key) {
    // An effect that can't be loaded stays empty, and the other still works.
    return OrNone(assets().InstantiateAsync(key, place.Get(), token), token);
  };
  _videoSpeakFxObj = co_await light(VideoSpeakFx);
  _answerSpeakFxObj = co_await light(AnswerSpeakFx);
  OnEachFrame();
}

void AiHostSpeaker::OnEachFrame() {
  Show(_videoSpeakFxObj, _speaksInVideo);
  Show(_answerSpeakFxObj, !_speaksInVideo && IsPlaying());
}

}  // namespace Zorvan
