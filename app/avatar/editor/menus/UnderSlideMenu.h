#pragma once

#include <vector>

#include "app/core/SingletonComponent.h"
#include "engine/assets/Element.h"
#include "engine/core/Callback.h"
#include "engine/graphics/Color.h"

namespace Zorvan {

class Button;
class CanvasGroup;
class PalletMenuToggle;
class RectTransform;
class ToggleGroup;

// The palette of the hair and eye menus, which slides up from behind them.
class UnderSlideMenu : public SingletonComponent<UnderSlideMenu> {
 public:
  using OnColor = Callback<void(bool isOn, std::int32_t number)>;

  UnderSlideMenu();
  ~UnderSlideMenu() override;

  // Without `indices` a colour's number is its place. The chosen one is reported at once.
  void SetColor(const std::vector<Color>& colors, const OnColor& callback, std::int32_t selectColor,
                const std::vector<std::int32_t>& indices = {});
  // Without telling anybody. Those that are not `offered` are hidden.
  void ShowChosen(std::int32_t number, const std::vector<std::int32_t>& offered);
  void ResetColor();
  void Clear();

  void ColorButtonShow(bool flag);
  void OnColorMenu() { (_isShowMenu ? HideAsync() : ShowAsync()).Forget(); }
  Task<> ShowAsync() { return SlideAsync(true); }
  Task<> HideAsync() { return SlideAsync(false); }
  bool IsShowMenu() const { return _isShowMenu; }

 protected:
  void OnCreate() override;

 private:
  void CreateToggle(const Color& color, const OnColor& callback, std::int32_t number);
  Task<> SlideAsync(bool isUp);
  void SetRaised(bool isRaised);

  ELEMENT(SceneObject, _content);
  // Its height is how far the panel rises.
  ELEMENT(RectTransform, _baseTrans);
  ELEMENT(RectTransform, _moveContent);
  ELEMENT(Button, _colorShowButton);

  std::vector<Ref<PalletMenuToggle>> _palletList;
  bool _isShowMenu = false;
};

}  // namespace Zorvan
