/*
 * Keeps the builders by key and runs the matching one for each object asked for; a key has to be
 * registered before it can be instantiated.
 */
#include "engine/realtime/ReplicatedTemplates.h"

#include "engine/core/AppStatic.h"
#include "engine/realtime/ReplicatedObject.h"

namespace Zorvan {

namespace {

AppStatic<std::map<std::string, ReplicatedTemplates::Build>> Builds;

}  // namespace

// A key registered again takes the new builder.
void ReplicatedTemplates::Register(const std::string& key, Build build) {
  (*Builds)[key] = std::move(build);
}

std::vector<std::string> ReplicatedTemplates::Keys() {
  std::vector<std::string> keys;
  // Sorted by key, not in order of registration.
  for (const auto& [key, build] : *Builds) keys.push_back(key);
  return keys;
}

ReplicatedObject* ReplicatedTemplates::Instantiate(const std::string& key) {
  const auto found = Builds->find(key);
  return found == Builds->end() ? nullptr : found->second()->GetOrAdd<ReplicatedObject>();
}

}  // namespace Zorvan
