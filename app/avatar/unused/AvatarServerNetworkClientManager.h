#pragma once

#include <string>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Asks the outside server of avatar assets whether there is something newer, and blocks the screen
// meanwhile.
class AvatarServerNetworkClientManager : public Component {
 public:
  void StartApiCheckaseet(float version) { CheckAssetAsync(version).Forget(); }
  void StartApiCheckver(float version) { CheckVersionAsync(version).Forget(); }
  static void AppearErrorDialog(std::string title, std::string message);
  static std::string ChangeErrorCodeToString(int) { return ""; }

  bool IsProc() const { return _isProc; }
  bool IsFinish() const { return _isFinish; }
  bool IsSuccess() const { return _isSuccess; }
  bool IsNewAsset() const { return _isNewAsset; }
  const std::string& DownloadUrl() const { return _downloadUrl; }
  bool IsNewAppli() const { return _isNewAppli; }

 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override { Block(_isProc); }
  void OnDestroyed() override { Block(false); }

 private:
  Task<> CheckAssetAsync(float version);
  Task<> CheckVersionAsync(float version);
  void SetRunning(bool isRunning);
  void Block(bool isBlocking);

  OPTIONAL_ELEMENT(SceneObject, _invalidTap);
  std::string _downloadUrl;
  bool _isBlocking = false;
  bool _isProc = false;
  bool _isFinish = false;
  bool _isSuccess = false;
  bool _isNewAsset = false;
  bool _isNewAppli = false;
};

}  // namespace Zorvan
