/*
 * Pairs a plain record with the list row that shows it, the record type being what the row's base
 * class is built on.
 */
#pragma once

#include <string>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// An archived stream.
struct ArchiveScrollData {
  std::string ThumbnailAddress;
  std::string CreateDate;

  // Records are equal when both the address and the date text match.
  bool operator==(const ArchiveScrollData&) const = default;
};

class ArchiveScrollItem : public ScrollItemBase<ArchiveScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const ArchiveScrollData& data) override;

 private:
  ELEMENT(Image, _thumbnail);
  ELEMENT(Text, _createData);
  ELEMENT(Button, _buttonSelfPanel);
};

}  // namespace Zorvan
