// Feeds broken bytes to whatever reads what screens are made of:
//   scripts/build fuzz fuzz_assets && build/fuzz/fuzz_assets -max_total_time=60
// The first byte says what the rest is: t template, a animation, b bundle, m manifest, s sprites, p picture, f font,
// h web page.
#include <sys/mman.h>
#include <unistd.h>

#include "engine/assets/asset_bundle.h"
#include "engine/assets/bundle_format.h"
#include "engine/assets/sprite_atlas.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/font.h"
#include "engine/draw/text_layout.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/platform/page_text.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

void ShowTemplate(std::string_view text, const Ref<const Animation>& animation = nullptr) {
  World& world = World::Current();
  TemplateFile file = Templates::Parse("broken", text);
  if (!file.root) return;
  GameObject* shown = Templates::Create(file, &world.Create<Canvas>("Canvas")->gameObject());
  if (animation) shown->GetOrAdd<Animator>()->SetAnimation(animation);
  DrawList list;
  for (int i = 0; i < 3; ++i) {
    world.Frame(0.3);
    Interface::Draw(list, 75, 133);
    Interface::HitTest({30, 30});
  }
}

template <class T>
Ref<T> ReadAs(const char* kind, std::string_view bytes) {
  return AssetBundle::FromBytes(WriteBundle({{"a", kind, "", std::string(bytes)}}), "broken")->LoadAsset<T>("a");
}

void LayOutTextIn(std::string_view font) {
  int file = memfd_create("font", 0);
  if (write(file, font.data(), font.size()) == static_cast<ssize_t>(font.size())) {
    Font broken({.regular = {"/proc/self/fd/" + std::to_string(file)}, .bold = {}});
    TextLayout(broken, "Ag<b>1,2</b> <size=50>竜</size>", {.isItalic = true, .outlineWidth = 2}, {0, 0, 100, 100});
  }
  close(file);
}

}  // namespace
}  // namespace velden

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
  using namespace velden;
  if (!size) return 0;
  World world;
  Log::SetEnabled(false);
  std::string_view bytes(reinterpret_cast<const char*>(data) + 1, size - 1);
  switch (data[0]) {
    case 'a':
      if (auto animation = ReadAs<const Animation>("animation", bytes))
        ShowTemplate(R"({"children": {"Window": {}}})", animation);
      break;
    case 'b':
      if (auto bundle = AssetBundle::FromBytes(std::string(bytes), "broken")) bundle->GetAllAssetNames();
      break;
    case 'f':
      LayOutTextIn(bytes);
      break;
    case 'h':
      for (const PagePart& part : ReadPage(bytes))
        for (const PageSpan& span : part.spans)
          if (span.from >= span.to || span.to > part.text.size()) __builtin_trap();
      break;
    case 'm':
      ReadAs<AssetBundleManifest>("manifest", bytes);
      break;
    case 'p':
      Picture::Decode(bytes);
      break;
    case 's':
      ReadAs<SpriteAtlas>("atlas", bytes);
      break;
    case 't':
      ShowTemplate(bytes);
      break;
  }
  return 0;
}
