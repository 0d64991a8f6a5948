#pragma once

#include <string>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

class AudioEmitter;
class VideoPlayer;

// Shows a film round and round on a screen in the street, as loud as the user wants media to be.
// The screen is hidden until the film is there, so that what hangs behind it shows till then.
//   object film at=0,9,-25
//     StreetFilm film=films/trailer
//     AudioEmitter minDistance=8 maxDistance=34
//     VideoPlayer screen=screen
//     object screen active=false
//       MeshRenderer shape=quad shader=Unlit
class StreetFilm : public Component {
 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;

 private:
  Task<> PlayAsync();

  TUNED(std::string, _film, "");
  ELEMENT(SceneObject, _screen);
  bool _isHeard = false;
};

}  // namespace Zorvan
