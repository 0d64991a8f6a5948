#pragma once

#include "app/avatar/export/ZipGenerateManager.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class ClusterS3UploadApi;

// A button that exports the avatar and leads through its upload, for a screen that wants one:
//   Template::Instantiate<ClusterS3UploadManager>("Export/Upload", screen);
class ClusterS3UploadManager : public Component {
 public:
  ZipGenerateManager zipGenerateManager;

  void OnClickButton_ZipUpLoad() { UploadAsync().Forget(); }

 protected:
  void OnCreate() override;

 private:
  Task<> UploadAsync();
  Task<> SendAsync(std::string accessToken);
  static std::string MessageOf(const ClusterS3UploadApi& api);

  ELEMENT(Button, _uploadButton);
  // Takes all touches from the first press to the end.
  ELEMENT(SceneObject, _dontTouchFill);
  ELEMENT(SceneObject, _showWhenUploading);
  ELEMENT(Text, _uploadingText);
};

}  // namespace Zorvan
