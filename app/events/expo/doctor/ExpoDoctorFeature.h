#pragma once

namespace Zorvan {

class MainSystem;

// The guide of the Expo, and the report on one's stamps.
void AddExpoDoctorFeature(MainSystem& mainSystem);

}  // namespace Zorvan
