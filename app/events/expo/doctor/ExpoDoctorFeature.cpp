#include "app/events/expo/doctor/ExpoDoctorFeature.h"

namespace Zorvan {

void AddExpoDoctorFeature() {}

}  // namespace Zorvan
