// A timeline: ordered, named tracks of clips. It never changes; what changes from play to play belongs to its player.
//
//   {"duration": 3,                                     seconds; else the end of its last clip
//    "tracks": [
//      {"name": "Hero", "object": "../Hero",            path from the player; the game may bind another object
//       "clips": [{"start": 0, "duration": 2, "easeIn": 0.1, "motion": {"clip": "Hero/motions#jump"}},
//                 {"start": 1.8, "duration": 1, "motion": {"clip": "Hero/motions#wait", "loop": true}}]},
//      {"name": "Events", "clips": [{"name": "landed", "start": 1.5, "signal": {}}]}]}
//
// The remaining member of a clip names its kind and holds that kind's data. The engine's kinds are in timeline_clips.h;
// the game adds its own with VELDEN_TIMELINE_CLIP. A clip that overlaps the one before it eases in during the overlap.
// A clip may name an "object" of its own. A timeline is a file "NAME.timeline.json", or part of a template or a
// setting.
#pragma once
#include <memory>

#include "engine/objects/setting_reader.h"

namespace velden {

struct AssetSource;
class ClipBehaviour;

// The data of a clip, apart from its times.
struct ClipAsset {
  virtual ~ClipAsset() = default;
  virtual std::unique_ptr<ClipBehaviour> CreateBehaviour() const;  // for each play; null: others read the data
};
bool ReadSetting(const Json& from, ClipAsset& to);  // for kinds without data: {}

struct TimelineClip {
  String name = "";
  double start = 0, duration = 0;  // in seconds; a marker's duration is 0
  double easeIn = 0, easeOut = 0;
  String object;
  Ref<const ClipAsset> asset;

  double End() const { return start + duration; }
  template <class T>
  const T* As() const {  // null: it is of another kind
    return dynamic_cast<const T*>(asset.get());
  }
};

struct TimelineTrack {
  String name = "";
  String object;
  std::vector<TimelineClip> clips;

  double Duration() const;  // the end of its last clip
};

struct TimelineAsset {
  String name = "";
  double duration = 0;
  std::vector<TimelineTrack> tracks;

  const TimelineTrack* FindTrack(std::string_view trackName) const;  // the first with this name; null: none
  static Ref<const TimelineAsset> Parse(std::string_view text);      // throws if it is broken, and says where
};
bool ReadSetting(const Json& from, TimelineAsset& to);
void ReadAsset(const AssetSource& from, Ref<const TimelineAsset>& to);

// A kind of clip that timelines know by its name.
struct ClipKind {
  const char* name;
  bool (*read)(const Json& from, Ref<const ClipAsset>& to);

  template <class T>
  static bool ReadAs(const Json& from, Ref<const ClipAsset>& to) {
    Ref<T> asset;
    bool isRead = ReadSetting(from, asset);
    to = asset;
    return isRead;
  }
};

}  // namespace velden

// Beside the code of a ClipAsset that has a ReadSetting: VELDEN_TIMELINE_CLIP("light", TimelineLightSettingAsset)
#define VELDEN_TIMELINE_CLIP(Name, T)                                                     \
  static constinit const ::velden::ClipKind Kind##T{Name, ::velden::ClipKind::ReadAs<T>}; \
  [[gnu::section("velden_clip_kinds"), gnu::used,                                         \
    gnu::retain]] static constinit const ::velden::ClipKind* const ListedKind##T = &Kind##T;
