#include "app/events/expo/doctor/ExpoDoctorFeature.h"

#include "app/events/expo/doctor/ExpoDoctorNPCController.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddExpoDoctorFeature() {
  ComponentKinds::Add<ExpoDoctorNPCController>("ExpoDoctorNPCController");
}

}  // namespace Zorvan
