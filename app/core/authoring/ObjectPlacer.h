#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>

#include "engine/core/SceneObject.h"
#include "engine/render/LODGroup.h"

namespace Zorvan {

class Material;

// Marks where the placement tool has laid out a scene's objects, and keeps what the tool was told.
// The camera that was used for it must not show the running app.
class ObjectPlacer : public Component {
 public:
  enum class GIMode : std::int32_t { ReceiveLightmaps = 1, ReceiveLightProbes = 2 };

  // The objects below it say where things go.
  Ref<SceneObject> LocatorObject;
  std::string FbxDirPath;
  std::string VariantDirPath;
  Ref<SceneObject> InstantiateRoot;

  std::string NearObjShader, MiddleObjShader, EmissiveObjShader;
  // All far things share it.
  std::shared_ptr<Material> FarMat;
  GIMode MainGIMode = GIMode::ReceiveLightmaps;
  GIMode MiddleGIMode = GIMode::ReceiveLightProbes;
  GIMode FarGIMode = GIMode::ReceiveLightProbes;
  GIMode PropGIMode = GIMode::ReceiveLightProbes;
  bool UseEmissionMap = false;

  bool IsApplyLodTemplates = false;
  Ref<LODGroup> DefaultLodGroup, SubLodGroup, PropLodGroup, PropOnlyLOD0Group;
  // Leaves out what the layout has no name for.
  bool IsExactMatchForLayout = false;

  Ref<SceneObject> DebugCam;

  // What the tool fills in each material.
  std::string PropIdMainTex = "_BaseMap";
  std::string PropIdColor = "_BaseColor";
  std::string PropIdNormalTex = "_BumpMap";
  std::string PropIdEmissionTex = "_EmissionMap";

  // The ends of names that say what a thing is.
  std::string SuffixFarObj = "_far";
  std::string SuffixMiddleObj = "_mid";
  std::string SuffixPropObj = "_prp";
  std::string SuffixRepeatObj = "_rep";
  std::string SuffixEmiMat = "_emi";
  std::array<std::string, 3> SuffixListLOD{"LOD0", "LOD1", "LOD2"};

  std::string DirNameMaterial = "Materials";
  std::string DirNameTemplate;
  bool IsOverwriteTemplates = false;

 protected:
  void OnCreate() override {
    if (DebugCam) DebugCam->SetActive(false);
  }
};

}  // namespace Zorvan
