// The gacha's model. One instance lives through the scenes "Gacha", "GachaPerformance" and "GachaResult". Any other
// scene ends it.
#pragma once
#include "api/shared/total_combat_power.h"
#include "economy/gacha/gacha_data.h"
#include "engine/objects/component.h"
#include "net/run_outcome.h"

namespace velden {

enum class EnumGachaType : std::int32_t;
class GachaScreen;
struct CommonBoxReceivedItem;
struct CommonGachaDrawnItem;
struct CommonGachaInfo;
struct CommonGachaRates;
struct MasterGachaRecord;

struct PresentationLog {
  enum SKIP_TYPE : std::uint32_t { TYPE_NONE, TYPE_ALL_SKIP, TYPE_SKIP, TYPE_MAX };
  String GachaId, GachaOptionId;  // null until the first draw
  std::uint32_t EffectPatternId = 0, SkipType = TYPE_NONE;
  void Clear() { *this = {"", ""}; }
};

class GachaCommon : public Component {
 public:
  static Ptr<GachaCommon> FindOrCreate();  // a new one stays for the three scenes

  Ptr<GachaScreen> TopScreen;
  // The results of the last draw, for the scenes that present and list them.
  List<Ref<CommonGachaDrawnItem>> GachaResultList = List<Ref<CommonGachaDrawnItem>>::Empty();
  List<Ref<CommonBoxReceivedItem>> GachaBonusResultList = List<Ref<CommonBoxReceivedItem>>::Empty();
  std::optional<TotalCombatPowers> CombatPowerChange;
  std::uint32_t ZuvePointRateBeforeDraw = 0;  // percent
  String CurrentBannerId = "";
  bool IsResultUnseen = false;  // a redraw's answer was lost, and the list still has the draw before it
  Ref<DrawOption> LastOption;   // the option that was pressed last
  PresentationLog WatchedPresentation;

  // ---- about a banner, by its id. The state's list may lose a banner while it is shown: then these log a warning and
  // return nothing.
  void SelectBanner(const String& gachaId);  // selects the first one if the list doesn't have it
  static Ref<MasterGachaRecord> GetMasterGacha(const String& gachaId);
  static String GetGachaName(const String& gachaId);
  static std::uint64_t GetEndDate(const String& gachaId);
  static EnumGachaType GetGachaType(const String& gachaId);
  static String GetGachaTopBannerPath(const String& gachaId);
  static String GetGachaMainBannerPath(const String& gachaId);
  static std::int32_t GetStepUpNo(const String& gachaId);
  static std::int32_t GetMaxStepUpNo(const String& gachaId);
  static std::int32_t GetStepUpRounds(const String& gachaId);
  static String GetStepUpRoundsText(const String& gachaId);
  static List<FeaturedRider> FeaturedRidersOf(const String& gachaId);  // the pick-ups first
  static List<GachaBonusItem> BonusItemsOf(const String& gachaId);
  static bool HasBonusItem(const String& gachaId);

  String GetCurrentGachaName() const { return GetGachaName(CurrentBannerId); }
  std::uint64_t GetCurrentEndDate() const { return GetEndDate(CurrentBannerId); }
  EnumGachaType GetCurrentGachaType() const { return GetGachaType(CurrentBannerId); }
  std::int32_t GetCurrentStepUpNo() const { return GetStepUpNo(CurrentBannerId); }
  std::int32_t GetCurrentMaxStepUpNo() const { return GetMaxStepUpNo(CurrentBannerId); }
  std::int32_t GetCurrentStepUpRounds() const { return GetStepUpRounds(CurrentBannerId); }
  String GetCurrentStepUpRoundsText() const { return GetStepUpRoundsText(CurrentBannerId); }
  String IntroducedRiderId() const;
  auto CurrentFeaturedRiders() const { return FeaturedRidersOf(CurrentBannerId); }
  auto CurrentBonusItems() const { return BonusItemsOf(CurrentBannerId); }

  // ---- draw options, their costs and locks (draw_options.cpp)
  static List<Ref<DrawOption>> OptionsOf(const String& gachaId);  // three at most
  auto CurrentOptions() const { return OptionsOf(CurrentBannerId); }
  // Updates LastOption for one more draw.
  Ref<DrawOption> RefreshLastOption();
  static bool IsStillOffered(const DrawOption& option);  // at the same price, in the latest list
  static bool IsLocked(const String& gachaId);
  bool IsCurrentLocked() const { return IsLocked(CurrentBannerId); }
  static String GetGachaLockMessage(const String& gachaId);
  // Only orbs can be short here, since the button has checked the tickets. If they are, `popupMessage` offers to buy
  // some.
  static bool CanPay(EnumItemType paymentType, const String& paymentId, std::int32_t price, String& popupMessage);
  // Shows the confirmation of a draw, and ends when that has closed.
  static Task ConfirmDraw(String titleText, EnumItemType itemType, String itemId, std::int32_t amount,
                          std::int32_t zuvePoint, Func<TaskOf<bool>> draw, std::uint32_t bonusPercent,
                          String warning = "");

  // ---- calls. Each blocks touches meanwhile, and shows its errors. True: the servers have done it.
  TaskOf<RunOutcome> SendDraw(Ref<DrawOption> option);
  TaskOf<RunOutcome> SendRedraw(Ref<DrawOption> option);
  static TaskOf<RunOutcome> KeepResult(Ref<DrawOption> option);
  Task FetchUndecidedResult();
  // The published rates of all draw options (rate_tables.cpp). Null: they couldn't be fetched.
  static TaskOf<List<OptionRates>> FetchRates(String gachaId);
  static List<OptionRates> RatesByOption(const CommonGachaRates& rates);

  // Stores the results of a draw, replacing the draw before it. Notes a rider of five stars.
  void NoteResults(const Array<Ref<CommonGachaDrawnItem>>& list,
                   const Array<Ref<CommonBoxReceivedItem>>& bonuses = Array<Ref<CommonBoxReceivedItem>>::Empty(),
                   const std::optional<TotalCombatPowers>& power = {});

  // ---- for the top screen, if it still exists
  void StopGachaIntroduction() const;

 private:
  TaskOf<bool> RecoverLostRedraw(String gachaId);
  static Ref<CommonGachaInfo> BannerOf(const String& gachaId);
};

bool IsConvertedResult(const CommonGachaDrawnItem& result);  // the servers have turned a rider into something else
EnumGachaType TypeOf(const DrawOption& option);              // the type of its banner, even if that has ended

}  // namespace velden
