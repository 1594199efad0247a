// The scenes of the game, each by the name of its file in content/scenes.
#pragma once

namespace velden {

#define VELDEN_SCENES(Each)   \
  Each(Battle);               \
  Each(BattleArena);          \
  Each(BattleArenaResult);    \
  Each(Box);                  \
  Each(Buildup);              \
  Each(DodevoDidivaDisaster); \
  Each(Gacha);                \
  Each(GachaPerformance);     \
  Each(GachaResult);          \
  Each(GameMission);          \
  Each(Home);                 \
  Each(Launch);               \
  Each(Loading);              \
  Each(LoginBonus);           \
  Each(MaintenanceCheck);     \
  Each(Menu);                 \
  Each(MovieDataLoad);        \
  Each(NameInput);            \
  Each(OptionSetting);        \
  Each(Party);                \
  Each(PictureBook);          \
  Each(PresentBox);           \
  Each(QuestOrder);           \
  Each(QuestResult);          \
  Each(QuestStorySelect);     \
  Each(Raid);                 \
  Each(RaidBattleResult);     \
  Each(RaidResult);           \
  Each(ScenarioQuest);        \
  Each(Shop);                 \
  Each(Startup);              \
  Each(TermsOfService);       \
  Each(Title);                \
  Each(Tower);                \
  Each(TowerLog);             \
  Each(TowerParty);           \
  Each(TowerRaid);            \
  Each(TowerRanking);

struct SceneName {
#define VELDEN_SCENE_NAME(name) static constexpr auto name = #name
  VELDEN_SCENES(VELDEN_SCENE_NAME)
#undef VELDEN_SCENE_NAME
};

}  // namespace velden
