// A small model file for tests and the fuzzer: a flag, 1 wide and 2 high, whose top edge hangs on the bone "_j001".
// It uses what the generator's files don't: interleaved vertices, small integers and a node's matrix.
#pragma once
#include <nlohmann/json.hpp>

#include "engine/assets/asset.h"

namespace velden {

struct SampleModel {
  Json json = Json::parse(R"({
    "asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": [0, 3]}],
    "nodes": [{"name": "null", "children": [1]},
              {"name": "_j000", "children": [2]},
              {"name": "_j001", "matrix": [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0.5, 2, 0, 1]},
              {"name": "flag", "mesh": 0, "skin": 0}],
    "skins": [{"joints": [1, 2], "inverseBindMatrices": 5}],
    "meshes": [{"primitives": [{"attributes": {"POSITION": 0, "COLOR_0": 1, "JOINTS_0": 2, "WEIGHTS_0": 3},
                                "indices": 4, "material": 0}]}],
    "materials": [{"name": "cloth", "extras": {"shader": "velden/NewToonShader", "values": {"_Outline_Width": 4}}}],
    "animations": [{"name": "wave", "channels": [{"sampler": 0, "target": {"node": 2, "path": "translation"}}],
                    "samplers": [{"input": 6, "output": 7}]}],
    "accessors": [{"bufferView": 0, "componentType": 5126, "count": 4, "type": "VEC3"},
                  {"bufferView": 0, "byteOffset": 12, "componentType": 5121, "normalized": true, "count": 4, "type": "VEC4"},
                  {"bufferView": 0, "byteOffset": 16, "componentType": 5121, "count": 4, "type": "VEC4"},
                  {"bufferView": 0, "byteOffset": 20, "componentType": 5121, "normalized": true, "count": 4, "type": "VEC4"},
                  {"bufferView": 1, "componentType": 5123, "count": 6, "type": "SCALAR"},
                  {"bufferView": 2, "componentType": 5126, "count": 2, "type": "MAT4"},
                  {"bufferView": 2, "byteOffset": 128, "componentType": 5126, "count": 2, "type": "SCALAR"},
                  {"bufferView": 2, "byteOffset": 136, "componentType": 5126, "count": 2, "type": "VEC3"}],
    "bufferViews": [{"buffer": 0, "byteLength": 96, "byteStride": 24},
                    {"buffer": 0, "byteOffset": 96, "byteLength": 12},
                    {"buffer": 0, "byteOffset": 108, "byteLength": 160}],
    "buffers": [{"byteLength": 268}]})");
  std::string bytes;

  SampleModel() {
    for (std::uint8_t top = 0; top < 2; ++top)
      for (float x : {0.f, 1.f}) {
        Append<float>({x, 2.f * top, 0});
        Append<std::uint8_t>({255, 0, 0, 255, /* bones */ 0, top, 0, 0, /* weights */ 0, 255, 0, 0});
      }
    Append<std::uint16_t>({0, 1, 3, 3, 2, 0});
    Append<float>({1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1});
    Append<float>({1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -0.5f, -2, 0, 1});
    Append<float>({0, 1.5f, /* positions */ 0.5f, 2, 0, 3, 2, 0});
  }

  AssetSource Source(const std::string& name = "flag") const {
    std::string text = json.dump();
    text.resize((text.size() + 3) / 4 * 4, ' ');
    auto word = [](std::size_t value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
    return {name, "glb", name + ".glb",
            "glTF" + word(2) + word(28 + text.size() + bytes.size()) + word(text.size()) + "JSON" + text +
                word(bytes.size()) + std::string("BIN", 4) + bytes};
  }

 private:
  template <class T>
  void Append(std::initializer_list<T> values) {
    bytes.append(reinterpret_cast<const char*>(values.begin()), values.size() * sizeof(T));
  }
};

}  // namespace velden
