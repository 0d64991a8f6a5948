/*
 * Hands a nameplate panel what it shows of one networked avatar: a position, and streams for the
 * name, the badges and the rest. The view makes it at the spawn, and registers it with the panel
 * after a body has been put on.
 */
#pragma once

#include "app/ui/global/nameplates/INameplateSource.h"

namespace Zorvan {

class LiveCharacter;
class NetworkAvatarModel;
class SceneObject;

class NetworkAvatarNameplateSource : public INameplateSource {
 public:
  explicit NetworkAvatarNameplateSource(NetworkAvatarModel& model);

  // The plate floats so far above this object.
  void SetupPositionSource(Ref<SceneObject> reference, float offset);
  // Held as a bare pointer, so the caller keeps the stream alive; before this call
  // VisitorSummary() gives null.
  void SetVisitorSummary(Stream<Box<LiverListenerSummary>>* summary) { _visitorSummary = summary; }

  bool IsEnable() const override;
  bool IsRemote() const override { return _isRemote; }
  Vector3 Position() const override;
  Stream<std::string>* Name() override;
  Stream<std::string>* BadgeIds() override;
  Stream<SystemAuthority>* Authorities() override;
  Stream<bool>* IsLive() override;
  Stream<std::string>* CharacterId() override;
  Stream<Zorvan::VoiceState>* VoiceState() override;
  Stream<Box<LiverListenerSummary>>* VisitorSummary() override { return _visitorSummary; }

 private:
  Ref<NetworkAvatarModel> _model;
  Ref<LiveCharacter> _character;
  Ref<SceneObject> _reference;
  Stream<Box<LiverListenerSummary>>* _visitorSummary = nullptr;
  float _offset = 0;
  bool _isRemote;
};

}  // namespace Zorvan
