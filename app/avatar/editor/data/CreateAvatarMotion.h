/*
 * Describes the motions that can be bound to flicks and the bindings themselves. The table of
 * motions is read through FieldList; a chosen motion travels as a CreateMenuData entry and is
 * turned into a binding by SetDataInCreateMenuData.
 */
#pragma once

#include <string>
#include <vector>

#include "app/avatar/editor/data/CreateMenuData.h"
#include "engine/scene/DataAsset.h"

namespace Zorvan {

enum class EnumMotionTrigger { FlickUp, FlickDown, FlickLeft, FlickRight };

// A motion that may be bound to a flick.
struct CreateAvatarMotionData {
  std::int32_t PartsID = 0;
  std::string AnimeName;
  std::string MotionName;
  std::string ThumbnailPath;

  void Reset() { *this = {}; }
};

struct CreateAvatarMotionBase : DataAsset<CreateAvatarMotionBase> {
  std::vector<CreateAvatarMotionData> CreateAvatarMotionDatas;

  static Fields<CreateAvatarMotionBase> FieldList() {
    using Row = CreateAvatarMotionData;
    return Fields<CreateAvatarMotionBase>().Group("motion",
                                                  &CreateAvatarMotionBase::CreateAvatarMotionDatas,
                                                  Fields<Row>()
                                                      .Field("id", &Row::PartsID)
                                                      .Field("animation", &Row::AnimeName)
                                                      .Field("name", &Row::MotionName)
                                                      .Field("thumbnail", &Row::ThumbnailPath));
  }
};

// A motion that is bound to one, for as long as the editor is open.
struct CreateAvatarEquipMotion {
  std::int32_t PartsID = 0;
  std::string AnimeName;
  std::string MotionName;
  EnumMotionTrigger Trigger = EnumMotionTrigger::FlickUp;

  // Reads back what CreateMenuData::SetDataInMotionData stored: the animation from
  // ItemExplanation, the motion's name from ItemName. The values go in by position, so swapping
  // the two string members would still compile but mix them up.
  void SetDataInCreateMenuData(const CreateMenuData& entry, EnumMotionTrigger trigger) {
    *this = {entry.PartsID, entry.ItemExplanation, entry.ItemName, trigger};
  }
  // Leaves FlickUp as the trigger, so an empty binding is told by its PartsID of 0.
  void Reset() { *this = {}; }
};

}  // namespace Zorvan
