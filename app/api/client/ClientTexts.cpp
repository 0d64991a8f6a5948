/*
 * Looks the text up at each call, so State must be set before.
 */
#include "app/api/client/ClientTexts.h"

#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"

namespace Zorvan {

std::string ClientText::operator()() const {
  return ClientHost::Current().State->Text(Key, Japanese);
}

}  // namespace Zorvan
