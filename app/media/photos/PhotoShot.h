#pragma once

#include <memory>

#include "engine/core/Task.h"

namespace Zorvan {

class Camera;
class Canvas;
class Texture;

// A picture of this very moment as the camera sees it, with a canvas over it. It has the screen's
// shape and is finer than what the screen shows, however slowly the world is drawn there: that
// happens on other threads, while the app goes on.
Task<std::shared_ptr<Texture>> TakePhotoAsync(Ref<Camera> camera, Ref<Canvas> over);

}  // namespace Zorvan
