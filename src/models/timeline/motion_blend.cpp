#include "models/timeline/motion_blend.h"

#include <nlohmann/json.hpp>

#include "engine/assets/content.h"
#include "engine/motion/timeline_player.h"
#include "engine/objects/log.h"
#include "engine/platform/files.h"
#include "engine/platform/worker.h"
#include "models/character/rider_weapons.h"
#include "storage/assets/model_names.h"

namespace velden {
namespace {

constexpr float BlendFrameSeconds = 0.033333335f;
constexpr float KeepBlendTime = -1;
constexpr auto RiderBlendFolder = "Assets/BundlizeTarget/Rider/Rider_Common/com/data/timeline/";

std::filesystem::path LocateBlendFile(const String& path) {
  return path.StartsWith("/") ? std::filesystem::path(path.view()) : Content::Locate(path.view());
}

std::string BlendFileText(const MotionBlendRuleSet& ruleSet) {
  Json rules = Json::array();
  for (const MotionBlendRule& rule : ruleSet.rules)
    rules.push_back({{"SrcMotionName", rule.SrcMotionName.view()},
                     {"DestMotionName", rule.DestMotionName.view()},
                     {"LastMotionName", rule.LastMotionName.view()},
                     {"SrcBlendTimeOut", rule.SrcBlendTimeOut},
                     {"DestBlendTimeIn", rule.DestBlendTimeIn},
                     {"DestBlendTimeOut", rule.DestBlendTimeOut},
                     {"LastBlendTimeIn", rule.LastBlendTimeIn}});
  return Json{{"ModelName", ruleSet.ModelName.view()}, {"BlendDatas", rules}}.dump(-1, ' ', false,
                                                                                   Json::error_handler_t::replace);
}

bool IsMotionNamed(const TimelinePlayer& timelinePlayer, const String& part) {
  return timelinePlayer.asset()->name.Contains(part.view());
}

}  // namespace

static bool ReadSetting(const Json& from, MotionBlendRule& to) {
  SettingReader(from)
      .Read("SrcMotionName", to.SrcMotionName)
      .Read("DestMotionName", to.DestMotionName)
      .Read("LastMotionName", to.LastMotionName)
      .Read("SrcBlendTimeOut", to.SrcBlendTimeOut)
      .Read("DestBlendTimeIn", to.DestBlendTimeIn)
      .Read("DestBlendTimeOut", to.DestBlendTimeOut)
      .Read("LastBlendTimeIn", to.LastBlendTimeIn);
  return true;
}

// Null: it is missing or broken.
static Ref<MotionBlendRuleSet> ReadBlendFile(const String& path) {
  auto text = ReadFile(LocateBlendFile(path).string());
  if (!text) return nullptr;
  try {
    auto ruleSet = New<MotionBlendRuleSet>();
    Ref<const Json> json = ParseJson(*text);
    SettingReader(*json).Read("ModelName", ruleSet->ModelName).Read("BlendDatas", ruleSet->rules);
    return ruleSet;
  } catch (const std::exception& error) {
    Log::Error(Format("{0}: {1}", path, error.what()));
    return nullptr;
  }
}

void MotionBlendFile::Load() {
  _state->isReady = false;
  Worker::Run([path = _filePath] { return ReadBlendFile(path); },
              [state = _state](Ref<MotionBlendRuleSet> ruleSet) {
                if (ruleSet)
                  state->ruleSet = std::move(ruleSet);
                else
                  Log::Warning("MotionBlend.Load : load failed");
                state->isReady = true;
              });
}

void MotionBlendFile::Save() {
  _state->isReady = false;
  std::string text = RuleSet() ? BlendFileText(*RuleSet()) : "";
  String file = (Content::Root() / _filePath.view()).string();  // an absolute path stays as it is
  Worker::Run([file, text] { return !text.empty() && ReplaceFile(file, text); },
              [state = _state](bool isSaved) {
                if (!isSaved) Log::Error("MotionBlend.Save : save failed");
                state->isReady = true;
              });
}

bool MotionBlendFile::FileExists() const {
  std::error_code error;
  return std::filesystem::is_regular_file(LocateBlendFile(_filePath), error);
}

void MotionBlendFile::MakeEmptyRuleSet(const String& modelName) {
  SetRuleSet(New<MotionBlendRuleSet>(MotionBlendRuleSet{.ModelName = modelName}));
}

String MotionBlendFile::PathForWeaponOf(const GameObject* riderModel) {
  if (!riderModel) return "";
  auto* weapons = riderModel->Get<RiderWeapons>();
  auto type = static_cast<std::size_t>(weapons ? weapons->weaponType : WeaponKind::BLADE);
  if (type >= ModelNames::WeaponCodes.size()) return "";
  return Format("{0}waza/{1}/tl_mot_blend.json", RiderBlendFolder, ModelNames::WeaponCodes[type]);
}

String MotionBlendFile::PathForRider(const GameObject* riderModel) {
  return riderModel ? String(RiderBlendFolder) + "tl_mot_blend_common.json" : "";
}

String MotionBlendFile::PathForMonster(const GameObject* monsterModel) {
  return monsterModel ? "Assets/BundlizeTarget/Monster/tl_mot_blend.json" : "";
}

MotionBlender::MotionBlender(const String& filePath) : _fileHandle(New<MotionBlendFile>(filePath)) {
  _fileHandle->Load();
}

bool MotionBlender::Blend(TimelinePlayer* src, TimelinePlayer* dest, TimelinePlayer* last, bool blendsOut) const {
  if (!IsReady() || !_fileHandle->RuleSet() || !src || !src->asset() || !dest || !dest->asset()) return false;
  float outFrameSeconds = blendsOut ? BlendFrameSeconds : 0;
  for (const MotionBlendRule& rule : _fileHandle->RuleSet()->rules) {
    if (IsMotionNamed(*src, rule.SrcMotionName) && IsMotionNamed(*dest, rule.DestMotionName) &&
        (!last || !last->asset() || IsMotionNamed(*last, rule.LastMotionName))) {
      SetBlendTimes(src, KeepBlendTime, rule.SrcBlendTimeOut * outFrameSeconds);
      SetBlendTimes(dest, rule.DestBlendTimeIn * BlendFrameSeconds, rule.DestBlendTimeOut * outFrameSeconds);
      SetBlendTimes(last, rule.LastBlendTimeIn * BlendFrameSeconds, KeepBlendTime);
      return true;
    }
    // The rule's second step.
    if (IsMotionNamed(*src, rule.DestMotionName) && IsMotionNamed(*dest, rule.LastMotionName)) {
      SetBlendTimes(src, KeepBlendTime, rule.DestBlendTimeOut * outFrameSeconds);
      SetBlendTimes(dest, rule.LastBlendTimeIn * BlendFrameSeconds, 0);
      SetBlendTimes(last, 0, KeepBlendTime);
      return true;
    }
  }
  for (TimelinePlayer* timelinePlayer : {src, dest, last}) ResetBlendTime(timelinePlayer);
  return false;
}

void MotionBlender::SetBlendTimes(TimelinePlayer* timelinePlayer, float timeIn, float timeOut) {
  if (!timelinePlayer) return;
  if (timeIn >= 0) timelinePlayer->blendIn = timeIn;
  if (timeOut >= 0) timelinePlayer->blendOut = timeOut;
}

float MotionBlender::GetBlendInTime(const TimelinePlayer* timelinePlayer) {
  return timelinePlayer ? timelinePlayer->blendIn : 0;
}
float MotionBlender::GetBlendOutTime(const TimelinePlayer* timelinePlayer) {
  return timelinePlayer ? timelinePlayer->blendOut : 0;
}
bool MotionBlender::IsBlendingIn(const TimelinePlayer& timelinePlayer) {
  return timelinePlayer.time < timelinePlayer.blendIn;
}
bool MotionBlender::IsBlendingOut(const TimelinePlayer& timelinePlayer) {
  return timelinePlayer.time >= timelinePlayer.Duration() - timelinePlayer.blendOut;
}

}  // namespace velden
