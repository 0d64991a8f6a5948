#pragma once

#include <vector>

#include "app/media/screens/DisplayOperator.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class AudioEmitter;
class NetworkDisplayModel;
class Renderer;
class VideoPlayer;

// A board that shows what a moderator has chosen for everybody in the session: a picture or a film.
//   object board at=0,3,8
//     DisplayController imageRenderer=picture videoPlayer=film audioSource=film
//     object picture scale=4.8,2.7,1
//       MeshRenderer shape=quad shader=Unlit shadows=off
//     object film scale=4.8,2.7,1 at=0,0,-0.02
//       MeshRenderer shape=quad shader=Unlit shadows=off
//       AudioEmitter
//       VideoPlayer
class DisplayController : public Component {
 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  void OnNetworkDisplayModelSpawned(NetworkDisplayModel& model);
  void OnDisplayItemIdChanged(std::int32_t itemId);

  std::vector<std::unique_ptr<DisplayOperator>> DisplayOperators;
  // None has this one, so that the board begins black.
  std::int32_t _itemId = -1;

  ELEMENT(Renderer, _imageRenderer);
  ELEMENT(VideoPlayer, _videoPlayer);
  ELEMENT(AudioEmitter, _audioSource);
};

}  // namespace Zorvan
