/*
 * Keeps, for each kind of room, the functions that make its panel views, and runs them under a
 * given parent in the order they were added.
 */
#include "app/karaoke/roomview/KaraokeRoomContents.h"

#include <map>
#include <vector>

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::map<KaraokeRoomKind, std::vector<std::function<void(SceneObject*)>>>>
    ContentMakers;

}  // namespace

void KaraokeRoomContents::Add(KaraokeRoomKind kind, Maker maker) {
  (*ContentMakers)[kind].push_back(std::move(maker));
}

void KaraokeRoomContents::Build(KaraokeRoomKind kind, SceneObject* parent) {
  for (const Maker& make : (*ContentMakers)[kind]) make(parent);
}

}  // namespace Zorvan
