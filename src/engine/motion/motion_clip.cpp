#include "engine/motion/motion_clip.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/shipped.h"
#include "engine/objects/world.h"
#include "engine/space/model_asset.h"

namespace velden {

static constinit Global<Func<Ref<const MotionClips>, const String&>> clipsLoader;
Func<Ref<const MotionClips>, const String&>& ModelAsset::ClipsLoader() { return *clipsLoader; }

BoneValue MotionChannel::At(float time) const {
  auto next = static_cast<std::size_t>(std::ranges::upper_bound(times, time) - times.begin());
  if (next == 0) return values.front();
  if (next == times.size() || isStep) return values[next - 1];
  const BoneValue &from = values[next - 1], &to = values[next];
  float part = (time - times[next - 1]) / (times[next] - times[next - 1]);
  float dot = from[0] * to[0] + from[1] * to[1] + from[2] * to[2] + from[3] * to[3];
  float fromPart = 1 - part, toPart = part;
  if (property == BoneProperty::ROTATION) {  // takes the shorter way around, and keeps the length at 1
    float length = std::sqrt(fromPart * fromPart + toPart * toPart + 2 * fromPart * toPart * std::abs(dot));
    fromPart /= length;
    toPart /= std::copysign(length, dot);
  }
  BoneValue value;
  for (std::size_t i = 0; i < value.size(); ++i) value[i] = from[i] * fromPart + to[i] * toPart;
  return value;
}

Ref<const MotionClip> MotionClip::Load(const String& path) {
  std::size_t mark = std::min(path.view().find('#'), path.view().size());
  String filePath = path.view().substr(0, mark);
  auto file = *clipsLoader ? (*clipsLoader)(filePath) : Shipped::Load<const MotionClips>(filePath);
  std::string_view name = path.view().substr(std::min(mark + 1, path.view().size()));
  if (file)
    for (const MotionClip& clip : file->clips)
      if (clip.name.view() == name) return {&clip, file.block()};
  Log::Error(Format("there is no clip \"{0}\"", path));
  return nullptr;
}

}  // namespace velden
