#pragma once

namespace Zorvan {

// What has lost a part that it can't do without fails whenever it is asked for something, and with
// it whoever asks. So it leaves its place too; places are built without such gaps.
void LeaveOutWhatLostParts();

}  // namespace Zorvan
