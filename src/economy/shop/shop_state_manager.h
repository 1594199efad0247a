// Which shops have something new for the player, and how the last purchase went: the answers write that, the shop's
// screens read it.
#pragma once
#include "engine/objects/task.h"
#include "storage/records/shop_records.h"

namespace velden {

enum class EnumShopCategory : std::int32_t;
struct CommonBoxGemMedal;
struct CommonShopRewardItems;

class ShopStateManager {
 public:
  ShopStateManager();
  void Initialize();     // reads what the player has seen
  static void Delete();  // the file only

  // New is what the player hasn't seen, a stock that has grown, and a gift that can still be taken. Exchange shops are
  // asked one by one, other categories with ALL_SHOP_ID; LUXURY stands for ORB_LUXURY too.
  bool CheckConfirmState(EnumShopCategory shopCategory, const String& shopId) const;
  bool AllCheckConfirmState() const;
  void UpdateConfirmState(EnumShopCategory shopCategory, const String& shopId);  // the player sees it now

  String CurrentPrepareUuid = "";  // of the purchase that the server has allowed

  // The server's refusal: an EnumShopPurchaseCheckStatus, and a time in Unix seconds.
  bool HasLastCheckError() const { return _lastCheckResultCause != 0; }
  std::int32_t GetLastCheckError() const { return static_cast<std::int32_t>(_lastCheckResultCause); }
  std::uint64_t LastCheckCancelTime() const { return _lastCheckCancelTime; }
  void SetLastCheckError(std::uint64_t checkResultCause, std::uint64_t checkCancelTime) {
    _lastCheckResultCause = checkResultCause;
    _lastCheckCancelTime = checkCancelTime;
  }
  void ClearLastCheckError() { SetLastCheckError(0, 0); }
  static Task ShowLastError();  // and forgets it

  // What a purchase gave. Null: nothing.
  const Ref<CommonShopRewardItems>& GetResultRewardInfo() const { return _resultRewardInfo; }
  void SetResultRewardInfo(const Ref<CommonShopRewardItems>& resultRewardInfo) { _resultRewardInfo = resultRewardInfo; }
  void ClearResultRewardInfo() { _resultRewardInfo = nullptr; }

 private:
  using Snapshot = ShopStateData::ShopStateShopCategoryData;
  Ref<Snapshot> FindSnapshot(EnumShopCategory category, const String& shopId) const;  // null: an unseen exchange shop
  bool IsNew(EnumShopCategory category, const String& shopId) const;
  void SaveState(EnumShopCategory category, const String& shopId);

  ShopStateData _stateData;
  std::uint64_t _lastCheckResultCause = 0;
  std::uint64_t _lastCheckCancelTime = 0;
  Ref<CommonShopRewardItems> _resultRewardInfo;
};

}  // namespace velden
