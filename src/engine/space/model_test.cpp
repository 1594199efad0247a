#include <gmock/gmock.h>

#include "engine/assets/asset_bundle.h"
#include "engine/assets/bundle_format.h"
#include "engine/draw/picture.h"
#include "engine/motion/camera.h"
#include "engine/motion/motion_clip.h"
#include "engine/objects/templates.h"
#include "engine/space/mesh_renderer.h"
#include "engine/space/model_asset.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "engine/space/view.h"
#include "engine/testing/near.h"
#include "engine/testing/sample_model.h"
#include "engine/testing/stage.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

SkinnedMeshRenderer& FlagOf(GameObject& model) { return *model.Find("flag")->Get<SkinnedMeshRenderer>(); }
GameObject& CreateFlag() { return *Templates::Create(TemplateOfModel(SampleModel().Source())); }

TEST(Model, IsReadMirrored) {
  Stage stage;
  GameObject& model = CreateFlag();
  EXPECT_THAT(model.Find("null/_j000/_j001")->transform.Position(), IsNear({-0.5f, 2, 0}));
  const Mesh& mesh = *FlagOf(model).sharedMesh;
  EXPECT_THAT(mesh.points[3].position, IsNear({-1, 2, 0}));
  EXPECT_THAT(Normalized(mesh.points[3].normal), IsNear({0, 0, 1})) << "made from the triangles";
  EXPECT_EQ(mesh.paints[3].color, (Rgba{255, 0, 0, 255}));
  EXPECT_THAT(mesh.indices, ElementsAre(0, 3, 1, 3, 0, 2));
  EXPECT_EQ(FlagOf(model).SharedMaterial()->GetFloat("_Outline_Width"), 4);
  EXPECT_THAT(FlagOf(model).SkinnedPoints()[3].position, IsNear({-1, 2, 0})) << "at rest";

  Ref<const MotionClips> file;
  ReadAsset(SampleModel().Source(), file);
  const MotionClip& clip = file->clips.at(0);
  EXPECT_EQ(clip.length, 1.5f);
  EXPECT_EQ(clip.channels.at(0).bone, "_j001");
  EXPECT_THAT(clip.channels[0].At(1.5f), ElementsAre(-3, 2, 0, 0));
}

TEST(Model, OnePictureCanBothRepeatAndEndAtItsEdge) {
  SampleModel sample;
  auto png = Picture(4, 4).EncodePng();
  sample.json["bufferViews"].push_back({{"buffer", 0}, {"byteOffset", 268}, {"byteLength", png.size()}});
  sample.bytes.append(png.begin(), png.end());
  sample.json["buffers"][0]["byteLength"] = sample.bytes.size();
  sample.json.update(Json::parse(R"({"images": [{"bufferView": 3, "mimeType": "image/png"}],
                                     "samplers": [{"wrapS": 33071}],
                                     "textures": [{"source": 0}, {"source": 0, "sampler": 0}]})"));
  sample.json["materials"][0].update(
      Json::parse(R"({"pbrMetallicRoughness": {"baseColorTexture": {"index": 0}}, "emissiveTexture": {"index": 1}})"));
  Stage stage;
  Ref<Material> cloth = FlagOf(*Templates::Create(TemplateOfModel(sample.Source()))).SharedMaterial();
  EXPECT_NE(cloth->FindTexture()->texture, cloth->FindTexture("_ExtendTex")->texture);
}

TEST(Model, BrokenFilesAreRefused) {
  const std::tuple<const char*, const char*, const char*> faults[] = {
      {"/accessors/0/count", "5", "ends outside its view"},
      {"/accessors/0/count", "4611686018427387904", "ends outside its view"},
      {"/accessors/0/type", R"("VEC2")", "wrong type"},
      {"/accessors/1/count", "3", "differ in length"},
      {"/accessors/4/count", "5", "lacks a corner"},
      {"/accessors/4/bufferView", "2", "names no vertex"},
      {"/accessors/5/count", "1", "no bind pose"},
      {"/bufferViews/2/byteOffset", "200", "outside its buffer"},
      {"/buffers/0/uri", R"("CMakeLists.txt")", "File not found"},
      {"/buffers",
       R"([{"byteLength": 268}, {"byteLength": 1}, {"byteLength": 1}, {"byteLength": 1}, {"byteLength": 1}])",
       "too many buffers"},
      {"/skins/0/joints", "[1]", "names no bone"},
      {"/skins/0/joints", "[1, 9]", "not in the scene"},
      {"/nodes/2/children", "[0]", "no tree"},
      {"/nodes/3/mesh", "1", "leads nowhere"},
      {"/materials/0/extras/shader", R"("none")", "no shader"},
      {"/extras", "[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[[]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]]", "too deeply"},
  };
  Ref<const ModelAsset> model;
  for (auto [place, value, words] : faults) {
    SampleModel sample;
    sample.json[Json::json_pointer(place)] = Json::parse(value);
    EXPECT_THAT([&] { ReadAsset(sample.Source(), model); }, ThrowsMessage<std::exception>(HasSubstr(words))) << place;
  }
  for (AssetSource cut = SampleModel().Source(); !cut.bytes.empty();) {
    cut.bytes.pop_back();
    EXPECT_ANY_THROW(ReadAsset(cut, model)) << cut.bytes.size();
  }
}

TEST(Model, ASmallFileCannotShowItsMeshWithoutEnd) {
  SampleModel sample;
  sample.json["bufferViews"].push_back({{"buffer", 0}, {"byteOffset", 268}, {"byteLength", 60'000}});
  sample.bytes.append(60'000, '\0');
  sample.json["buffers"][0]["byteLength"] = sample.bytes.size();
  sample.json["accessors"][4].update({{"bufferView", 3}, {"count", 30'000}});
  Ref<const ModelAsset> model;
  ReadAsset(sample.Source(), model);
  for (int node = 4; node < 2000; ++node) {
    sample.json["nodes"].push_back({{"mesh", 0}, {"skin", 0}});
    sample.json["scenes"][0]["nodes"].push_back(node);
  }
  EXPECT_THAT([&] { ReadAsset(sample.Source(), model); }, ThrowsMessage<std::exception>(HasSubstr("too large")));
}

TEST(Model, ComesWithItsTemplateFromABundle) {
  Stage stage;
  AssetSource broken = SampleModel().Source("torn");
  broken.bytes.resize(100);
  auto bundle =
      AssetBundle::FromBytes(WriteBundle({SampleModel().Source("flag_mesh"), broken, {"flag", "template", "", R"({
        "model": "Flags/flag_mesh", "layer": "Enemy",
        "children": {"null/_j000/_j001": {"children": {"Tassel": {}}}}})"}}),
                             "flags");
  auto load = [&](const char* name) -> GameObject& {
    auto loading = bundle->LoadAssetAsync(name, Asset::TypeOf<TemplateFile>());
    stage.WaitUntil([&] { return loading->isDone; }, 600);
    return *Templates::Create(*loading->result.As<TemplateFile>());
  };
  GameObject& model = load("flag");
  EXPECT_EQ(model.ChildCount(), 2);
  EXPECT_EQ(model.Find("null/_j000/_j001/Tassel")->layer, static_cast<int>(Layer::Enemy));
  EXPECT_EQ(FlagOf(model).sharedMesh, FlagOf(load("flag")).sharedMesh);

  EXPECT_TRUE(load("torn").Find("Placeholder")->Get<MeshRenderer>());
  stage.ExpectLog(LogKind::ERROR, "\"torn\" is missing or broken");
}

TEST(Model, IsSkinnedOnlyWhenItIsDrawnAndHasMoved) {
  Stage stage;
  GameObject& model = CreateFlag();
  SkinnedMeshRenderer& flag = FlagOf(model);
  Camera& camera = *stage.world.Create<Camera>("Camera");
  std::vector<DrawItem> items;
  auto draw = [&] { CollectDrawItems(camera, View(camera), items); };

  model.transform.SetPosition({0, 0, -5});
  draw();
  EXPECT_FALSE(flag.IsVisible());
  EXPECT_EQ(flag.SkinCount(), 0);

  model.FindDeep("_j001")->transform.SetPosition({0, 0, 10});  // moves its top into view
  draw();
  draw();
  EXPECT_TRUE(flag.IsVisible());
  EXPECT_EQ(flag.SkinCount(), 1);
  EXPECT_THAT((*items.at(0).geometry.points)[3].position, IsNear({-0.5f, 0, 5}));

  camera.cullingMask = MaskOf(Layer::Enemy);
  EXPECT_FALSE(flag.IsVisible());
}

TEST(Model, CopiesHaveTheirOwnBonesAndShareMaterialsUntilAsked) {
  Stage stage;
  GameObject& model = CreateFlag();
  GameObject& twin = *Templates::Copy(model, nullptr);
  EXPECT_EQ(FlagOf(twin).bones[1], twin.FindDeep("_j001"));
  EXPECT_EQ(Templates::Copy(*model.Find("flag"), &model)->Get<SkinnedMeshRenderer>()->bones, FlagOf(model).bones);

  EXPECT_EQ(FlagOf(twin).SharedMaterial(), FlagOf(model).SharedMaterial());
  FlagOf(twin).OwnMaterial()->SetFloat("_Outline_Width", 0);
  EXPECT_EQ(FlagOf(model).SharedMaterial()->GetFloat("_Outline_Width"), 4);
}

}  // namespace
}  // namespace velden
