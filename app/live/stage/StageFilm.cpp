#include "app/live/stage/StageFilm.h"

#include <cmath>

#include "engine/core/App.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

// Words that light up late are noticed, a leap in the picture too.
constexpr double MostFilmLag = 0.25, SecondsToSeek = 1;

}  // namespace

void StageFilm::RegisterKind() {
  ComponentKinds::Add<StageFilm>("StageFilm").Field("film", &StageFilm::_film);
}

// Until there is a picture, the hall's own shows behind the screen.
void StageFilm::OnEnabled() {
  _soughtAt = -1;
  _screen->SetEnabled(false);
}

void StageFilm::OnEachFrame() {
  _screen->SetEnabled(_videoPlayer->IsPlaying() && _videoPlayer->IsPrepared());
  if (!_film || !_programme->IsPlaying()) return;
  const double seconds = _programme->Time(), now = App::Current().Time().RealTime();
  if (!_videoPlayer->IsPlaying()) {
    // One that can't be played is not tried in each frame.
    if (seconds >= _film->Seconds() || now - _soughtAt < SecondsToSeek) return;
    _soughtAt = now;
    _videoPlayer->SetClip(_film);
    _videoPlayer->ShowOn(_screen);
    _videoPlayer->SetTime(seconds);
    _videoPlayer->Play();
  } else if (std::abs(_videoPlayer->Time() - seconds) > MostFilmLag &&
             now - _soughtAt > SecondsToSeek) {
    _videoPlayer->SetTime(seconds);
    _soughtAt = now;
  }
}

}  // namespace Zorvan
