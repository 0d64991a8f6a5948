#pragma once

#include "app/ui/pictures/PictureSource.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class Graphic;

enum class PictureState {
  Empty,  // nothing was asked for
  Loading,
  Shown,
  Missing,  // there is no such picture, or it can't be had
};

// An image that shows many pictures in its life, such as one in a list's row:
//   PictureSlot::Show(_thumbnail, PictureSource::Item(row.MasterItemId));
// It clears at once, so that nobody sees the former row's picture; while there is none the image is
// switched off. The newest request wins, and what was loaded is released when the next one comes or
// the image goes. The picture that it shows already stays as it is.
class PictureSlot : public Component {
 public:
  // On the object of an Image or a RawImage, where the first call makes it.
  static PictureSlot& Of(Graphic* image);
  static void Show(Graphic* image, PictureSource picture) {
    Of(image).ShowAsync(std::move(picture)).Forget();
  }
  static void Clear(Graphic* image) { Show(image, {}); }

  // Ends when the picture shows or is known to be missing; cancelled when another one is asked for.
  Task<> ShowAsync(PictureSource picture);

  const PictureSource& Source() const { return _source; }
  PictureState State() const { return _state.Value(); }
  // For a sign that goes with it, such as "no picture".
  ObservableValue<PictureState>& StateObservable() { return _state; }

  // Shows whenever there is no picture.
  void SetStandIn(std::shared_ptr<const Sprite> sprite);
  // An Image takes the size of each picture.
  bool TakesNativeSize = false;

 protected:
  void OnDestroyed() override;

 private:
  Task<> LoadAsync(CancelToken token);
  void Put(std::shared_ptr<const Sprite> sprite);

  PictureSource _source;
  ObservableValue<PictureState> _state{PictureState::Empty};
  std::shared_ptr<const Sprite> _standIn;
  Task<> _loading;
  CancelSource _latest;
  std::shared_ptr<void> _held;
};

}  // namespace Zorvan
