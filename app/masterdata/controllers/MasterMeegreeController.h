#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

struct MasterMeegreeExtensions {
  static Term OpenTerm(const MasterMeegree& meegree) { return {meegree.OpensAt, meegree.ClosesAt}; }
  static bool IsClosed(const MasterMeegree& meegree) { return OpenTerm(meegree).IsClose(); }
  static const String& LocalizedName(const MasterMeegree& meegree) {
    return Localized(meegree.Name, meegree.NameEn);
  }
  static const String& LocalizedDescription(const MasterMeegree& meegree) {
    return Localized(meegree.Description, meegree.DescriptionEn);
  }
  static const String& LocalizedPerformerName(const MasterMeegree& meegree) {
    return Localized(meegree.PerformerName, meegree.PerformerNameEn);
  }
  static const String& LocalizedThumbnailAsset(const MasterMeegree& meegree) {
    return Localized(meegree.ThumbnailAsset, meegree.ThumbnailAssetEn);
  }
};

class MasterMeegreeController
    : public MasterAssetController<MasterMeegree, MasterMeegreeExtensions::LocalizedThumbnailAsset,
                                   MasterMeegreeExtensions::IsClosed> {
 public:
  using MasterAssetController::MasterAssetController;

  Rows<const MasterMeegree*> GetRecordsByAreaId(int32_t areaId) const {
    return Data().Where(&MasterMeegree::AreaId, areaId);
  }
  Rows<const MasterMeegree*> GetRecordsByWaitingAreaId(int32_t areaId) const {
    return Data().Where(&MasterMeegree::WaitingAreaId, areaId);
  }
  Rows<const MasterMeegree*> GetRecordsByGiftingAreaId(int32_t areaId) const {
    return Data().Where(&MasterMeegree::GiftingAreaId, areaId);
  }
  // The events that are open at the time of the call, whenever the rows are walked.
  Rows<const MasterMeegree*> GetOpeningRecords() const;

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
