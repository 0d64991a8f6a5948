/*
 * Keeps the objects of one session by id and brings them in line with the relay in both
 * directions. A local spawn waits among the requests until the relay answers with an id, while one
 * from another peer arrives with its state and begins at once. In a frame, BeginFrame takes the
 * time and tells of changes, Tick runs the objects, Flush sends what was written, and Render moves
 * the shown time on. Objects leave through End, or with the next BeginFrame when something else
 * has destroyed them.
 */
#include "engine/realtime/ReplicatedObjects.h"

#include <algorithm>

#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/realtime/RelayConnection.h"
#include "engine/realtime/ReplicatedState.h"
#include "engine/realtime/ReplicatedTemplates.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

namespace {

// More than a full place has.
constexpr std::size_t MostObjects = 1024;

}  // namespace

// Builds the object here first, inactive, and files it under a request number; the task ends when
// the SpawnAnswer with that number arrives. An unknown key throws before anything is filed or
// sent.
Task<Ref<ReplicatedObject>> ReplicatedObjects::SpawnAsync(const std::string& key,
                                                          const SpawnOptions& options,
                                                          const CancelToken& token) {
  ReplicatedObject* object = Instantiate(key);
  if (!object) throw std::invalid_argument("no networked template is registered as " + key);
  const CompletionSource<Ref<ReplicatedObject>> result(token);
  const std::uint32_t number = ++_lastRequest;
  _requests[number] = {object, result};
  SceneObject& root = *object->Owner();
  if (options.Position) root.SetPosition(*options.Position);
  if (options.Rotation) root.SetRotation(*options.Rotation);
  object->_inputAuthority = options.InputAuthority;
  // Both hooks run before the message is put together, so the place and first values that they
  // leave go out with it. Capture marks nothing as unsent, so a later Flush would not make up for
  // it.
  if (options.BeforeSpawn) options.BeforeSpawn(*object);
  object->BeforeSpawn();
  _runner.Send(Messages::Spawn{number,
                               options.UnlessExists,
                               {key, object->IsShared(), root.Position(), root.Rotation(),
                                options.InputAuthority, object->State().Capture()}});
  return result.GetTask();
}

// Does nothing for another object under the same id, or without the authority. The last writes go
// out ahead of the despawn. A shared object that may not go early stays until the relay's own
// Despawn ends it.
void ReplicatedObjects::Despawn(ReplicatedObject& object, bool allowPredicted) {
  if (Find(object.Id()) != &object || !object.HasStateAuthority()) return;
  Flush(object);
  _runner.Send(Messages::Despawn{object.Id()});
  // Somebody may just have taken a shared one; the relay then sends it anew.
  if (allowPredicted || !object.IsShared()) End(object.Id());
}

// Null too for an entry whose object was destroyed by other means; such entries stay until
// BeginFrame clears them.
ReplicatedObject* ReplicatedObjects::Find(ReplicatedObjectId id) const {
  const auto found = _objects.find(id);
  return found == _objects.end() ? nullptr : found->second.Get();
}

// A copy, so that code run for one object may spawn or end others without upsetting the loop. An
// object can still be destroyed before its turn, so callers test each Ref again.
std::vector<Ref<ReplicatedObject>> ReplicatedObjects::All() const {
  std::vector<Ref<ReplicatedObject>> objects;
  objects.reserve(_objects.size());
  for (const auto& [id, object] : _objects) {
    if (object) objects.push_back(object);
  }
  return objects;
}

// Settles a request once, since extract removes it. A new id goes to the waiting object. If the
// answer names one that stands already, the waiting object is destroyed and the caller gets the
// standing one. If the waiting object is gone, the relay is told to despawn the new one, which
// nothing here would stand for.
void ReplicatedObjects::On(const Messages::SpawnAnswer& answer) {
  const auto entry = _requests.extract(answer.Request);
  if (!entry) return;
  const auto& [object, result] = entry.mapped();
  if (answer.IsNew && object && !Find(answer.Object)) {
    _objects[answer.Object] = object;
    object->Begin(_runner, answer.Object, _runner.LocalPlayer());
    // The object may have ended or been destroyed during Begin, so both are checked again.
    if (object && object->IsSpawned()) Flush(*object);
  } else if (object) {
    Destroy(object->Owner());
  } else if (answer.IsNew) {
    _runner.Send(Messages::Despawn{answer.Object});
  }
  if (ReplicatedObject* spawned = Find(answer.Object)) {
    // Nobody would ever take a personal one away that nobody waits for any more.
    if (!result.TrySetResult(spawned) && answer.IsNew && !spawned->IsShared())
      Despawn(*spawned, true);
  } else if (answer.Object == 0) {
    result.TrySetFailure(
        std::make_exception_ptr(std::runtime_error("the session has too many objects")));
  } else {
    // An id with nothing behind it here, for instance because the waiting object was destroyed
    // before the answer came.
    result.TrySetCanceled();
  }
}

void ReplicatedObjects::On(const Messages::Spawned& spawned) {
  // Id 0 names no object, and a repeated id must not replace the one that stands.
  if (spawned.Object == 0 || Find(spawned.Object) || _objects.size() >= MostObjects) return;
  const Messages::ObjectDescription& description = spawned.Description;
  ReplicatedObject* object = Instantiate(description.Template);
  if (!object) return;
  // The relay doesn't know every template, and lets anybody move what was spawned as shared.
  if (object->IsShared() != description.IsShared) return Destroy(object->Owner());
  object->Owner()->SetPosition(description.Position);
  object->Owner()->SetRotation(description.Rotation);
  object->_inputAuthority = description.InputAuthority;
  // Has to precede Begin, so that the object starts with the writer's values and not with its own
  // initial ones.
  object->State().Restore(description.Slots);
  _objects[spawned.Object] = object;
  object->Begin(_runner, spawned.Object, spawned.Authority, spawned.Grant);
}

void ReplicatedObjects::On(const Messages::Despawn& despawn) {
  End(despawn.Object);
}

void ReplicatedObjects::On(const Messages::State& state) {
  ReplicatedObject* object = Find(state.Object);
  // Only the present holder is listened to: a late state of a former writer is dropped, and so is
  // any for an object that is now held here.
  if (!object || object->HasStateAuthority() || object->StateAuthority() != state.Writer) return;
  object->State().Apply(state, _now);
  // Told once the whole message is in, so that nobody is called between two of its slots.
  object->State().NotifyChanges();
}

void ReplicatedObjects::On(const Messages::Poses& poses) {
  for (const Messages::State& state : poses.States) On(state);
}

void ReplicatedObjects::On(const Messages::AuthorityChanged& change) {
  if (ReplicatedObject* object = Find(change.Object)) {
    object->OnAuthorityChanged(change);
  } else if (change.Authority == _runner.LocalPlayer()) {
    // Left behind by somebody whose app has things that no other knows. They would fill the session.
    _runner.Send(Messages::Despawn{change.Object});
  }
}

void ReplicatedObjects::On(const Messages::AuthorityRefused& refusal) {
  if (ReplicatedObject* object = Find(refusal.Object)) object->OnAuthorityRefused(refusal.Question);
}

void ReplicatedObjects::On(const Messages::InputAuthority& change) {
  if (ReplicatedObject* object = Find(change.Object)) object->_inputAuthority = change.Player;
}

void ReplicatedObjects::On(const Messages::RemoteCall& call) {
  if (ReplicatedObject* object = Find(call.Object)) object->Receive(call);
}

void ReplicatedObjects::OnIdentityChanged(PlayerRef player) {
  for (const auto& object : All()) {
    if (object && object->StateAuthority() == player) object->OnIdentityChanged();
  }
}

void ReplicatedObjects::BeginFrame(double now) {
  _lastFrame = std::exchange(_now, now);
  std::erase_if(_objects, [](const auto& entry) { return !entry.second; });
  for (const auto& object : All()) {
    if (object) object->State().NotifyChanges();
  }
}

void ReplicatedObjects::Tick() {
  for (const auto& object : All()) {
    if (object) object->Tick();
  }
}

// States that must arrive go out one by one inside the loop; the poses of all objects are gathered
// and follow in batches.
void ReplicatedObjects::Flush() {
  std::vector<Messages::State> poses;
  for (const auto& [id, object] : _objects) {
    if (object) Flush(*object, &poses);
  }
  for (Messages::Poses& batch : Messages::InBatches(std::move(poses))) {
    _runner.Send(std::move(batch));
  }
}

void ReplicatedObjects::Render() {
  for (const auto& object : All()) {
    if (!object) continue;
    // Comes first, so that ShownTime already belongs to this frame when the object renders.
    object->State().Advance(_now);
    object->Render();
  }
}

// Goes from the highest id down and looks at the map anew each round, as ending one object may
// remove others. Spawns still unanswered are cancelled, and their inactive objects destroyed.
void ReplicatedObjects::EndAll() {
  while (!_objects.empty()) End(_objects.rbegin()->first);
  for (const auto& [number, request] : std::exchange(_requests, {})) {
    if (request.Object) Destroy(request.Object->Owner());
    request.Result.TrySetCanceled();
  }
}

// It stays inactive, and so can't be found, until it is spawned.
ReplicatedObject* ReplicatedObjects::Instantiate(const std::string& key) {
  ReplicatedObject* object = ReplicatedTemplates::Instantiate(key);
  if (!object) return nullptr;
  object->Owner()->SetActive(false);
  App::Current().Scenes().KeepAcrossScenes(object->Owner());
  object->Prepare(key);
  return object;
}

// Without a list of poses everything goes reliably.
void ReplicatedObjects::Flush(ReplicatedObject& object, std::vector<Messages::State>* poses) {
  if (!object.HasStateAuthority()) return;
  // What changes again and again while others wait for their turn goes out once.
  const bool onlyPoses = poses && _runner.Connection()->IsHeldUp();
  ReplicatedState::Changes changes = object.State().TakeChanges(onlyPoses);
  if (changes.Values.empty()) return;
  // What a tick finds was moved by the frame before it, however long this one has taken. A change
  // made since that tick is newer, and may overtake the tick's poses.
  const auto moved = static_cast<std::uint32_t>(std::llround(_lastFrame * 1000));
  // Never goes back. With _lastFrame at 2.0 s a tick's poses carry 2000; a direct Flush after them
  // carries 2001, so a peer that has it ignores those poses for the same slots if they come later.
  object._latestState = std::max(moved, object._latestState + (poses ? 0 : 1));
  Messages::State state{.Time = object._latestState,
                        .Object = object.Id(),
                        .Values = std::move(changes.Values),
                        .Grant = object._grant};
  if (poses && changes.MayBeLost && Messages::FitsBatch(state)) {
    poses->push_back(std::move(state));
  } else {
    _runner.Send(std::move(state));
  }
}

// The entry leaves the map before the object hears of its end, so Find no longer returns it and a
// nested End of the same id does nothing.
void ReplicatedObjects::End(ReplicatedObjectId id) {
  const auto entry = _objects.extract(id);
  if (!entry || !entry.mapped()) return;
  const Ref<ReplicatedObject>& object = entry.mapped();
  object->End();
  if (object) Destroy(object->Owner());
}

}  // namespace Zorvan
