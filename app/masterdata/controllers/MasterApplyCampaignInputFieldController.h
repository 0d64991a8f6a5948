/*
 * Finds the input fields that belong together by their group id, and picks a field's name in the
 * fitting language.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterApplyCampaignInputFieldController
    : public MasterController<MasterApplyCampaignInputField> {
 public:
  using MasterController::MasterController;

  // Several fields can share a group, hence rows and not a single record; an unknown id gives
  // empty rows.
  Rows<const MasterApplyCampaignInputField*> GetRecordsByGroup(int32_t inputFieldGroupId) const {
    return Data().Where(&MasterApplyCampaignInputField::GroupId, inputFieldGroupId);
  }
};

struct MasterApplyCampaignInputFieldExtensions {
  static const String& LocalizedName(const MasterApplyCampaignInputField& field) {
    return Localized(field.Name, field.NameEn);
  }
};

}  // namespace Zorvan
