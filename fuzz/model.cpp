// Feeds broken files to the model reader, and skins what it accepts:
//   scripts/build fuzz fuzz_model && build/fuzz/fuzz_model -max_total_time=60
// An input that begins as a model file is read as one, and one that begins as a PNG becomes the texture of a correct
// model. Any other is a list of changes to a correct model, since chance alone would never get past the parser.
#include <fuzzer/FuzzedDataProvider.h>

#include "engine/draw/picture.h"
#include "engine/motion/motion_clip.h"
#include "engine/objects/world.h"
#include "engine/space/model_asset.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "engine/testing/sample_model.h"

using namespace velden;

namespace {

SampleModel TexturedSample(const std::vector<std::uint8_t>& png) {
  SampleModel sample;
  sample.json["bufferViews"].push_back(
      {{"buffer", 0}, {"byteOffset", sample.bytes.size()}, {"byteLength", png.size()}});
  sample.bytes.append(png.begin(), png.end()).append(4 - png.size() % 4, '\0');
  sample.json["buffers"][0]["byteLength"] = sample.bytes.size();
  sample.json["images"] = {{{"bufferView", 3}, {"mimeType", "image/png"}}};
  sample.json["textures"] = {{{"source", 0}}};
  sample.json["materials"][0]["pbrMetallicRoughness"]["baseColorTexture"]["index"] = 0;
  return sample;
}

void ChangeSomewhere(Json& json, FuzzedDataProvider& input) {
  Json* node = &json;
  while (node->is_structured() && !node->empty() && input.ConsumeIntegralInRange(0, 15) > 0)
    node = &*std::next(node->begin(), input.ConsumeIntegralInRange<int>(0, static_cast<int>(node->size()) - 1));
  static const Json replacements =
      Json::parse(R"([-1, 5120, 5122, 5125, 2147483647, 4294967295, 18446744073709551615, 1e38,
    "SCALAR", "VEC2", "MAT4", "rotation", "scale", "../file", null, true, [], {}, [0, 0, 0, 0]])");
  *node = input.ConsumeBool() ? Json(input.ConsumeIntegral<std::uint8_t>())
                              : replacements[input.ConsumeIntegralInRange<std::size_t>(0, replacements.size() - 1)];
}

AssetSource SourceOf(const std::uint8_t* data, std::size_t size) {
  std::string whole(reinterpret_cast<const char*>(data), size);
  if (whole.starts_with("glTF")) return {"model", "glb", "model", whole};
  if (whole.starts_with("\x89PNG")) return TexturedSample({data, data + size}).Source();
  static const SampleModel intact = TexturedSample(Picture(2, 2).EncodePng());
  SampleModel sample = intact;
  FuzzedDataProvider input(data, size);
  for (int change = 0; change < 4 && input.remaining_bytes() > 0; ++change) {
    if (input.ConsumeBool())
      ChangeSomewhere(sample.json, input);
    else
      sample.bytes[input.ConsumeIntegralInRange<std::size_t>(0, sample.bytes.size() - 1)] =
          input.ConsumeIntegral<char>();
  }
  return sample.Source();
}

template <class T>
Ref<const T> ReadOrNull(const AssetSource& source) {
  Ref<const T> asset;
  try {
    ReadAsset(source, asset);
  } catch (const std::exception&) {
  }
  return asset;
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  AssetSource source = SourceOf(data, size);
  if (auto clips = ReadOrNull<MotionClips>(source))
    for (const MotionClip& clip : clips->clips)
      for (const MotionChannel& channel : clip.channels) channel.At(clip.length / 2);

  auto model = ReadOrNull<ModelAsset>(source);
  if (!model) return 0;
  for (const ModelAsset::Node& node : model->nodes)
    if (node.mesh &&
        std::ranges::any_of(node.mesh->indices, [&](auto index) { return index >= node.mesh->points.size(); }))
      __builtin_trap();  // the GPU would read past the vertices
  World world;
  model->Instantiate(*world.New("Model"));
  for (auto* renderer : world.FindAll<SkinnedMeshRenderer>()) {
    renderer->WorldBounds();
    renderer->SkinnedPoints();
  }
  return 0;
}
