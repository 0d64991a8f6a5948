#pragma once

namespace Zorvan {

// The room for one, where a take is recorded, mixed and uploaded.
void AddBoothFeature();

}  // namespace Zorvan
