#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/masterdata/tables/NpcTables.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

struct MasterNpcExtensions {
  static const String& GetAssetKeys(const MasterNpc& npc) { return npc.AssetId; }
  static bool IsClosed(const MasterNpc& npc) { return OpenTermExtension::IsClose(npc); }
  static Term OpenTerm(const MasterNpc& npc) { return OpenTermExtension::OpenTerm(npc); }
  static Vector3 StartPosition(const MasterNpc& npc) {
    return {npc.StartX, npc.StartY, npc.StartZ};
  }
  static Quaternion StartRotation(const MasterNpc& npc) {
    return Quaternion::FromEuler({npc.RotateX, npc.RotateY, npc.RotateZ});
  }
  static const String& LocalizedLabelWords(const MasterNpc& npc) {
    return Localized(npc.LabelWords, npc.LabelWordsEn);
  }
  static const String& LocalizedPosterAssetId(const MasterNpc& npc) {
    return Localized(npc.PosterAssetId, npc.PosterAssetIdEn);
  }
  // The first row of its script that does this, or none.
  static const MasterNpcAi* FindAIAction(const MasterNpc& npc, NPCActionType type);
  static bool HasAIAction(const MasterNpc& npc, NPCActionType type) {
    return FindAIAction(npc, type) != nullptr;
  }
};

class MasterNpcController
    : public MasterAssetController<MasterNpc, MasterNpcExtensions::GetAssetKeys> {
 public:
  using MasterAssetController::MasterAssetController;

  // Whatever their terms.
  Rows<const MasterNpc*> GetRecordsByAreaId(int32_t areaId) const {
    return Data().Where(&MasterNpc::AreaId, areaId);
  }

  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override {
    return AssetKeys(GetRecordsByAreaId(area.Id));
  }
};

}  // namespace Zorvan
