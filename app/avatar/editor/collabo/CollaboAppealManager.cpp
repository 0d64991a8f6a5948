/*
 * Holds the banners of the collaborations whose period includes the present, and replaces them
 * once a start or an end has passed. A loop begun on the first frame wakes at intervals and
 * compares the clock with _nextUpdate; Rebuild renews that time, the open ids and the banners
 * together.
 */
#include "app/avatar/editor/collabo/CollaboAppealManager.h"

#include <algorithm>

#include "app/avatar/editor/collabo/CollaboAppeal.h"
#include "engine/assets/Template.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

DateTime Now() {
  return App::Current().Time().WallClock();
}

DateTime Parsed(const std::string& text) {
  const std::optional<DateTime> time = DateTime::Parse(text);
  // All rows are parsed before the first banner is made, so an unreadable time leaves Rebuild with
  // none.
  if (!time) throw std::invalid_argument("\"" + text + "\" is no time of a collaboration");
  return *time;
}

}  // namespace

void CollaboAppealManager::OnCreate() {
  CollaboDatas = AssetLoader::Current().Load<CollaboDataBase>("Create/Collaborations");
}

Task<> CollaboAppealManager::KeepUpToDateAsync() {
  Rebuild();
  while (true) {
    co_await Delay(60, LifeToken());
    if (Now() > _nextUpdate) Rebuild();
  }
}

void CollaboAppealManager::Rebuild() {
  _content->DestroyChildren();
  _openCollabIds.clear();
  const DateTime now = Now();
  // Stays at the maximum when no change lies ahead. For a period from 10:00 to 12:00 it becomes
  // 10:00 at nine, 12:00 at eleven.
  _nextUpdate = DateTime::MaxValue();
  for (CollaboData& row : CollaboDatas->CreateAvatarMotionDatas) {
    row.StartAt = Parsed(row.StringStartAt);
    row.EndAt = Parsed(row.StringEndAt);
    for (const DateTime change : {row.StartAt, row.EndAt}) {
      if (change > now) _nextUpdate = std::min(_nextUpdate, change);
    }
  }
  for (const CollaboData& row : CollaboDatas->CreateAvatarMotionDatas) {
    // The start belongs to the period, the end does not: at 12:00 sharp it is over.
    if (now < row.StartAt || now >= row.EndAt) continue;
    auto* banner = Template::Instantiate<CollaboAppeal>("Create/CollaboAppeal", _content);
    banner->SetActive(false);
    banner->SetData(row.ImagePath, row.CollaboId);
    _openCollabIds.push_back(row.CollaboId);
  }
}

void CollaboAppealManager::SetAppear(bool isON, std::int64_t collaboId) {
  for (SceneObject* banner : _content->Children()) {
    banner->SetActive(isON && banner->Get<CollaboAppeal>()->CollaboId() == collaboId);
  }
}

std::string CollaboAppealManager::GetThumbnailPath(std::int64_t collaboId) const {
  for (const CollaboData& row : CollaboDatas->CreateAvatarMotionDatas) {
    if (row.CollaboId == collaboId) return row.ThumbnailPath;
  }
  return "";
}

}  // namespace Zorvan
