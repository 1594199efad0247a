#include "talk/player/talk_scene_data.h"

#include "state/velden_manager.h"
#include "talk/player/talk_script_variables.h"

namespace velden {

String TalkSceneData::WithParameters(std::string_view text) const {
  constexpr std::string_view Marker = "[Param,";
  std::string result;
  for (std::size_t at = text.find(Marker); at != text.npos; at = text.find(Marker)) {
    std::size_t digits = at + Marker.size(), end = text.find_first_not_of("0123456789", digits);
    bool isWhole = end != text.npos && end > digits && text[end] == ']';
    result += text.substr(0, isWhole ? at : digits);
    if (isWhole) result += TalkParameter(TalkScriptUtility::FirstInt(text.substr(digits))).view();
    text.remove_prefix(isWhole ? end + 1 : digits);
  }
  return result.append(text);
}

String TalkSceneData::WithNames(std::string_view text) const {
  constexpr std::string_view Player = TalkScriptVariables::PlayerNamePlaceholder;
  std::string result;
  while (true) {
    std::size_t at = text.find(Player);
    result += String(text.substr(0, at)).Replace(TalkScriptVariables::UnitNamePlaceholder, BreedUnitName.view()).view();
    if (at == text.npos) return result;
    result += VeldenManager::playerName().view();
    text.remove_prefix(at + Player.size());
  }
}

}  // namespace velden
