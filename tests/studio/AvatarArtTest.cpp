/*
 * Holds the avatar art against the master data that names it and against measures of shape and
 * movement. Some tests dress the player, let frames pass and look at the scene; others read the
 * files directly and reckon with their vertices and poses. Both ways begin at the current master
 * data and asset loader, which the fixture's helpers reach, so new rows and files are mostly
 * covered without a change here. Lengths, speeds and budgets are written into the tests as numbers
 * and have to move with the art.
 */
#include "app/masterdata/controllers/MasterAvatarAccessoryController.h"
#include "app/masterdata/controllers/MasterAvatarBodyPartController.h"
#include "app/masterdata/controllers/MasterAvatarCostumeController.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "engine/assets/AssetLoader.h"
#include "engine/model/Glb.h"
#include "engine/model/ModelData.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "tests/app/avatar/motion/PlayerTest.h"

namespace Zorvan {
namespace {

// What the studio made, as the app downloads it and the city's rows name it.
class AvatarArtTest : public PlayerTest {
 protected:
  static MasterDataManager& Master() { return MasterDataManager::Current(); }
  // Three tables become one list of a common type, so that a test can go through all parts by
  // category.
  static std::vector<MasterAvatarPartData> Parts() {
    std::vector<MasterAvatarPartData> parts;
    for (const auto* row : Master().AvatarBodyPart->Data()) parts.emplace_back(*row);
    for (const auto* row : Master().AvatarCostume->Data()) parts.emplace_back(*row);
    for (const auto* row : Master().AvatarAccessory->Data()) parts.emplace_back(*row);
    return parts;
  }
  static ModelData Read(const std::string& key) {
    return ReadGlb(AssetLoader::Current().Read(key, ".glb .anim"));
  }
  // Returns only when the change of avatar is done, so what is looked up afterwards belongs to the
  // new outfit.
  void Wear(std::vector<std::int32_t> items) {
    Await(Player->ReplaceAvatarAsync(AvatarData{.ItemIds = std::move(items)}.ToAvatar()));
  }
  SceneObject& Node(std::string_view name) { return *Body().Owner()->FindDescendant(name); }

  // The skeleton of a clip's file, posed by it.
  static ModelData Posed(ModelData motion, float seconds) {
    // The motion comes in by value, so the caller's clip stays unposed and can be sampled again at
    // another time. Tracks that are neither position nor rotation leave the skeleton as it is.
    for (const AnimationTrack& track : motion.Animations.at(0).Tracks) {
      float v[4];
      track.Sample(seconds, v);
      ModelNode& node = motion.Nodes.at(motion.FindPath(track.Path));
      if (track.Kind == TrackKind::Position) node.Position = {v[0], v[1], v[2]};
      if (track.Kind == TrackKind::Rotation) node.Rotation = {v[0], v[1], v[2], v[3]};
    }
    return motion;
  }
  // The offset is in the bone's own space and turns with it; the result is in the space of the
  // model.
  static Vector3 PointOf(const ModelData& model, std::string_view bone, Vector3 offset = {}) {
    return model.MatrixOf(model.FindNode(bone)).MultiplyPoint(offset);
  }
  // The last key of the first track stands for the whole clip, so the tracks of a clip have to end
  // together.
  static float LengthOf(const ModelData& motion) {
    return motion.Animations.at(0).Tracks.at(0).Times.back();
  }
};

TEST_F(AvatarArtTest, EveryRowHasItsFiles) {
  std::vector<std::string> keys;
  for (const auto* row : Master().AvatarBodyPart->Data()) keys.push_back(row->AssetThumbnail);
  for (const auto* row : Master().AvatarCostume->Data()) keys.push_back(row->AssetThumbnail);
  for (const auto* row : Master().AvatarAccessory->Data()) keys.push_back(row->AssetThumbnail);
  for (const auto* row : Master().Emote->Data()) {
    keys.insert(keys.end(), {row->ThumbnailAddress, row->AttachItemAddress});
  }
  for (const auto* row : Master().AvatarMotion->Data()) {
    keys.insert(keys.end(), {row->StartAnimAddress, row->LoopAnimAddress, row->EndAnimAddress});
  }
  const std::set<std::string> known = AssetLoader::Current().AllKeys();
  // A row may leave an address empty; only a key that is filled in has to exist.
  for (const std::string& key : keys) EXPECT_TRUE(key.empty() || known.contains(key)) << key;
}

TEST_F(AvatarArtTest, EveryPartCanBeWornWithAllItsBones) {
  // One of each category at a time. Of the colours of hair and eyes one stands for all.
  std::map<EnumAvatarPartCategory, std::vector<int>> waiting;
  for (const MasterAvatarPartData& part : Parts()) {
    // This leans on the order of the enum: the categories up to Eye are those with colours, and of
    // these only the brown files go on.
    const bool hasColours = part.AvatarPartCategory <= EnumAvatarPartCategory::Eye;
    if (hasColours && !std::string(part.AssetId).ends_with("_brown.thing")) continue;
    waiting[part.AvatarPartCategory].push_back(part.ItemId);
  }
  std::vector<std::vector<int>> outfits;
  for (const auto& [category, items] : waiting) {
    const bool replacesOthers =
        category == EnumAvatarPartCategory::AllInOne || category == EnumAvatarPartCategory::Set;
    // The i-th outfit takes the i-th part of each category. With three hats and two pairs of
    // shoes, outfits 0 and 1 have both and outfit 2 has only the hat, so there are as many outfits
    // as the longest category has parts, not as many as there are combinations.
    for (size_t i = 0; i < items.size(); ++i) {
      if (replacesOthers) continue;
      outfits.resize(std::max(outfits.size(), i + 1));
      outfits[i].push_back(items[i]);
    }
  }
  // These take the place of other parts, so each is worn alone. A category without any parts makes
  // at() throw, which fails the test.
  for (const auto category : {EnumAvatarPartCategory::AllInOne, EnumAvatarPartCategory::Set}) {
    for (const int item : waiting.at(category)) outfits.push_back({item});
  }

  for (const std::vector<int>& outfit : outfits) {
    SCOPED_TRACE(testing::PrintToString(outfit));
    Wear(outfit);
    Frames(2);
    for (SceneObject* object : Body().Owner()->Descendants()) {
      const auto* mesh = object->Get<SkinnedMeshRenderer>();
      // A thing called item has to hang two levels below a node with attach in its name, or it
      // would not follow the body where it is fastened.
      if (object->Name() == "item") {
        EXPECT_TRUE(object->Parent()->Parent()->Name().find("attach") != std::string::npos);
      }
      if (!mesh) continue;
      // A bone that was not found in the worn skeleton is an empty reference here.
      for (const Ref<SceneObject>& bone : mesh->Bones) ASSERT_TRUE(bone) << object->Name();
    }
  }
}

TEST_F(AvatarArtTest, NoOutfitIsTooHeavyForACrowd) {
  const auto triangles = [](const MeshData& mesh, bool isFar) {
    int count = 0;
    for (const SubMesh& range : isFar ? mesh.FarSubMeshes : mesh.SubMeshes)
      count += range.IndexCount / 3;
    return count;
  };
  for (const auto& [isFar, budget] : {std::pair{false, 11500}, std::pair{true, 2800}}) {
    // The heaviest mesh of each name counts once, whatever file it is in, so the sum is the worst
    // outfit that can be put together. Hair of 900 and of 1200 triangles adds 1200, not 2100.
    std::map<std::string, int> heaviest;
    for (const std::string& key : AssetLoader::Current().AllKeys()) {
      const bool isPart = key.starts_with("avatar/") && !key.starts_with("avatar/allinone/");
      if (!key.ends_with(".glb") || !(isPart || key.starts_with("ch004"))) continue;
      for (const MeshData& mesh : Read(key).Meshes) {
        heaviest[mesh.Name] = std::max(heaviest[mesh.Name], triangles(mesh, isFar));
      }
    }
    int total = 0;
    for (const auto& [mesh, count] : heaviest) {
      // These are still listed in the message of a failure but not added to the sum.
      const std::set<std::string> notWorn{"torso_obj", "hip_obj", "ankle_obj",
                                          "foot_obj",  "set_obj", "item"};
      if (!notWorn.contains(mesh)) total += count;
    }
    EXPECT_LE(total, budget) << testing::PrintToString(heaviest);
  }
}

// A mesh as it is seen from one point.
class Silhouette {
 public:
  // Turns each triangle into three planes through the eye and its edges. Divided by the volume,
  // each plane gives the share of one corner in a direction, and on the triangle the three shares
  // add up to 1. The sign of the volume cancels out, so it does not matter which way a triangle
  // faces.
  Silhouette(const MeshData& mesh, Vector3 eye) {
    for (const SubMesh& range : mesh.SubMeshes) {
      for (size_t i = range.FirstIndex; i < range.FirstIndex + range.IndexCount; i += 3) {
        const auto corner = [&](int n) { return mesh.Positions[mesh.Indices[i + n]] - eye; };
        const Vector3 a = corner(0), b = corner(1), c = corner(2), ab = Vector3::Cross(a, b);
        const float volume = Vector3::Dot(ab, c);
        // Seen edge-on, or without any area, a triangle covers nothing from here, and the division
        // would blow up.
        if (std::abs(volume) < 1e-9f) continue;
        _cones.push_back(
            {ab / volume, Vector3::Cross(b, c) / volume, Vector3::Cross(c, a) / volume});
      }
    }
  }

  // Where a ray last crosses it, in lengths of `way`; 0 if nowhere.
  float LastCrossing(Vector3 way) const {
    const auto side = [way](const Vector3& n) { return n.X * way.X + n.Y * way.Y + n.Z * way.Z; };
    float last = 0;
    for (const auto& [a, b, c] : _cones) {
      // All three shares are positive only if the ray goes through the triangle ahead of the eye.
      // With corners at 1 on each axis, the way (1, 1, 1) has three shares of 1 and crosses at 1/3
      // of its length. The largest crossing is the outermost surface.
      if (side(a) > 0 && side(b) > 0 && side(c) > 0)
        last = std::max(last, 1 / (side(a) + side(b) + side(c)));
    }
    return last;
  }

 private:
  struct Cone {
    Vector3 A, B, C;
  };
  std::vector<Cone> _cones;
};

TEST_F(AvatarArtTest, NoHairComesThroughAHatABandOrABag) {
  const ModelData body = Read("ch004_bdy_001");
  std::map<std::string, MeshData> hairs, items;
  for (const std::string& key : AssetLoader::Current().AllKeys()) {
    if (!key.ends_with(".glb")) continue;
    // The professor's hair and goggles go with each other, and nobody else can wear them.
    if (key.ends_with("/inventor.glb") || key.ends_with("/goggles.glb")) continue;
    if (key.starts_with("avatar/hair/")) hairs[key] = Read(key).Meshes.at(0);
    if (key.starts_with("avatar/head/") || key.starts_with("avatar/back/"))
      items[key] = Read(key).Meshes.at(0);
  }
  // Without this the loops below would pass on empty folders.
  ASSERT_FALSE(hairs.empty() || items.empty());
  for (const auto& [itemKey, item] : items) {
    const bool isOnHead = itemKey.starts_with("avatar/head/");
    // The vertices of a thing count from the point where it is attached, those of hair and skull
    // from the model's origin. Taking the origin off the skull puts the eye into the space of the
    // thing.
    const Vector3 origin = PointOf(body, isOnHead ? "head_attach" : "back_attach");
    const Vector3 skull{0, 1.225, 0};
    const Silhouette thing(item, skull - origin);
    for (const auto& [hairKey, hair] : hairs) {
      // Seen from within the skull, hair may reach into a thing on the head but not out of it, and
      // ends before a thing on the back.
      const auto through = std::ranges::find_if(hair.Positions, [&](Vector3 place) {
        // Hair this close to the centre lies on the head itself and is not looked at.
        const bool isOnScalp = Vector3::Distance(place, skull) < .245f;
        const float crossing = isOnScalp ? 0 : thing.LastCrossing(place - skull);
        // The crossing is a share of the way to the hair. On the head, a hat at .28 before hair at
        // .30 gives .93 and fails, as the hair is outside. On the back, a bag at .50 behind hair
        // at .45 gives 1.11 and passes, but less than a tenth of room does not.
        return crossing > 0 && crossing < (isOnHead ? .97f : 1.1f);
      });
      // The message is put together only on failure, when there is a vertex to read; otherwise the
      // iterator is at the end and must not be followed.
      EXPECT_TRUE(through == hair.Positions.end())
          << hairKey << " through " << itemKey << " at "
          << testing::PrintToString(std::array{through->X, through->Y, through->Z});
    }
  }
}

TEST_F(AvatarArtTest, EveryMouthBeginsWithTheFiveVowels) {
  for (const MasterAvatarPartData& part : Parts()) {
    if (part.AvatarPartCategory != EnumAvatarPartCategory::Mouth) continue;
    const MeshData mouth = Read(std::string(part.AssetId)).Meshes.at(0);
    EXPECT_EQ(mouth.Name, "mouth_obj");
    for (int i = 0; i < 5; ++i) {
      // Vowels are looked up by index, so their order counts as well as their names. The largest
      // offset shows that the shape really moves the mouth.
      const BlendShape& vowel = mouth.BlendShapes.at(i);
      EXPECT_EQ(vowel.Name, std::string(1, "AIUEO"[i]));
      EXPECT_GT(std::ranges::max(vowel.PositionOffsets, {}, &Vector3::Length).Length(), 0.005f);
    }
  }
}

TEST_F(AvatarArtTest, WornEyesBlinkAndWornHairSwings) {
  Wear({2141, 2232});
  const auto* eyes = Node("eye_obj").Get<SkinnedMeshRenderer>();
  Until([&] { return eyes->GetBlendShapeWeight(0) > 90; }, "a blink", 5);

  // Taken before the key goes down, as the swing is measured from hair at rest.
  const Quaternion hanging = Node("hair_tail_1").LocalRotation();
  Input::Current().FeedKey(Key::D, true);
  Until([&] { return Quaternion::Angle(hanging, Node("hair_tail_1").LocalRotation()) > 5; },
        "a swing", 0.5);
  // The eyes have to open first, or the end of the first blink could pass for the second. The key
  // is still held, so that one comes while walking.
  Until([&] { return eyes->GetBlendShapeWeight(0) < 10; }, "open eyes", 1);
  Until([&] { return eyes->GetBlendShapeWeight(0) > 90; }, "a blink on the way", 5);
}

TEST_F(AvatarArtTest, AFootOnTheGroundKeepsPaceWithIt) {
  struct Case {
    const char* Clip;
    float Speed, From, To;
  };
  // Both times of a case have to lie where the left foot is on the ground.
  for (const Case& gait : {Case{"motion/walk", 1.5, .12, .36}, Case{"motion/run", 5, .04, .1}}) {
    const ModelData motion = Read(gait.Clip);
    const Vector3 toe{0, -.085, .11};
    const Vector3 from = PointOf(Posed(motion, gait.From), "foot_L", toe);
    const Vector3 to = PointOf(Posed(motion, gait.To), "foot_L", toe);
    // The clip moves on the spot, so a standing foot goes backwards as fast as the body would go
    // forwards. Walking at 1.5 for .24 seconds means .36 of way, give or take 5 percent.
    EXPECT_NEAR((from.Z - to.Z) / (gait.To - gait.From), gait.Speed, gait.Speed * .05) << gait.Clip;
    EXPECT_NEAR(from.Y, 0, .01) << gait.Clip;
    EXPECT_NEAR(to.Y, 0, .01) << gait.Clip;
  }
}

TEST_F(AvatarArtTest, MotionsJoinUpAndStayOutOfFloorAndLegs) {
  const auto expectJoin = [](const ModelData& before, const ModelData& after) {
    const ModelData a = Posed(before, LengthOf(before)), b = Posed(after, 0);
    for (const char* bone : {"head", "hand_L", "hand_R", "foot_L", "foot_R"}) {
      EXPECT_LT(Vector3::Distance(PointOf(a, bone), PointOf(b, bone)), .005f) << bone;
    }
  };
  const auto fromFingerToThigh = [](const ModelData& pose, const std::string& side) {
    const Vector3 hip = PointOf(pose, "upper_leg_" + side);
    const Vector3 finger = PointOf(pose, "ring_2_" + side) - hip;
    const Vector3 thigh = PointOf(pose, "lower_leg_" + side) - hip;
    // Where along the thigh the finger is nearest, 0 at the hip and 1 at the knee. Beyond either
    // end the clamp measures to that end: 1.3 counts as the knee.
    const float along = Vector3::Dot(finger, thigh) / Vector3::Dot(thigh, thigh);
    return Vector3::Distance(finger, thigh * std::clamp(along, 0.f, 1.f));
  };
  const ModelData idle = Read("motion/idle");
  for (const auto* row : Master().AvatarMotion->Data()) {
    const bool isStepOfASequence = row->Id > 40 && row->Id < 50;
    if (row->State != 0 || isStepOfASequence) continue;
    std::vector<ModelData> clips{idle};
    // The loop comes twice so that its end is also compared with its own beginning. An empty
    // address is skipped, and the clips on either side of it have to join instead.
    for (const std::string key :
         {row->StartAnimAddress, row->LoopAnimAddress, row->LoopAnimAddress, row->EndAnimAddress}) {
      if (key.empty()) continue;
      SCOPED_TRACE(key);
      clips.push_back(Read(key));
      expectJoin(clips.end()[-2], clips.back());
      for (float time = 0; time < LengthOf(clips.back()); time += .25f) {
        const ModelData pose = Posed(clips.back(), time);
        // Two points of the right sole, behind and in front of the ankle; both may sink into the
        // floor by up to .02.
        for (const float z : {-.045f, .11f}) {
          EXPECT_GT(PointOf(pose, "foot_R", {0, -.085, z}).Y, -.02f) << time;
        }
        for (const char* side : {"L", "R"}) EXPECT_GT(fromFingerToThigh(pose, side), .08f) << time;
      }
    }
    SCOPED_TRACE(row->Id);
    // The last clip has to lead back to the idle pose from which the first one started.
    expectJoin(clips.back(), idle);
  }
}

}  // namespace
}  // namespace Zorvan
