#include "engine/motion/timeline.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/assets/asset.h"
#include "engine/motion/clip_behaviour.h"

extern "C" const velden::ClipKind* const __start_velden_clip_kinds[];
extern "C" const velden::ClipKind* const __stop_velden_clip_kinds[];

namespace velden {
namespace {

void CheckSeconds(std::initializer_list<double> times) {
  constexpr double Longest = 3600;
  for (double time : times)
    if (!(time >= 0 && time <= Longest)) throw std::invalid_argument("a time lies between 0 and an hour");
}

}  // namespace

static bool ReadSetting(const Json& from, TimelineClip& to) {
  SettingReader reader(from);
  reader.Read("name", to.name).Read("object", to.object).Read("start", to.start).Read("duration", to.duration);
  reader.Read("easeIn", to.easeIn).Read("easeOut", to.easeOut);
  CheckSeconds({to.start, to.duration, to.easeIn, to.easeOut});
  for (auto kind = __start_velden_clip_kinds; kind != __stop_velden_clip_kinds && !to.asset; ++kind)
    if (const Json* data = reader.Take((*kind)->name); data && !(*kind)->read(*data, to.asset)) return false;
  return reader.Done();
}

static bool ReadSetting(const Json& from, TimelineTrack& to) {
  try {
    SettingReader(from).Read("name", to.name).Read("object", to.object).Read("clips", to.clips).Done();
  } catch (const std::exception& error) {
    throw std::invalid_argument(to.name.str() + ": " + error.what());
  }
  for (std::size_t i = 1; i < to.clips.size(); ++i) {
    TimelineClip& clip = to.clips[i];
    if (clip.easeIn == 0) clip.easeIn = std::clamp(to.clips[i - 1].End() - clip.start, 0.0, clip.duration);
  }
  return true;
}

bool ReadSetting(const Json& from, TimelineAsset& to) {
  SettingReader reader(from);
  reader.Read("name", to.name).Read("tracks", to.tracks);
  for (const TimelineTrack& track : to.tracks) to.duration = std::max(to.duration, track.Duration());
  reader.Read("duration", to.duration);
  CheckSeconds({to.duration});
  return reader.Done();
}

void ReadAsset(const AssetSource& from, Ref<const TimelineAsset>& to) {
  if (from.kind != "timeline") return;
  auto timeline = New<TimelineAsset>();
  timeline->name = from.name;
  ReadSetting(*ParseJson(from.bytes), *timeline);
  to = timeline;
}

Ref<const TimelineAsset> TimelineAsset::Parse(std::string_view text) {
  Ref<const TimelineAsset> timeline;
  ReadSetting(*ParseJson(text), timeline);
  return timeline;
}

std::unique_ptr<ClipBehaviour> ClipAsset::CreateBehaviour() const { return nullptr; }
bool ReadSetting(const Json& from, ClipAsset&) { return SettingReader(from).Done(); }

double TimelineTrack::Duration() const {
  double end = 0;
  for (const TimelineClip& clip : clips) end = std::max(end, clip.End());
  return end;
}

const TimelineTrack* TimelineAsset::FindTrack(std::string_view trackName) const {
  for (const TimelineTrack& track : tracks)
    if (track.name.view() == trackName) return &track;
  return nullptr;
}

}  // namespace velden
