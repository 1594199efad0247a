// The way to the next scene, and what it shall open:
//
//   LoadScene(this, SceneName::Gacha, {.gachaId = banner, .isInHistory = true});
//   SceneOpening opening = TakeOpening();  // in the new scene
//
// The record belongs to this one change: the scene takes it once, and it is gone with a change that fails, is replaced
// or leads to the title.
#pragma once
#include <optional>

#include "basics/scene_names.h"
#include "frame/scenes/fade.h"
#include "state/modes/raid_defeat.h"
#include "state/quest/quest_place.h"
#include "state/roster/tag_place.h"

namespace velden {

VELDEN_ENUM(ScenePage, NONE, PARTY_BLESS, PARTY_TAG_SKILLS, PARTY_SKILL, BUILDUP_LEVELS, BUILDUP_TRUST,
            BUILDUP_POTENTIAL, BUILDUP_OBSERVATION, BUILDUP_TAVRIN_TRANSFER, BUILDUP_ACCESSORY, BUILDUP_PARTY_SKILLS,
            MENU_FRIEND, MENU_EMBLEMS, MENU_GROUP_RANKING, TOWER_TEAM, RAID_PARTY)

// What the page is about: a tag, or a whole party. The player comes from that party, and goes back to it.
struct EditorPlace {
  TagPlace place = {};
  String riderId = "", tavrinId = "";
  std::int32_t copiedParty = -1;  // that the editor has marked for copying
};

struct SceneOpening {
  ScenePage page = ScenePage::NONE;
  String selected = "";  // what the page selects, such as a rider's id
  String firstRow = "";  // the id of what its list begins with
  String gachaId = "";
  String storyPath = "";  // of the script that "ScenarioQuest" plays.
  std::optional<QuestPlace> quest = {};
  std::optional<EditorPlace> party = {};
  RaidDefeat raidDefeat = {};
  bool skipsNotices = false;  // the player has asked for just this: what is new there is announced on another visit
  bool isDetour = false;      // its lists lead back to the scene before

  // How the change is made.
  bool fades = true;
  bool isInHistory = false;         // the back button returns to the scene that is left ...
  String backTo = "";               // ... or in its place to this one ...
  Ref<SceneOpening> onReturn = {};  // ... which then opens this, or else what it says itself (OpenOnReturn)
  bool isReturn = false;            // to where the player was before: what came after it leaves the history
  bool clearsHistory = false;
  FadeInOut_FADE_TIME fadeTime = FadeInOut_FADE_TIME::SUPER_SHORT;
  Action<> onCovered = {};  // just before the new scene is loaded
};

// The change runs on `owner` and waits there until nobody holds the touch blocker; without one it begins at once.
void LoadScene(Ptr<Component> owner, String scene, SceneOpening opening = {});
SceneOpening TakeOpening();

// What the scene that is shown opens whenever the player comes back to it. It is asked when he leaves for another.
void OpenOnReturn(Func<SceneOpening> opening);

Task GoToPreviousScene(Ptr<Component> owner);  // the way out of a screen that stands in for its scene

}  // namespace velden
