// The way from one scene to the next:
//
//   ExSceneManager::LoadScene(this, "Party", FadeInOut::FADE_TIME::SUPER_SHORT, true);
//   ExSceneManager::state->ExtendParam = ExSceneManager::EX_PARAM::PARTY_BLESS;  // after the call, which clears it
#pragma once
#include "engine/values/containers.h"
#include "frame/helpers/date_time.h"
#include "frame/scenes/fade.h"

namespace velden {

// What the next scene shall open.
VELDEN_ENUM(ExSceneManager_EX_PARAM, NONE, QUEST_TOP, QUEST_EVENT, QUEST_DAILY, QUEST_CHALLENGE, PARTY_BLESS,
            BUILDUP_BREED, BUILDUP_OBSERVATION, BUILDUP_TAVRIN_TRANSFER, BUILDUP_ACCESSORY, MENU_FRIEND)

struct SceneChangeState {
  String BeforeSceneName = "";                                // the scene that was left last
  bool IsBack = false;                                        // it has led back to the one before it
  bool IsSaved = false;                                       // it is returned to from the one that is shown
  List<String> SceneNameHistoryList = List<String>::Empty();  // to return to; the oldest first
  ExSceneManager_EX_PARAM ExtendParam = ExSceneManager_EX_PARAM::NONE;
  String ExtendParamDetail = "";
  bool IsNotFade = false;  // of the next change only

  DateTime _beforeTime = DateTime::Now();  // of the last change: has a new day begun since?
  std::vector<Action<>> _fadeStartAction, _fadeEndAction;
};

struct ExSceneManager {
  using EX_PARAM = ExSceneManager_EX_PARAM;
  using FADE_TIME = FadeInOut_FADE_TIME;
  static constinit Global<SceneChangeState> state;

  // The change runs on `owner` and waits there until nobody holds the touch blocker; without one it begins at once.
  // `isHistorySave`: the back button returns to the scene that is left.
  static void LoadScene(Ptr<Component> owner, String sceneName, FADE_TIME fadeTime, bool isHistorySave = false,
                        Action<> fadeOutEndEvent = {});
  static void LoadBackScene(Ptr<Component> owner);
  static bool Exists(const String& sceneName);  // asking for one that doesn't leaves the player where they are

  // Once: when the next change begins, or when the next faded one has covered the screen.
  static void AddFadeStartAction(Action<> function) { state->_fadeStartAction.push_back(std::move(function)); }
  static void AddFadeEndAction(Action<> function) { state->_fadeEndAction.push_back(std::move(function)); }
};

}  // namespace velden
