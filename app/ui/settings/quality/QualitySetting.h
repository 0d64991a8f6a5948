#pragma once

#include "app/core/StoredValue.h"
#include "app/ui/settings/quality/QualityPrefs.h"

namespace Zorvan {

// One stored choice about how well the world is drawn.
class QualitySetting {
 public:
  explicit QualitySetting(Prefs::Integer stored) : _value(stored) {
    _value.SubscribeChanges(nullptr, [this] { ApplySetting(); });
  }
  virtual ~QualitySetting() = default;

  std::int32_t Value() const { return _value.Value(); }
  // Another value is applied at once.
  void SetValue(std::int32_t value) { _value.Set(value); }
  virtual void ApplySetting() = 0;

 private:
  StoredValue<std::int32_t> _value;
};

// A switch that others follow.
class ObservedQualitySetting : public QualitySetting {
 public:
  using QualitySetting::QualitySetting;

  bool IsOn() const { return Value() == 1; }
  // Tells its value at once, and again at every application.
  Stream<bool>& IsOnObservable() { return _isOnSubject; }
  void ApplySetting() override { _isOnSubject.Publish(IsOn()); }

 private:
  ReplaySubject<bool> _isOnSubject;
};

struct FXAASetting : QualitySetting {
  FXAASetting() : QualitySetting(Prefs::QualityFXAA) {}
  void ApplySetting() override;
};

// Bloom, and the depth that full-screen effects need.
struct VisualEffectSetting : QualitySetting {
  VisualEffectSetting() : QualitySetting(Prefs::QualityVisualEffect) {}
  void ApplySetting() override;
  static void ApplyBloomActive(bool active);
  static void ApplyDepthTextureSupport(bool active);
};

struct HDRSetting : QualitySetting {
  HDRSetting() : QualitySetting(Prefs::QualityHDR) {}
  void ApplySetting() override;
};

struct LipSyncSetting : ObservedQualitySetting {
  LipSyncSetting() : ObservedQualitySetting(Prefs::QualityLipSync) {}
};

// 0 is 30 frames a second, 1 is 60.
struct FPSSetting : QualitySetting {
  FPSSetting() : QualitySetting(Prefs::NewFPSResolution) {}
  void ApplySetting() override;
};

// 0 is the screen's own, then full HD, HD and SD; never more than the screen has.
struct ResolutionSetting : QualitySetting {
  ResolutionSetting() : QualitySetting(Prefs::QualityResolution) {}
  void ApplySetting() override;
};

// Far buildings as plain boxes.
struct SimplifySetting : ObservedQualitySetting {
  SimplifySetting() : ObservedQualitySetting(Prefs::QualitySimplify) {}
};

}  // namespace Zorvan
