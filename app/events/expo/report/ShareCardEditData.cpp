/*
 * Stores a report's work as JSON and its finished picture as a PNG, at paths derived from the
 * card. Reading the work and writing the picture run on a worker; the other two calls run on the
 * caller's thread.
 */
#include "app/events/expo/report/ShareCardEditData.h"

#include "app/masterdata/controllers/MasterShareCardController.h"
#include "engine/core/Tasks.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

Task<std::optional<ShareCardEditData>> ShareCardFiles::ReadWorkAsync(const MasterShareCard& card) {
  const std::string path = MasterShareCardExtensions::GetLocalSaveDataPath(card);
  // The path is worked out beforehand and captured by value, so the worker doesn't touch the card.
  return OnWorker([path, files = Platform::Current().Data()]() -> std::optional<ShareCardEditData> {
    const std::optional<std::string> text = files.Read(path);
    if (!text) return std::nullopt;
    try {
      return FromJson<ShareCardEditData>(*text);
    } catch (const JsonError&) {
      // Text that can't be parsed counts as no work, so the caller starts afresh instead of
      // failing.
      return std::nullopt;
    }
  });
}

void ShareCardFiles::WriteWork(const MasterShareCard& card, const ShareCardEditData& work) {
  Platform::Current().Data().Write(MasterShareCardExtensions::GetLocalSaveDataPath(card),
                                   ToJson(work));
}

bool ShareCardFiles::HasPicture(const MasterShareCard& card) {
  return Platform::Current().Data().Exists(MasterShareCardExtensions::GetLocalSaveImagePath(card));
}

Task<> ShareCardFiles::WritePictureAsync(const MasterShareCard& card, std::string png) {
  const std::string path = MasterShareCardExtensions::GetLocalSaveImagePath(card);
  return OnWorker(
      [path, png = std::move(png), files = Platform::Current().Data()] { files.Write(path, png); });
}

}  // namespace Zorvan
