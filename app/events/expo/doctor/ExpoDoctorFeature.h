#pragma once

namespace Zorvan {

// The guide of the Expo, and the report on one's stamps.
void AddExpoDoctorFeature();

}  // namespace Zorvan
