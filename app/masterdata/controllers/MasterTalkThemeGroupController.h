/*
 * Offers the lookup of a talk theme group's open row and the choice of its text by language.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TalkThemeTables.h"

namespace Zorvan {

class MasterTalkThemeGroupController : public MasterController<MasterTalkThemeGroup> {
 public:
  using MasterController::MasterController;

  // Several rows can share a GroupId with different terms. The result can change over time and may
  // be null.
  const MasterTalkThemeGroup* GetRecordByGroupIdWhereOpen(int32_t groupId) const;
};

struct MasterTalkThemeGroupExtensions {
  static const String& LocalizedTalkTheme(const MasterTalkThemeGroup& group) {
    return Localized(group.TalkTheme, group.TalkThemeEn);
  }
};

}  // namespace Zorvan
