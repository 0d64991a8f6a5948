#pragma once

namespace Zorvan {

// What a show is made of: programmes, lasers, lights.
void AddStageFeature();

}  // namespace Zorvan
