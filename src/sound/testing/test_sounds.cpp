#include "sound/testing/test_sounds.h"

#include "engine/testing/listening.h"

namespace velden {

template <class T>
static Ref<T> SoundAssetFrom(const char* kind, std::string text) {
  Ref<T> asset;
  ReadAsset({"snd_test_srqr", kind, "a test", std::move(text)}, asset);
  return asset;
}

Ref<AudioRequestTableAsset> ToneTable(const std::string& programs, const std::string& rows, double seconds) {
  auto bank = SoundAssetFrom<AudioBankAsset>("bank", R"({"buses": [{}], "programs": [)" + programs + "]}");
  Ref<AudioClip> tone = ToneClip(1000, seconds);
  for (AudioProgram& program : bank->programs)
    for (AudioBankElement& element : program.elements) element.clip = tone;
  auto table = SoundAssetFrom<AudioRequestTableAsset>("sounds", R"({"every": {"free01": 3}, "rows": [)" + rows + "]}");
  for (auto& row : table->rows) row->bankAsset = bank;
  return table;
}

Ref<AudioStreamRequestTableAsset> ToneStreams(const std::string& rows, double seconds) {
  auto table =
      SoundAssetFrom<AudioStreamRequestTableAsset>("streams", R"({"every": {"free01": 1}, "rows": [)" + rows + "]}");
  Ref<AudioClip> tone = ToneClip(1000, seconds);
  for (auto& row : table->rows) row->clip = tone;
  return table;
}

void PlayToneAsMusic() {
  PlayerWith<StreamPlayer>(ToneStreams(R"({"reqNo": 7, "global": 1, "id01": 1, "free00": 1})", 0.1)).PlayMusic(7);
}

}  // namespace velden
