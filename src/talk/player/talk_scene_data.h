// What a talk needs besides its script: VeldenManager::state->quests->talkData.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct TalkSceneData {
  bool IsAuto = false;  // carried from one script to the next
  String BreedUnitName = "セルディオン";
  String BreedRiderResourceID = "001_001", BreedTavrinResourceID = "0001";
  String BreedBgPath = "UI/Talk/Bg/100/bg1_1";

  void SetTalkParameters(std::vector<String> params) { _talkParameters = std::move(params); }
  String TalkParameter(std::int32_t index) const {
    return index >= 0 && index < std::ssize(_talkParameters) ? _talkParameters[index] : "";
  }

  // WithParameters fills in "[Param,0]" and so on, WithNames "[Player]" and "[BreedUnit]". Markers inside a name are
  // left alone. A name must go through PlainText to be shown.
  String WithParameters(std::string_view text) const;
  String WithNames(std::string_view text) const;

 private:
  std::vector<String> _talkParameters;
};

}  // namespace velden
