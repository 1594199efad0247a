// A player in the middle of the tutorial, who has done what its guides ask.
#include <stdexcept>

#include "api/box/egg_calls.h"
#include "api/box/rider_calls.h"
#include "api/box/tavrin_calls.h"
#include "api/gacha/gacha_calls.h"
#include "api/party/party_calls.h"
#include "api/quest/battle_end.h"
#include "api/tutorial/tutorial_calls.h"
#include "api/tutorial/tutorial_quests.h"
#include "api/tutorial/tutorial_steps.h"
#include "sandbox/player/roster.h"
#include "sandbox/players.h"
#include "sandbox/rule.h"
#include "sandbox/server_side.h"

namespace velden::sandbox {
namespace {

void PlayTutorialStep(Player& player) {
  using enum EnumTutorialStep;
  constexpr std::uint32_t Story = Number(EnumQuestCategory::STORY_QUEST), QuestParty = 1, RaisedLevel = 5;
  constexpr auto Hatchling = "★4_kagari";
  auto play = [&]<class Input>(const Input& in) { ApplyRule(Input::Endpoint, player, &in); };
  std::uint32_t step = player.tutorialStep;
  switch (static_cast<EnumTutorialStep>(step)) {
    case DL_COMPLETE:
      player.name = "カザミ";
      return play(InputTutorialStep{step});
    case INPUT_NAME_COMPLETE:
      return play(InputTutorialQuestScenarioStart{"第1章_シナリオクエスト_第一話", Story});
    case STORY_1_2_CLEAR:
      return play(InputTutorialQuestScenarioStart{"第1章_シナリオクエスト_第二話", Story});
    case STORY_1_1_START:
    case STORY_1_3_START:
      return play(InputTutorialQuestScenarioEnd{player.scenario, Story});
    case STORY_1_1_CLEAR:
      return play(InputTutorialQuestBattleStart{"第1章_バトルクエスト_1_N", Story, 1, /*IsAutoLap=*/false, nullptr});
    case PARTY_EDIT_TO_QUEST:
      return play(InputTutorialQuestBattleStart{"第1章_バトルクエスト_2_N", Story, 1, /*IsAutoLap=*/false, nullptr});
    case STORY_1_2_START:
    case STORY_1_4_START:
      play(InputTutorialQuestBattleEnd{.Mission1State = 1, .Mission2State = 1, .Mission3State = 1});
      return play(InputQuestBattleResultEnd{});
    case GACHA_SCENE:
      return play(InputTutorialGachaExecute{"gacha_first", "gacha_first_1", step});
    case PARTY_EDIT_SCENE:
      return play(InputTutorialPartySetTag{QuestParty, 1, 3, "rider_suzu", "★4_hayate"});
    case LEVEL_UP_SCENE:
      return play(InputTutorialBoxRiderLevelup{"rider_aoi", RaisedLevel});
    case LEVEL_UP_RIDER:
      return play(InputTutorialBoxEggHatch{"aoi", Hatchling, 2, 2});
    case TAVRIN_EGG_HATCH:
      return play(InputTutorialBoxRiderTavrinLevelup{"aoi", Hatchling, RaisedLevel});
    case PARTY_EDIT_SCENE_2:
      return play(InputTutorialPartySetTag{QuestParty, 1, 1, "rider_aoi", Hatchling});
    case GACHA_TEN_DRAWS_SCENE:
      return play(InputTutorialGachaExecute{"gacha_tutorial", "gacha_tutorial_10", step});
    case GACHA_TEN_DRAWS_RESULT:
      return play(InputTutorialGachaRetryDecide{"gacha_tutorial", "gacha_tutorial_10", step});
    default:
      return play(InputTutorialStep{step});
  }
}

}  // namespace
}  // namespace velden::sandbox

namespace velden {

SandboxPlayer PlayerAtTutorialStep(std::uint32_t tutorialStep) {
  sandbox::ServerSide side;
  SandboxPlayer player = NewPlayer();
  while (player.tutorialStep < std::min(tutorialStep, sandbox::Number(EnumTutorialStep::TUTORIAL_COMPLETE))) {
    sandbox::FillStateForCalculators(player);
    sandbox::PlayTutorialStep(player);
    sandbox::NoteBestPower(player);
  }
  if (player.tutorialStep != tutorialStep)
    throw std::invalid_argument("the tutorial has no step " + std::to_string(tutorialStep));
  return player;
}

}  // namespace velden
