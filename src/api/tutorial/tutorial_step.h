// The player has finished a step of the tutorial, and learns the next.
#pragma once
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EnumTutorialStep, NONE = 0, ACCOUNT_REGIST = 100, STORY_0_1_START = 200, STORY_0_1_RESULT = 300,
            STORY_0_2_START = 400, STORY_0_2_RESULT = 500, STORY_0_3_START = 600, STORY_0_3_RESULT = 700,
            STORY_0_4_START = 800, STORY_0_4_RESULT = 900, STORY_0_5_START = 1000, STORY_0_5_RESULT = 1100,
            DL_COMPLETE = 1200, INPUT_NAME_COMPLETE = 1300, STORY_1_1_START = 10000, STORY_1_1_CLEAR = 10100,
            STORY_1_2_START = 10200, STORY_1_2_CLEAR = 10300, STORY_1_3_START = 10400, STORY_1_3_CLEAR = 10500,
            GACHA_SCENE = 10600, GACHA_TUTORIAL_COMPLETE = 10700, PARTY_EDIT_SCENE = 10800, PARTY_EDIT_COMPLETE = 10900,
            PARTY_EDIT_TO_QUEST = 11000, STORY_1_4_START = 11100, STORY_1_4_CLEAR = 11200, LEVEL_UP_SCENE = 11300,
            LEVEL_UP_RIDER = 11400, TAVRIN_EGG_HATCH = 11500, LEVEL_UP_TAVRIN = 11600, PARTY_EDIT_SCENE_2 = 11700,
            PARTY_EDIT_COMPLETE_2 = 11800, GACHA_SCENE_10REN = 11900, GACHA_RESULT_10REN = 11901,
            GACHA_TUTORIAL_COMPLETE_10REN = 12000, BACK_TO_HOME = 12100, TUTORIAL_COMPLETE = 100000)

struct InputTutorialStep {
  static constexpr auto Endpoint = "tutorial/step";
  std::uint32_t TutorialStep{};
};
struct OutputTutorialStep {
  std::uint32_t TutorialStep{};
};

}  // namespace velden
