// The "new" mark of the party skills: a level can be learned that the player has not yet seen as learnable.
#pragma once
#include "basics/singleton.h"
#include "engine/values/containers.h"

namespace velden {

struct PartySkillInfo;
struct PartySkillListInfo;
struct PartySkillNewLocalData;

class PartySkillNewStateManager : public SingletonSceneComponent<PartySkillNewStateManager> {
 public:
  static constexpr int SaveDataCount = 10;  // so many of the newest trees are looked at

  void Init() override;
  bool IsNew() const { return _isNew; }

  void NoteFutureTrees();           // after the server has listed the trees; until then nothing is new
  void LookAtStartedTrees();        // looks only at trees that have started since; cheap enough for each badge
  void RefreshMark(bool mayClear);  // without `mayClear`, a mark that is up stays up
  void MarkAsSeen();
  void Delete();  // with the player's files: nothing is new until his trees are listed again

 private:
  void CompareWithSeen();
  // Formerly CreateLocalSaveTagetPartySkillInfoList.
  static List<Ref<PartySkillInfo>> LearnableSkills();

  Ref<PartySkillNewLocalData> _partySkillNewLocalData;
  List<Ref<PartySkillListInfo>> _futureTrees = List<Ref<PartySkillListInfo>>::Empty();
  bool _knowsTrees = false;
  bool _isNew = false;
};

}  // namespace velden
