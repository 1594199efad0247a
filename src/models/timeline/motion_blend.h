// How long one motion takes to come in over another: the rules of the blend files, and their lookup.
#pragma once
#include <vector>

#include "engine/objects/ptr.h"
#include "engine/values/string.h"

namespace velden {

class GameObject;
class TimelinePlayer;

// Names are parts of the timelines' names; an empty one fits all. Times are frames, 30 to the second.
struct MotionBlendRule {
  String SrcMotionName = "", DestMotionName = "", LastMotionName = "";
  float SrcBlendTimeOut = 0, DestBlendTimeIn = 0, DestBlendTimeOut = 0, LastBlendTimeIn = 0;
};

struct MotionBlendRuleSet {
  String ModelName = "";
  std::vector<MotionBlendRule> rules;  // the first that fits counts
};

// One blend file. A relative path leads into the content that the app ships.
class MotionBlendFile {
 public:
  explicit MotionBlendFile(String filePath) : _filePath(std::move(filePath)) {}

  // Both run in the background; the handle may go meanwhile.
  void Load();
  void Save();
  bool IsReady() const { return _state->isReady; }
  bool FileExists() const;

  const Ref<MotionBlendRuleSet>& RuleSet() const { return _state->ruleSet; }  // null: none has been read
  void SetRuleSet(Ref<MotionBlendRuleSet> ruleSet) { _state->ruleSet = std::move(ruleSet); }
  void MakeEmptyRuleSet(const String& modelName);

  // Empty: there is no such file.
  static String PathForWeaponOf(const GameObject* riderModel);
  static String PathForRider(const GameObject* riderModel);
  static String PathForMonster(const GameObject* monsterModel);

 private:
  struct State {
    bool isReady = true;
    Ref<MotionBlendRuleSet> ruleSet;
  };
  String _filePath;
  Ref<State> _state = New<State>();
};

// Blend times belong to a timeline's player, so that two models that play the same asset don't disturb each other.
class MotionBlender {
 public:
  explicit MotionBlender(const String& filePath);  // begins to load it
  explicit MotionBlender(Ref<MotionBlendFile> fileHandle) : _fileHandle(std::move(fileHandle)) {}
  bool IsReady() const { return _fileHandle->IsReady(); }

  // Sets the blend times for the switch from `src` to `dest`, after which `last` may follow. Returns whether a rule
  // fitted.
  bool Blend(TimelinePlayer* src, TimelinePlayer* dest, TimelinePlayer* last = nullptr, bool blendsOut = false) const;

  static void ResetBlendTime(TimelinePlayer* timelinePlayer) { SetBlendTimes(timelinePlayer, 0, 0); }
  static float GetBlendInTime(const TimelinePlayer* timelinePlayer);
  static float GetBlendOutTime(const TimelinePlayer* timelinePlayer);
  static bool IsBlendingIn(const TimelinePlayer& timelinePlayer);
  static bool IsBlendingOut(const TimelinePlayer& timelinePlayer);

 private:
  // A negative time changes nothing.
  static void SetBlendTimes(TimelinePlayer* timelinePlayer, float timeIn, float timeOut);
  Ref<MotionBlendFile> _fileHandle;
};

}  // namespace velden
