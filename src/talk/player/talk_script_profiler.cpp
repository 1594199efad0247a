#include "talk/player/talk_script_profiler.h"

#include "engine/assets/asset.h"
#include "engine/objects/setting_reader.h"

namespace velden {

void ReadAsset(const AssetSource& from, Ref<TalkScriptProfiler>& to) {
  if (from.kind != "talksettings") return;
  Ref<const Json> json = ParseJson(from.bytes);
  auto profile = New<TalkScriptProfiler>();
  SettingReader(*json)
      .Read("LeftCharacterPanelOffset_1", profile->LeftCharacterPanelOffset_1)
      .Read("CenterCharacterPanelOffset_1", profile->CenterCharacterPanelOffset_1)
      .Read("RightCharacterPanelOffset_1", profile->RightCharacterPanelOffset_1)
      .Read("LeftCharacterPanelOffset_2", profile->LeftCharacterPanelOffset_2)
      .Read("CenterCharacterPanelOffset_2", profile->CenterCharacterPanelOffset_2)
      .Read("RightCharacterPanelOffset_2", profile->RightCharacterPanelOffset_2)
      .Read("LeftCharacterPanelOffset_3", profile->LeftCharacterPanelOffset_3)
      .Read("CenterCharacterPanelOffset_3", profile->CenterCharacterPanelOffset_3)
      .Read("RightCharacterPanelOffset_3", profile->RightCharacterPanelOffset_3)
      .Read("lowerCharaColor", profile->lowerCharaColor)
      .Read("silhouetteCharaColor", profile->silhouetteCharaColor)
      .Read("silhouetteColorWeight", profile->silhouetteColorWeight)
      .Read("lightRotationDay", profile->lightRotationDay)
      .Read("lightColorDay", profile->lightColorDay)
      .Read("lightIntensityDay", profile->lightIntensityDay)
      .Read("lightRotationEvening", profile->lightRotationEvening)
      .Read("lightColorEvening", profile->lightColorEvening)
      .Read("lightIntensityEvening", profile->lightIntensityEvening)
      .Read("lightRotationNight", profile->lightRotationNight)
      .Read("lightColorNight", profile->lightColorNight)
      .Read("lightIntensityNight", profile->lightIntensityNight)
      .Read("RiderGeneric", profile->RiderGeneric)
      .Read("MonsterGeneric", profile->MonsterGeneric)
      .Read("SilhouetteCameraScaleSingle", profile->SilhouetteCameraScaleSingle)
      .Read("SilhouetteCameraScaleDouble", profile->SilhouetteCameraScaleDouble)
      .Read("SilhouetteCameraScaleTriple", profile->SilhouetteCameraScaleTriple)
      .Read("ridersCameraSetting", profile->ridersCameraSetting)
      .Read("ridersPhysicalCameraSetting", profile->ridersPhysicalCameraSetting)
      .Read("monstersCameraSetting", profile->monstersCameraSetting)
      .Done();
  to = profile;
}

bool ReadSetting(const Json& from, TalkScriptNamedPath& to) {
  return SettingReader(from).Read("name", to.name).Read("path", to.path).Done();
}
bool ReadSetting(const Json& from, TalkScriptMessageSoundTableAsset::Row& to) {
  return SettingReader(from)
      .Read("name", to.name)
      .Read("sound_id", to.sound_id)
      .Read("label_color", to.label_color)
      .Done();
}
bool ReadSetting(const Json& from, TalkScriptMonsterIdTableAsset::Row& to) {
  return SettingReader(from)
      .Read("name", to.name)
      .Read("mons_id", to.mons_id)
      .Read("talk_mons_id", to.talk_mons_id)
      .Done();
}

namespace {
template <class Table, class Rows>
Ref<Table> ReadIdTable(const AssetSource& from, const char* name, Rows Table::* rows) {
  if (from.kind != "talkids") return nullptr;
  auto table = New<Table>();
  SettingReader(*ParseJson(from.bytes)).Read(name, (*table).*rows).Done();
  return table;
}
}  // namespace

void ReadAsset(const AssetSource& from, Ref<TalkScriptEffectIdTableAsset>& to) {
  to = ReadIdTable(from, "SceneEffectList", &TalkScriptEffectIdTableAsset::SceneEffectList);
}
void ReadAsset(const AssetSource& from, Ref<TalkScriptSilhouetteIdTableAsset>& to) {
  to = ReadIdTable(from, "SceneSilhouetteList", &TalkScriptSilhouetteIdTableAsset::SceneSilhouetteList);
}
void ReadAsset(const AssetSource& from, Ref<TalkScriptMessageSoundTableAsset>& to) {
  to = ReadIdTable(from, "SceneMessageSoundList", &TalkScriptMessageSoundTableAsset::SceneMessageSoundList);
}
void ReadAsset(const AssetSource& from, Ref<TalkScriptMonsterIdTableAsset>& to) {
  to = ReadIdTable(from, "SceneBgmList", &TalkScriptMonsterIdTableAsset::SceneBgmList);
}

}  // namespace velden
