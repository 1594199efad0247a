// What a story quest is about, and who appears in it. A list of quests creates this screen once, and reuses it for
// every quest. Going back switches it off.
#pragma once
#include "engine/values/door.h"
#include "frame/sprites/latest_sprite.h"
#include "quest/detail/quest_heading.h"
#include "quest/parts/cast_portrait.h"

namespace velden {

// The id of the background that a story script shows first; null if it shows none.
inline constinit Door<TaskOf<String>(String scriptPath)> FindFirstBackground;

struct QuestNodeInfo;

class ScenarioDetailScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/QuestDetail/Prefab/ScenarioQuestDetail";

  void Set(const Ref<QuestNodeInfo>& questNodeInfo, std::int32_t index);
  void Created() override { OnClick(_storyButton, &ScenarioDetailScreen::OnClickedStartButton); }

 private:
  void ShowScenario(const String& scenarioId);
  Task ShowBackground(String scriptPath);  // where the story begins
  Task OnClickedStartButton();
  void Close();

  Part<QuestHeading> _heading{this, "_heading"};
  Part<AtlasImage> _placeImage{this, "_placeImage"}, _speakerImage{this, "_speakerImage"};
  LatestSprite _placeSprite, _speakerSprite;
  Part<TextElement> _storyText{this, "_storyText"};
  PartList<CastPortrait> _castPortraits{this, "_riderThumbCtrlList", 6};
  Part<Button> _storyButton{this, "_storyButton"};
  Ref<QuestNodeInfo> _node;
  String _questId, _scenarioResourcePath;
};

}  // namespace velden
