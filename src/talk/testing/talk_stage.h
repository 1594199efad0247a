// For tests: plays a script's text on a stage, with the tables and assets of content/.
//
//   Play(Header("<chara,aoi>") + "<talkHeader,アオイ>おはよう<touch>");
//   WaitForTouch();
//   EXPECT_EQ(Text(), "おはよう");
//   Touch();
//   WaitForEnd();
#pragma once
#include <gtest/gtest.h>

#include "frame/testing/game_stage.h"
#include "talk/player/talk_tag.h"

namespace velden {

class TalkStage : public testing::Test {
 protected:
  TalkStage();
  ~TalkStage() override;

  // The script starts uncovered, and has the player's own sounds.
  static String Header(const String& resources = "", const String& settings = "");

  // These end the previous script, and return after the first running frame of the new one.
  void Play(const String& script) { Play({.text = script}); }
  void PlayFile(const String& path) { Play({.file = path}); }
  void Play(TalkRequest request);
  void StartWithoutWaiting(TalkRequest request);                    // returns at once
  void WaitUntil(const Func<bool>& condition, double atMost = 20);  // loading takes no game time
  void WaitForTouch();                                              // until the script waits for one
  void WaitForEnd(double atMost = 20);
  void Touch();  // touches the screen above the window
  void Skip();   // presses the back key, and confirms

  TalkScriptView& View() const { return *player->View; }
  TalkScriptVariables& Variables() const { return player->Variables; }
  String Text() const { return View().talkText->text; }
  bool WaitsForTouch() const;

  GameStage stage{"ScenarioQuest"};
  Ptr<TalkScriptManager> player;
  std::vector<TalkEnd> ends;  // of all scripts since Play
  bool WasPlayed() const { return ends.size() == 1 && !ends[0].hasFailed; }
  StartedTask run;  // the last script's
};

}  // namespace velden
