#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/core/SceneObject.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

class Animator;
class Graphic;
class Sprite;

enum class IconLook { Normal, Highlighted, Pressed, Selected, Disabled };

// How a control looks in each state. The control holds one and tells it of the pointer.
class Transition {
 public:
  enum TransitionType { Animation = 1, ColorTint = 2, SpriteSwap = 4, ParticleSystem = 8 };

  // Any combination. It counts as it is at the first event.
  int Type = 0;
  Ref<Zorvan::Animator> Animator;
  Ref<Graphic> TargetGraphicIcon;
  // A copy of it appears in its place.
  Ref<SceneObject> ClickedParticle;
  // By look. Where a look has no sprite, the picture stays.
  std::array<std::string, 5> StateNames;
  std::array<Color, 5> Colors;
  std::array<std::shared_ptr<const Sprite>, 5> Sprites;

  Transition() { Colors.fill(Color::White()); }

  void RegistEvent();
  void PointerClickTransition();
  void PointerUpTransition() { Show(IconLook::Pressed); }
  void PointerDownTransition() { Show(IconLook::Pressed); }
  void PointerEnterTransition() { Show(IconLook::Highlighted); }
  void PointerExitTransition() { Show(IconLook::Normal); }
  void DeselectTransition() { Show(IconLook::Normal); }
  // The next event brings another look back.
  void InteractableTransition(bool interactable);

  void Show(IconLook look);
  void Burst();

 private:
  bool Has(TransitionType kind);

  bool _registed = false;
  int _type = 0;
};

}  // namespace Zorvan
