#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class Image;
class PartsMenuBase;
class Toggle;
class UIToggle;

// A tab: its menu shows while it is on.
class SelectPartsMenuToggle : public Component {
 public:
  SelectPartsMenuToggle();
  ~SelectPartsMenuToggle() override;

  // 0 for the tab of a category.
  std::int64_t CollaboId = 0;

  Toggle& MenuToggle() const;
  void Set(PartsMenuBase* menu, std::int64_t collaboId);
  // Tab and menu, without a sound.
  void SetShown(bool isShown);
  void OnChangeValue(bool flag);
  Task<> LoadThumbnail(std::string path);

 private:
  ELEMENT(UIToggle, _menuToggle);
  ELEMENT(Image, _thumbnail);
  ELEMENT_LIST(Text, _label, 2);
  Ref<PartsMenuBase> _partsMenu;
};

}  // namespace Zorvan
