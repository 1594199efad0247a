// The view settings of every talk, "NAME.talksettings.json", and the editor's tables of ids, "NAME.talkids.json".
#pragma once
#include <vector>

#include "models/render/camera_settings.h"

namespace velden {

struct AssetSource;

struct TalkViewSettings {
  // The panels' positions with one, two and three characters, as fractions of the screen's width.
  float LeftCharacterPanelOffset_1 = 0, CenterCharacterPanelOffset_1 = 0, RightCharacterPanelOffset_1 = 0;
  float LeftCharacterPanelOffset_2 = 0, CenterCharacterPanelOffset_2 = 0, RightCharacterPanelOffset_2 = 0;
  float LeftCharacterPanelOffset_3 = 0, CenterCharacterPanelOffset_3 = 0, RightCharacterPanelOffset_3 = 0;
  Color dimmedCharaColor, silhouetteCharaColor;
  float silhouetteColorWeight = 0;
  Vector3 lightRotationDay, lightRotationEvening, lightRotationNight;  // degrees
  Color lightColorDay, lightColorEvening, lightColorNight;
  float lightIntensityDay = 1, lightIntensityEvening = 1, lightIntensityNight = 1;
  TalkCameraPreset RiderGeneric, MonsterGeneric;
  float SilhouetteCameraScaleSingle = 1, SilhouetteCameraScaleDouble = 1, SilhouetteCameraScaleTriple = 1;
  std::vector<TalkCameraPreset> ridersCameraSetting, ridersPhysicalCameraSetting, monstersCameraSetting;
};
void ReadAsset(const AssetSource& from, Ref<TalkViewSettings>& to);

// What writers choose by name in the editor. The player reads none of these.
struct TalkScriptNamedPath {
  String name = "", path = "";
};
struct TalkScriptEffectIdTableAsset {
  std::vector<TalkScriptNamedPath> SceneEffectList;
};
struct TalkScriptSilhouetteIdTableAsset {
  std::vector<TalkScriptNamedPath> SceneSilhouetteList;
};
struct TalkScriptSpeakerTableAsset {
  struct Row {
    String name = "";
    std::int32_t soundId = 0;
    String labelColor = "";  // for the frame around the name; empty: the usual color
  };
  std::vector<Row> Speakers;
};
struct TalkScriptMonsterIdTableAsset {
  struct Row {
    String name = "", resourceId = "", voiceId = "";
  };
  std::vector<Row> Monsters;
};
void ReadAsset(const AssetSource& from, Ref<TalkScriptEffectIdTableAsset>& to);
void ReadAsset(const AssetSource& from, Ref<TalkScriptSilhouetteIdTableAsset>& to);
void ReadAsset(const AssetSource& from, Ref<TalkScriptSpeakerTableAsset>& to);
void ReadAsset(const AssetSource& from, Ref<TalkScriptMonsterIdTableAsset>& to);

}  // namespace velden
