/*
 * Supplies the asset base class with the key of each avatar row and a test for rows whose term is
 * over.
 */
#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/tables/AvatarTables.h"

namespace Zorvan {

struct MasterVrAvatarExtensions {
  // The comparison is strict, so a row whose CloseAt equals the current server time is not closed
  // yet.
  static bool IsClosed(const MasterVrAvatar& row) { return row.CloseAt < ServerDateTime::Now(); }
  static String GetAssetKey(const MasterVrAvatar& row) { return row.AvatarId; }
};

class MasterVrAvatarController
    : public MasterAssetController<MasterVrAvatar, MasterVrAvatarExtensions::GetAssetKey,
                                   MasterVrAvatarExtensions::IsClosed> {
 public:
  using MasterAssetController::MasterAssetController;

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
