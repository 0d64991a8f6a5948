/*
 * Waits until a film in the visitor's scenes has reached the given second.
 */
#include "tour/FilmSteps.h"

#include <algorithm>

#include "engine/core/SceneManager.h"
#include "engine/video/VideoPlayer.h"
#include "tour/Visitor.h"

namespace Zorvan {

void AwaitFilm(Visitor& visitor, double seconds) {
  // A film that stands still does not count, even if it is far enough; of several films, one that
  // fits will do.
  const auto hasComeSoFar = [seconds](const VideoPlayer* film) {
    return film->IsPlaying() && film->Time() >= seconds;
  };
  visitor.Until(
      [&] {
        return std::ranges::any_of(visitor.GetApp().Scenes().FindAll<VideoPlayer>(), hasComeSoFar);
      },
      "the film", 60);
}

}  // namespace Zorvan
