/*
 * Keeps one entry per service class and makes the service once a session manager is there.
 * Registration and Initialize may come in either order: whichever is second starts the service.
 * CleanUp only disposes, and a later Initialize makes new services in the same entries.
 */
#include "app/realtime/session/LiveServices.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

struct Entry {
  std::type_index Type;
  std::function<std::unique_ptr<ILiveService>()> Make;
  std::unique_ptr<ILiveService> Service = {};
  bool IsDisposed = false;

  void Start(ILiveSessionManager& manager) {
    // A service left over from before CleanUp is destroyed here, when the new one takes its place.
    Service = Make();
    IsDisposed = false;
    Service->Initialize(manager);
  }
};

struct Registry {
  ILiveSessionManager* Manager = nullptr;
  std::vector<Entry> Entries;
};

AppStatic<Registry> Services;

}  // namespace

void LiveServices::Initialize(ILiveSessionManager& manager) {
  CleanUp();
  Services->Manager = &manager;
  for (Entry& entry : Services->Entries) entry.Start(manager);
}

// The services keep their memory: tasks of theirs may still be waiting while the app ends.
void LiveServices::CleanUp() {
  for (Entry& entry : Services->Entries) {
    if (entry.Service && !entry.IsDisposed) entry.Service->Dispose();
  }
  // Marked in a second pass, so that a service can still find the others while it is being
  // disposed.
  for (Entry& entry : Services->Entries) entry.IsDisposed = true;
  Services->Manager = nullptr;
}

void LiveServices::Register(std::type_index type,
                            std::function<std::unique_ptr<ILiveService>()> make) {
  if (std::ranges::count(Services->Entries, type, &Entry::Type) > 0) return;
  Services->Entries.push_back({type, std::move(make)});
  if (Services->Manager) Services->Entries.back().Start(*Services->Manager);
}

ILiveService* LiveServices::Find(std::type_index type) {
  const auto found = std::ranges::find(Services->Entries, type, &Entry::Type);
  // An entry that has not been started yet holds no service and gives null as well.
  return found == Services->Entries.end() || found->IsDisposed ? nullptr : found->Service.get();
}

}  // namespace Zorvan
