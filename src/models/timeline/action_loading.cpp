#include "models/timeline/action_loading.h"

#include <set>

#include "engine/motion/timeline_clips.h"
#include "models/timeline/staged_action_asset.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

std::set<std::string_view> MotionFilesOf(const Ref<StagedActionAsset>& action) {
  std::set<std::string_view> files;
  if (!action || !action->motionTimeline) return files;
  for (const TimelineTrack& track : action->motionTimeline->tracks)
    for (const TimelineClip& clip : track.clips)
      if (auto* motion = clip.As<MotionClipAsset>(); motion && !motion->clip)
        files.insert(motion->path.view().substr(0, motion->path.view().find('#')));
  return files;
}

}  // namespace

void LoadAction(const String& path, std::uint64_t lifeSpan, Action<Ref<StagedActionAsset>> finished) {
  auto loadMotions = [lifeSpan, finished](Ref<StagedActionAsset> action) {
    std::set<std::string_view> files = MotionFilesOf(action);
    if (files.empty()) finished(action);
    auto remaining = New<std::size_t>(files.size());
    auto arrive = [remaining, action, finished](Ref<const MotionClips>) {
      if (--*remaining == 0) finished(action);
    };
    for (std::string_view file : files) ResourceLoading::LoadLater<const MotionClips>(file, arrive, lifeSpan);
  };
  ResourceLoading::LoadLater<StagedActionAsset>(path, loadMotions, lifeSpan);
}

}  // namespace velden
