/*
 * Follows an avatar from the editor's scene to an archive and on to storage in the test city, then
 * reads the results back. The generator writes to ExportFiles::Zip and the upload reads the same
 * path, so a test can put its own bytes there between the two steps. An upload runs in three
 * stages that share one api object, and the tests compare the error left at the end. The bone
 * renaming and the zip reader are also tested on their own, with small inputs.
 */
#include "app/avatar/export/ClusterS3UploadApi.h"
#include "app/avatar/export/ClusterS3UploadManager.h"
#include "app/avatar/export/ExportFiles.h"
#include "engine/model/Glb.h"
#include "engine/model/GlbFile.h"
#include "engine/store/FileStore.h"
#include "engine/store/Zip.h"
#include "tests/app/avatar/editor/EditorTest.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {

namespace {

using ErrorId = ClusterS3UploadApi::ERROR_ID;

constexpr const char* Policies = "/avatar-service/v1/upload/kelmor_avatar/policies";

class AvatarExportTest : public EditorTest {
 protected:
  AvatarExportTest() { OpenEditor(); }

  static const FileStore& Files() { return Platform::Current().Data(); }
  std::string IssuedToken() {
    return Town.Handle({.Url = "http://city.test/avatar-service/token"}).Body;
  }
  // Runs the three stages in their fixed order and asks for the error only at the end. An error
  // from the first stage therefore has to survive the two later calls, which are made all the
  // same.
  std::optional<ErrorId> Upload(std::string token) {
    ClusterS3UploadApi api;
    api.SetParam(token, "0.0.0", "mine");
    Await(api.ApiCluster());
    Await(api.ApiS3());
    Await(api.ApiPolling());
    return api.IsError() ? std::optional(api.ErrorIdGet()) : std::nullopt;
  }
};

TEST_F(AvatarExportTest, TheArchiveHoldsAPersonInATPoseAndTheirPicture) {
  Tap({"item2141", "changeCostumeMenuButton", "changeAccessoriesToggle", "item4021"});
  // Compared with the count after the export: anything the export adds to the scene for its work
  // has to be gone when it returns.
  const std::size_t objects = App().GetApp().Scenes().FindAll<Renderer>(true).size();
  ZipGenerateManager().GeneratePostZip();
  EXPECT_EQ(App().GetApp().Scenes().FindAll<Renderer>(true).size(), objects);
  EXPECT_EQ(Files().List(ExportFiles::Folder).size(), 1u);
  // The second argument limits the unpacked size, here 50 MiB (50 << 20 = 52,428,800 bytes).
  const std::vector<ZipEntry> zip = ReadZip(*Files().Read(ExportFiles::Zip), 50 << 20);
  ASSERT_EQ(zip.size(), 2u);
  const auto picture = Texture::Decode(zip[1].Bytes);
  EXPECT_TRUE(picture->Width() == 600 && picture->Height() == 800);
  // Both pixels lie in row 300, one in the middle of the 600 columns and one near the edge. If
  // they were equal, the picture could be mere background.
  EXPECT_NE(picture->GetPixel(300, 300), picture->GetPixel(20, 300));

  const GlbFile file(zip[0].Bytes);
  const JsonValue& vrm = file.Json()["extensions"]["VRM"];
  const ModelData model = ReadGlb(zip[0].Bytes);
  // The VRM part refers to nodes by index, while the model is searched by name; this leads from
  // one to the other.
  const auto nameOf = [&](const JsonValue& node) {
    return file.Item("nodes", node)["name"].Text();
  };
  std::map<std::string, Vector3> places;
  for (const JsonValue& bone : vrm["humanoid"]["humanBones"].Items()) {
    places[bone["bone"].Text()] = model.MatrixOf(model.FindNode(nameOf(bone["node"]))).Position();
  }
  // Facing -z, the left hand lies towards our +x.
  EXPECT_GT(places.at("leftHand").X, 0.3f);
  EXPECT_NEAR(places.at("leftHand").Y, places.at("leftUpperArm").Y, 1e-3f);
  EXPECT_NEAR(places.at("rightFoot").X, -places.at("leftFoot").X, 1e-3f);
  // With no rotation on any node, the T pose checked above has to come from the positions of the
  // nodes alone.
  for (const ModelNode& node : model.Nodes) EXPECT_EQ(node.Rotation, Quaternion()) << node.Name;
  // Takes the vertices as they are stored, without the matrix of their node. The checks below thus
  // show that the vertices themselves were moved into the T pose, not just the bones.
  const auto boundsOf = [&](const char* name) {
    return Bounds::Around(model.Meshes.at(model.Nodes.at(model.FindNode(name)).Mesh).Positions);
  };
  EXPECT_NEAR(boundsOf("hand_obj").Center.Y, places.at("leftHand").Y, 0.04f);
  EXPECT_LT(boundsOf("mouth_obj").Center.Z, -0.05f);
  // FindNode answers -1 for a name that the model lacks.
  EXPECT_EQ(model.FindNode("torso_obj"), -1);
  EXPECT_GE(model.FindNode("beret(Clone)"), 0);

  // Collects the shape names behind each preset: a bind gives a mesh and an index, and the index
  // is looked up in that mesh's targetNames. As the names go into a set, several meshes that bind
  // a shape of the same name count once.
  std::map<std::string, std::set<std::string>> shapes;
  for (const JsonValue& clip : vrm["blendShapeMaster"]["blendShapeGroups"].Items()) {
    for (const JsonValue& bind : clip["binds"].Items()) {
      const auto& names = file.Item("meshes", bind["mesh"])["extras"]["targetNames"].Items();
      shapes[clip["presetName"].Text()].insert(names.at(bind["index"].Number()).Text());
    }
  }
  for (const auto& [preset, shape] : {std::pair("a", "A"),
                                      {"u", "U"},
                                      {"o", "O"},
                                      {"blink", "Blink"},
                                      {"blink_r", "Blink_R"},
                                      {"unknown", "Surprise"}}) {
    // A preset missing from the file gets an empty set from operator[], so it fails here too.
    EXPECT_EQ(shapes[preset], std::set<std::string>{shape});
  }
  EXPECT_EQ(nameOf(vrm["firstPerson"]["firstPersonBone"]), "head");
  const JsonValue& spring = vrm["secondaryAnimation"]["boneGroups"].Items().at(0);
  EXPECT_TRUE(nameOf(spring["bones"].Items().at(0)).starts_with("hair_"));
  EXPECT_FALSE(spring["colliderGroups"].Items().empty());
  EXPECT_EQ(vrm["materialProperties"].Items().size(), model.Materials.size());
  constexpr int ClampToEdge = 33071;
  for (const JsonValue& texture : file.Json()["textures"].Items()) {
    EXPECT_EQ(file.Item("samplers", texture["sampler"])["wrapS"].Number(), ClampToEdge);
  }
}

TEST(VRMExportFirstPersonOptionsTest, AnAuthorNotesWhatTheWearerSees) {
  // Only the mesh line becomes an annotation; the bone line does not count among them.
  const auto options = VRMExportFirstPersonOptions::FromFile(
      "set bone=head\nmesh name=hat flag=ThirdPersonOnly\n", "test");
  ASSERT_EQ(options->MeshAnnotations.size(), 1u);
  EXPECT_EQ(options->MeshAnnotations[0].Flag, FirstPersonFlag::ThirdPersonOnly);
}

TEST_F(AvatarExportTest, TheUserIsLedFromTheButtonToAStoredAvatar) {
  Template::Instantiate<ClusterS3UploadManager>("Export/Upload", Editor().Owner());
  // Cancelling once and tapping the button again shows that the way in can be taken a second time.
  Tap({"uploadButton", "cancelButton", "uploadButton", "aboutButton", "okButton", "proceedButton"});
  App().WaitFor("accessTokenField");
  App().Step(1);
  EXPECT_FALSE(App().CanPress("sendButton"));
  const std::string token = IssuedToken();
  App().Type("accessTokenField", token);
  EXPECT_FALSE(App().IsTextShown(token));
  Tap({"sendButton"});
  App().WaitForText("完了しました");
  Tap({"okButton"});
  App().WaitUntilReady("saveButton");

  const std::string zip = *Files().Read(ExportFiles::Zip);
  // Compared as exact text, so the order of the keys matters as well. The size is that of the
  // archive still lying in the store after the upload.
  EXPECT_EQ(
      *Town.Script().Requests(Policies).at(0).Body,
      R"({"avatarName":"新しいアバター","contentType":"application/zip","fileName":"avatar.zip","fileSize":)" +
          std::to_string(zip.size()) + "}");
  Town.Edit([&](Database& db) {
    // The comparison stands inside EXPECT_TRUE so that a failure does not print two whole
    // archives.
    EXPECT_TRUE(db.First("SELECT archive FROM avatar_uploads")->Text("archive") == zip);
  });
  // A policy is good once.
  const std::vector<HttpRequest> sent = Town.Script().Requests();
  // Picks the request that carried the archive, to send it again unchanged.
  const auto upload = std::ranges::find_if(sent, [](const HttpRequest& request) {
    return request.Url.find("/avatar-service/storage/") != std::string::npos;
  });
  ASSERT_NE(upload, sent.end());
  EXPECT_EQ(Town.Handle(*upload).Status, 403);
}

TEST_F(AvatarExportTest, EachWayOfFailingHasItsError) {
  const ExpectedLog log("no bone hips");
  const std::string token = IssuedToken();
  // The generation below fails for want of a hips bone. The upload then has to find no archive,
  // rather than send this older one.
  Files().Write(ExportFiles::Zip, "an older one");
  ZipGenerateManager nobody;
  nobody.Exporter.Avatar = SceneObject::Create("stone");
  nobody.GeneratePostZip();
  EXPECT_EQ(Upload(token), ErrorId::ZIP_NONE);
  Files().Write(ExportFiles::Zip, WriteZip({{"avatar.vrm", "junk"}, {"thumbnail.png", "junk"}}));
  // A token with a line break is turned down before anything is sent, as the count of zero policy
  // requests shows.
  EXPECT_EQ(Upload(token + "\r\nHost: other"), ErrorId::API_CLUSTER_CERTIFICATION);
  EXPECT_EQ(Asked(Policies), 0u);

  EXPECT_EQ(Upload("guessed"), ErrorId::API_CLUSTER_CERTIFICATION);
  // The archive holds junk, yet this is noticed only after it was sent, when the upload asks for
  // its status.
  EXPECT_EQ(Upload(token), ErrorId::API_POLLING);
  for (const auto& [answer, error] :
       {std::pair(CityScript::Status(400), ErrorId::API_CLUSTER_FILE_SIZE_200M_OVER),
        {CityScript::Status(500), ErrorId::WEB_REQUEST_PROTOCOL},
        {CityScript::NoConnection(), ErrorId::WEB_REQUEST_CONNECTION}}) {
    // Token and archive stay the same in each round; only the answer to the policy request
    // differs.
    Town.Script().Once(Policies, answer);
    EXPECT_EQ(Upload(token), error);
  }

  Town.Script().Once(Policies,
                     CityScript::Status(200, R"({"a": [{"uploadUrl": "http://city.test/put"}],
                                                           "statusApiUrl": "http://city.test/ask"})"));
  Town.Script().Once("/put", CityScript::Status(201));
  // An answer that is not JSON counts as "not finished yet", like WORKING. So the upload asks
  // three times and ends without an error.
  for (const char* status : {R"({"status": "WORKING"})", "?", R"({"status": "COMPLETED"})"}) {
    Town.Script().Once("/ask", CityScript::Status(200, status));
  }
  EXPECT_EQ(Upload(token), std::nullopt);
  EXPECT_EQ(Asked("/ask"), 3u);
}

TEST_F(AvatarExportTest, AnArchiveThatTheCityCouldNotKeepHasFailed) {
  ZipGenerateManager().GeneratePostZip();
  Town.Edit([](Database& db) {
    // Stops only the update to COMPLETED, so the city can still record ERROR in the same row.
    db.Script("CREATE TRIGGER full BEFORE UPDATE ON avatar_uploads WHEN NEW.status = 'COMPLETED' "
              "BEGIN SELECT RAISE(ABORT, 'the disk is full'); END");
  });
  EXPECT_EQ(Upload(IssuedToken()), ErrorId::WEB_REQUEST_PROTOCOL);
  Town.Edit([](Database& db) {
    EXPECT_EQ(db.First("SELECT status FROM avatar_uploads")->Text("status"), "ERROR");
  });
}

TEST_F(AvatarExportTest, WhatUnfoldsToMuchMoreThanAnAvatarIsRefused) {
  ZipGenerateManager().GeneratePostZip();
  std::vector<ZipEntry> files = ReadZip(*Files().Read(ExportFiles::Zip), 50 << 20);
  EXPECT_EQ(Upload(IssuedToken()), std::nullopt);
  // 8 MiB of one letter pack into very little, so it is the unpacked size that gets the archive
  // refused. The same files without this entry were accepted just before.
  files.push_back({"more", std::string(8 << 20, 'x')});
  Files().Write(ExportFiles::Zip, WriteZip(files));
  EXPECT_EQ(Upload(IssuedToken()), ErrorId::API_POLLING);
}

class BoneRenameTest : public AppTest {};

TEST_F(BoneRenameTest, NamesakesTakeTheFreeNumbersUpToTheirCount) {
  using Names = std::vector<std::string>;
  // Three namesakes may use _2 and _3: the first two take them and the last keeps its name. In the
  // second case there are two namesakes, so only _2 could be given; a bone already has it, and
  // nothing changes.
  for (const auto& [before, after] :
       {std::pair<Names, Names>({"Hips", "Hips", "Hips"}, {"Hips_2", "Hips_3", "Hips"}),
        {{"Hips", "Hips_2", "Hips"}, {"Hips", "Hips_2", "Hips"}}}) {
    SceneObject* root = SceneObject::Create("root");
    for (const std::string& name : before) SceneObject::Create(name, root);
    VRMExport::BoneRename(*root);
    Names names;
    for (const SceneObject* bone : root->Children()) names.push_back(bone->Name());
    EXPECT_EQ(names, after);
  }
}

TEST(ZipTest, AnArchiveThatIsDamagedOrTooLargeIsRefused) {
  // The entries unpack to 5000 + 0 bytes, so a limit of 5000 just lets them through and 4999 does
  // not.
  const std::vector<ZipEntry> files{{"a", std::string(5000, 'x')}, {"b", ""}};
  const std::string zip = WriteZip(files);
  EXPECT_LT(zip.size(), 500u);
  EXPECT_EQ(ReadZip(zip, 5000), files);
  EXPECT_THROW(ReadZip(zip, 4999), std::runtime_error);
  // Nine bytes are cut from the end, where a zip keeps its closing record.
  EXPECT_THROW(ReadZip(zip.substr(0, zip.size() - 9), 5000), std::runtime_error);
}

}  // namespace

}  // namespace Zorvan
