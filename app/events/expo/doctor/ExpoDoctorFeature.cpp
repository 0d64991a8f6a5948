#include "app/events/expo/doctor/ExpoDoctorFeature.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/events/expo/doctor/ExpoDoctorNPCController.h"
#include "app/masterdata/controllers/MasterShareCardController.h"
#include "app/user/UserData.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddExpoDoctorFeature(MainSystem& mainSystem) {
  ComponentKinds::Add<ExpoDoctorNPCController>("ExpoDoctorNPCController");
  // The next user of this device would see its pictures, and share them as their own.
  mainSystem.PlayerData->User->ForgottenObservable().Subscribe(
      &MasterShareCardExtensions::DeleteLocalSaves);
}

}  // namespace Zorvan
