#pragma once

#include "engine/assets/Element.h"
#include "engine/render/MeshRenderer.h"
#include "engine/timeline/TimelinePlayer.h"
#include "engine/video/VideoPlayer.h"

namespace Zorvan {

// The film behind a programme. It keeps to the programme's time, whenever somebody comes in.
//   StageFilm film=@show/midnight_rocket programme=.
class StageFilm : public Component {
 public:
  static void RegisterKind();

 protected:
  void OnEnabled() override;
  void OnEachFrame() override;

 private:
  std::shared_ptr<VideoClip> _film;
  ELEMENT(MeshRenderer, _screen);
  ELEMENT(VideoPlayer, _videoPlayer);
  ELEMENT(TimelinePlayer, _programme);
  // Until the picture of a time is there, the player tells the one before.
  double _soughtAt = -1;
};

}  // namespace Zorvan
