#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "desktop/gallery/PictureFolder.h"
#include "engine/core/Task.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A tile of the gallery: a folder by its name, or a picture. One that can't be read shows a sign
// and takes no tap.
class PictureItem : public ScrollItemBase<PictureFile> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const PictureFile& file) override;

 private:
  Task<> ShowPictureAsync(PictureFile file);
  void ShowSign(const std::string& icon);
  void AllowTap(bool isAllowed);

  ELEMENT(Image, _sign);
  ELEMENT(Text, _nameText);
  ELEMENT(RawImage, _picture);
};

}  // namespace Zorvan
