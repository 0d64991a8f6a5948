/*
 * Supplies the archive feature's entry point; its body is empty.
 */
#include "app/karaoke/archive/ArchiveFeature.h"

namespace Zorvan {

void AddArchiveFeature() {}

}  // namespace Zorvan
