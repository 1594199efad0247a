// The quests of other modes that give an event's points, and the ways there. The back button leads here again.
#pragma once
#include "engine/ui/input/scroll_rect.h"
#include "frame/screens/modal.h"
#include "quest/parts/node_banners.h"

namespace velden {

enum class EnumQuestNodeAndGroupCategory : std::int32_t;
struct CommonEventDisasterReferenceQuestInfo;

struct PointQuest {
  Ref<QuestListEntry> Entry;  // in the quest lists; null: it is closed, or a tower
  Ref<QuestNodeInfo> Node;    // null: a group of nodes
  String NodeAndGroupId, TowerId;
  std::uint64_t StartAt = 0, EndAt = 0;
  String BannerPath;
  EnumQuestNodeAndGroupCategory NodeAndGroupCategory{};  // NONE: a tower

  bool IsOpen() const;
};

class DisasterPointQuestsModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/CertificationQuestModal";

  void OpenFor(const Ref<QuestNodeInfo>& nodeInfo);
  void Initialize() override { SetUsualCloseAction(); }
  static String LinkPathOf(const PointQuest& quest);  // what its link says after the app's scheme

 private:
  void ListQuests();
  void AddQuest(const CommonEventDisasterReferenceQuestInfo& info);
  void AddBanner(const Ref<PointQuest>& quest);
  Task OnBannerClicked(Ref<PointQuest> quest);
  void SetupOrderButton();
  void OnQuestOrderButtonClicked();

  Part<ScrollRect> _bannerList{this, "_bannerList"};
  Part<Button> _questOrderButton{this, "_questOrderButton"};
  Part<CountBadge> _orderBadge{this, "_orderBadgeCtrl"};
  Ref<QuestNodeInfo> _node;
  List<Ref<PointQuest>> _quests = List<Ref<PointQuest>>::Empty();
};

}  // namespace velden
