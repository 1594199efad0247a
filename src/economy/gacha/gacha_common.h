// The gacha's model. One lives through the scenes "Gacha", "GachaPerformance" and "GachaResult", and ends with any
// other.
#pragma once
#include "api/shared/total_combat_power.h"
#include "economy/gacha/gacha_data.h"
#include "engine/objects/component.h"
#include "net/run_outcome.h"

namespace velden {

enum class EnumGachaType : std::int32_t;
class GachaController;
class GachaPerformanceTimelineController;
struct CommonBoxConvertParams;
struct CommonGachaConvertParams;
struct CommonGachaInfo;
struct CommonGachaProb;
struct MasterGachaRecord;

struct EffectGachaLog {  // the presentation that was watched
  enum SKIP_TYPE : std::uint32_t { TYPE_NONE, TYPE_ALL_SKIP, TYPE_SKIP, TYPE_MAX };
  String GachaId, GachaPrmId;  // null until the first draw
  std::uint32_t EffectPaternId = 0, SkipType = TYPE_NONE;
  void Clear() { *this = {"", ""}; }
};

class GachaCommon : public Component {
 public:
  static Ptr<GachaCommon> FindOrCreate();  // and keeps it for the three scenes

  Ptr<velden::GachaController> GachaController;
  Ptr<velden::GachaPerformanceTimelineController> GachaPerformanceTimelineController;
  // What has been drawn, for the scenes that present and list it.
  List<Ref<CommonGachaConvertParams>> GachaResultList = List<Ref<CommonGachaConvertParams>>::Empty();
  List<Ref<CommonBoxConvertParams>> GachaBonusResultList = List<Ref<CommonBoxConvertParams>>::Empty();
  std::optional<TotalCombatPowers> PowerOfResult;
  std::int32_t CurrentBannerIndex = 0;
  String CurrentGachaMasterId = "";
  std::uint32_t LastZuvePointRate = 0;  // percent, when the last draw with orbs was confirmed
  bool IsZuveRateUp = false;
  bool IsResultUnseen = false;                 // of a redraw whose answer was lost: the list is the one before
  Ref<GachaButtonData> GachaResultButtonData;  // the option that was pressed last
  EffectGachaLog EffectGachaLogData;

  // ---- the banner at an index of VeldenManager's GachaList. Past its end they warn, and give nothing.
  void SelectBanner(const String& gachaId);  // the first one where the list has no such
  static Ref<MasterGachaRecord> GetMasterGacha(std::int32_t index);
  static String GetGachaId(std::int32_t index);
  static String GetGachaName(std::int32_t index);
  static std::uint64_t GetEndDate(std::int32_t index);
  static EnumGachaType GetGachaType(std::int32_t index);
  static String GetGachaTopBannerPath(std::int32_t index);
  static String GetGachaMainBannerPath(std::int32_t index);
  static std::int32_t GetStepUpNo(std::int32_t index);
  static std::int32_t GetMaxStepUpNo(std::int32_t index);
  static std::int32_t GetLimitCount(std::int32_t index);  // rounds through the steps
  static String GetStepUpCountText(std::int32_t index);
  static List<GachaPickupRiderData> GetGachaPickupRiderList(std::int32_t index);  // the pick-ups first
  String GetPickupRiderId(std::int32_t index) const;  // the one whom the top screen is introducing
  static List<GachaBonusItemData> GetGachaBonusItemList(std::int32_t index);
  static bool CheckGachaBonusItem(const String& gachaId);

  String GetCurrentGachaId() const { return GetGachaId(CurrentBannerIndex); }
  String GetCurrentGachaName() const { return GetGachaName(CurrentBannerIndex); }
  std::uint64_t GetCurrentEndDate() const { return GetEndDate(CurrentBannerIndex); }
  EnumGachaType GetCurrentGachaType() const { return GetGachaType(CurrentBannerIndex); }
  std::int32_t GetCurrentStepUpNo() const { return GetStepUpNo(CurrentBannerIndex); }
  std::int32_t GetCurrentMaxStepUpNo() const { return GetMaxStepUpNo(CurrentBannerIndex); }
  std::int32_t GetCurrentLimitCount() const { return GetLimitCount(CurrentBannerIndex); }
  String GetCurrentStepUpCountText() const { return GetStepUpCountText(CurrentBannerIndex); }
  String GetCurrentPickupRiderId() const { return GetPickupRiderId(CurrentBannerIndex); }
  auto GetCurrentGachaPickupRiderList() const { return GetGachaPickupRiderList(CurrentBannerIndex); }
  auto GetCurrentGachaBonusItemList() const { return GetGachaBonusItemList(CurrentBannerIndex); }

  // ---- draw options, their costs and locks (draw_buttons.cpp)
  static List<Ref<GachaButtonData>> GetGachaButtonDataList(std::int32_t index);  // three at most
  auto GetCurrentGachaButtonDataList() const { return GetGachaButtonDataList(CurrentBannerIndex); }
  Ref<GachaButtonData> GetGachaResultButtonData();  // GachaResultButtonData, brought up to date for one more draw
  static bool IsOfferedStill(const GachaButtonData& option);  // at its price, by the latest list
  static bool GetGachaLock(std::int32_t index);
  bool GetCurrentGachaLock() const { return GetGachaLock(CurrentBannerIndex); }
  static String GetGachaLockMessage(std::int32_t index);
  // Only orbs can be short here: the button has checked the tickets. Then `popupMessage` offers to buy some.
  static bool CheckUseNum(EnumItemType paymentType, const String& paymentId, std::int32_t paymentNum,
                          String& popupMessage);
  // The confirmation of a draw. It ends when that has closed.
  static Task GeneratePopupYesNo(String titleText, EnumItemType itemType, String itemId, std::int32_t amount,
                                 std::int32_t zuvePoint, Func<TaskOf<bool>> draw, std::uint32_t zuvePointRate,
                                 String warning = "");

  // ---- calls. Each blocks touches meanwhile, and shows its errors. True: the servers have done it.
  TaskOf<RunOutcome> GachaExecuteRequest(Ptr<Component> owner, Ref<GachaButtonData> option);
  TaskOf<RunOutcome> GachaRetryExecuteRequest(Ptr<Component> owner, Ref<GachaButtonData> option);
  static TaskOf<RunOutcome> GachaRetryDecideRequest(Ptr<Component> owner, Ref<GachaButtonData> option);
  Task FetchUndecidedResult(Ptr<Component> owner);
  // The published rates of all draw options (rate_tables.cpp). Null: they didn't come.
  static TaskOf<List<GachaProbTabData>> FetchRates(Ptr<Component> owner, String gachaId);
  static List<GachaProbTabData> TabsOf(const CommonGachaProb& rates);

  void SetupGachaResultList(const Array<Ref<CommonGachaConvertParams>>& list);  // notes a rider of five stars
  List<String> GetGachaResultRiderList() const;                                 // those that were not turned into gems

  // ---- for the top screen, where it is still there
  void StopGachaAudio() const;

 private:
  static Ref<CommonGachaInfo> BannerAt(std::int32_t index);
};

bool IsConvertedResult(const CommonGachaConvertParams& result);  // into something that is no rider

}  // namespace velden
