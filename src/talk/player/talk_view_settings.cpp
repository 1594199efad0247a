#include "talk/player/talk_view_settings.h"

#include "engine/assets/asset.h"
#include "engine/objects/setting_reader.h"

namespace velden {

void ReadAsset(const AssetSource& from, Ref<TalkViewSettings>& to) {
  if (from.kind != "talksettings") return;
  Ref<const Json> json = ParseJson(from.bytes);
  auto settings = New<TalkViewSettings>();
  SettingReader(*json)
      .Read("LeftCharacterPanelOffset_1", settings->LeftCharacterPanelOffset_1)
      .Read("CenterCharacterPanelOffset_1", settings->CenterCharacterPanelOffset_1)
      .Read("RightCharacterPanelOffset_1", settings->RightCharacterPanelOffset_1)
      .Read("LeftCharacterPanelOffset_2", settings->LeftCharacterPanelOffset_2)
      .Read("CenterCharacterPanelOffset_2", settings->CenterCharacterPanelOffset_2)
      .Read("RightCharacterPanelOffset_2", settings->RightCharacterPanelOffset_2)
      .Read("LeftCharacterPanelOffset_3", settings->LeftCharacterPanelOffset_3)
      .Read("CenterCharacterPanelOffset_3", settings->CenterCharacterPanelOffset_3)
      .Read("RightCharacterPanelOffset_3", settings->RightCharacterPanelOffset_3)
      .Read("lowerCharaColor", settings->dimmedCharaColor)
      .Read("silhouetteCharaColor", settings->silhouetteCharaColor)
      .Read("silhouetteColorWeight", settings->silhouetteColorWeight)
      .Read("lightRotationDay", settings->lightRotationDay)
      .Read("lightColorDay", settings->lightColorDay)
      .Read("lightIntensityDay", settings->lightIntensityDay)
      .Read("lightRotationEvening", settings->lightRotationEvening)
      .Read("lightColorEvening", settings->lightColorEvening)
      .Read("lightIntensityEvening", settings->lightIntensityEvening)
      .Read("lightRotationNight", settings->lightRotationNight)
      .Read("lightColorNight", settings->lightColorNight)
      .Read("lightIntensityNight", settings->lightIntensityNight)
      .Read("RiderGeneric", settings->RiderGeneric)
      .Read("MonsterGeneric", settings->MonsterGeneric)
      .Read("SilhouetteCameraScaleSingle", settings->SilhouetteCameraScaleSingle)
      .Read("SilhouetteCameraScaleDouble", settings->SilhouetteCameraScaleDouble)
      .Read("SilhouetteCameraScaleTriple", settings->SilhouetteCameraScaleTriple)
      .Read("ridersCameraSetting", settings->ridersCameraSetting)
      .Read("ridersPhysicalCameraSetting", settings->ridersPhysicalCameraSetting)
      .Read("monstersCameraSetting", settings->monstersCameraSetting)
      .Done();
  to = settings;
}

bool ReadSetting(const Json& from, TalkScriptNamedPath& to) {
  return SettingReader(from).Read("name", to.name).Read("path", to.path).Done();
}
bool ReadSetting(const Json& from, TalkScriptSpeakerTableAsset::Row& to) {
  return SettingReader(from)
      .Read("name", to.name)
      .Read("sound_id", to.soundId)
      .Read("label_color", to.labelColor)
      .Done();
}
bool ReadSetting(const Json& from, TalkScriptMonsterIdTableAsset::Row& to) {
  return SettingReader(from)
      .Read("name", to.name)
      .Read("mons_id", to.resourceId)
      .Read("talk_mons_id", to.voiceId)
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
void ReadAsset(const AssetSource& from, Ref<TalkScriptSpeakerTableAsset>& to) {
  to = ReadIdTable(from, "SceneMessageSoundList", &TalkScriptSpeakerTableAsset::Speakers);
}
void ReadAsset(const AssetSource& from, Ref<TalkScriptMonsterIdTableAsset>& to) {
  // The published file calls its monsters "SceneBgmList".
  to = ReadIdTable(from, "SceneBgmList", &TalkScriptMonsterIdTableAsset::Monsters);
}

}  // namespace velden
