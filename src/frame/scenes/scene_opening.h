// How to change the scene, and what the next scene opens:
//
//   LoadScene(this, SceneName::Gacha, {.gachaId = banner, .isInHistory = true});
//   SceneOpening opening = TakeOpening();  // in the new scene
//
// The record is for this one change. The new scene takes it once; if the change fails, is replaced or leads to the
// title, the record is dropped.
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
  std::int32_t copiedParty = -1;  // marked in the editor for copying
};

struct SceneOpening {
  ScenePage page = ScenePage::NONE;
  String selected = "";  // what the page selects, such as a rider's id
  String firstRow = "";  // the id of what its list begins with
  String gachaId = "";
  String storyPath = "";  // the script that "ScenarioQuest" plays
  std::optional<QuestPlace> quest = {};
  std::optional<EditorPlace> party = {};
  RaidDefeat raidDefeat = {};
  bool skipsNotices = false;  // the player wants only this page: its news is announced on another visit
  bool isDetour = false;      // the way back from its lists leads to the scene before

  // How the change is made.
  bool fades = true;
  bool isInHistory = false;         // the back button returns to the scene that is left ...
  String backTo = "";               // ... or, if this is set, to this one ...
  Ref<SceneOpening> onReturn = {};  // ... which then opens this, or if it is null, what it chose by OpenOnReturn
  bool isReturn = false;            // the player returns to an earlier scene, and all later ones leave the history
  bool clearsHistory = false;
  FadeInOut_FADE_TIME fadeTime = FadeInOut_FADE_TIME::SUPER_SHORT;
  Action<> onCovered = {};  // just before the new scene is loaded
};

// The change runs on `owner`, and waits there until nobody holds the touch blocker. Without an owner it begins at once.
void LoadScene(Ptr<Component> owner, String scene, SceneOpening opening = {});
SceneOpening TakeOpening();

// Says what the current scene opens when the player comes back to it. `opening` is called when he leaves the scene.
void OpenOnReturn(Func<SceneOpening> opening);

Task GoToPreviousScene(Ptr<Component> owner);  // for screens whose way back leaves the scene

}  // namespace velden
