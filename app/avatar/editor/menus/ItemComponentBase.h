#pragma once

#include "app/avatar/editor/data/CreateMenuData.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Button;
class Image;

// A tile of a parts menu.
class ItemComponentBase : public Component {
 public:
  ItemComponentBase();
  ~ItemComponentBase() override;

  const CreateMenuData& MenuData() const { return _menuData; }
  virtual void SetData(const CreateMenuData& entry);
  // Another item has pushed this one out.
  virtual void DeselectItem() {}
  // Shows the banner of its collaboration, if it has one.
  void onEventToggle(bool isOn) const;

  // The picture is released with `holder`: a tile may never have been active.
  Task<> LoadIconAsync(Ref<SceneObject> holder, CancelToken token);
  void LoadIcon();
  void ChangeIcon(const std::string& path);

  // `name` is what the user wears and what rules this one out.
  void SetDisable(bool flag, std::string name);
  bool IsDisable() const;

 private:
  void ShowMarks();
  void OpenExclusionDialog() const;

  ELEMENT(Image, _iconImage);
  ELEMENT(SceneObject, _nftObj);
  ELEMENT(SceneObject, _collaboObj);
  ELEMENT(SceneObject, _emoteObj);
  ELEMENT(SceneObject, _groupEmoteObj);
  ELEMENT(SceneObject, _bgmIcon);
  ELEMENT(Button, _disableButton);

  CreateMenuData _menuData;
  std::string _disableItemName;
  bool _isLoaded = false;
};

}  // namespace Zorvan
