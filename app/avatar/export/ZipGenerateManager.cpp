/*
 * Renders a picture of the avatar, has the exporter write the model, and packs both into one
 * archive in the app's data folder. GeneratePostZip fixes the order of the steps, and they hand
 * their results on through files at the ExportFiles paths, so GenerateZip knows a failed step by
 * its absent file.
 */
#include "app/avatar/export/ZipGenerateManager.h"

#include "app/avatar/export/DBG_Log.h"
#include "app/avatar/export/ExportFiles.h"
#include "engine/core/AtEnd.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "engine/scene/Thing.h"
#include "engine/store/FileStore.h"
#include "engine/store/Zip.h"

namespace Zorvan {

namespace {
const FileStore& ExportFolder() {
  return Platform::Current().Data();
}
}  // namespace

void CaptureThumbnail::CaptureAvatarThumbnail() const {
  const Ref<SceneObject> eye =
      AssetLoader::Current().Load<Thing>("Export/CaptureCamera")->Instantiate();
  const AtEnd captured([eye] { Destroy(eye); });
  Camera& camera = *eye->Get<Camera>();
  camera.Target = RenderTexture::Create(Width, Height);
  try {
    // The older picture goes first: a render or write that throws then leaves no picture, instead
    // of one of an earlier avatar.
    ExportFolder().Delete(ExportFiles::Thumbnail);
    camera.Render();
    ExportFolder().Write(ExportFiles::Thumbnail, camera.Target->ReadBack()->EncodePng());
    DBG_Log::DebugLog("Capture thumbnail");
  } catch (const std::runtime_error&) {
    DBG_Log::Error("サムネイル保存に失敗しました");
  }
}

void ZipGenerateManager::GeneratePostZip() const {
  ExportFolder().CreateFolder(ExportFiles::Folder);
  Capture.CaptureAvatarThumbnail();
  Exporter.ExportVRM();
  GenerateZip();
}

void ZipGenerateManager::GenerateZip() {
  ExportFolder().Delete(ExportFiles::Zip);
  const std::optional<std::string> avatar = ExportFolder().Read(ExportFiles::Vrm);
  const std::optional<std::string> thumbnail = ExportFolder().Read(ExportFiles::Thumbnail);
  if (avatar) {
    std::vector<ZipEntry> entries{{ExportFiles::VRM_NAME, *avatar}};
    if (thumbnail) entries.push_back({ExportFiles::THUMBNAIL_NAME, *thumbnail});
    ExportFolder().Write(ExportFiles::Zip, WriteZip(entries));
  }
  // An avatar without a picture still gets its archive, but counts as an error, and the work file
  // stays in the folder.
  if (!avatar || !thumbnail) return DBG_Log::Error("データの読み込みに失敗しました");
  DBG_Log::DebugLog("Zip出力完了");
  ExportFolder().Delete(ExportFiles::Vrm);
  ExportFolder().Delete(ExportFiles::Thumbnail);
}

}  // namespace Zorvan
