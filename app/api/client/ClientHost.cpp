/*
 * Hands out the ClientHost behind one AppStatic, made on the first call.
 */
#include "app/api/client/ClientHost.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

ClientHost& ClientHost::Current() {
  static const AppStatic<ClientHost> host;
  return *host;
}

}  // namespace Zorvan
