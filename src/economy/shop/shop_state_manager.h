// How the last purchase went: the answers write it, the shop's screens read it.
// TODO: the marks of what is new in each shop, with their file "shopstate.dat", and the popup of a refusal.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumShopCategory : std::int32_t;
struct CommonBoxGemMedal;
struct CommonShopRewardItems;

class ShopStateManager {
 public:
  void Initialize() {}                                 // TODO: read the marks of what is new.
  bool AllCheckConfirmState() const { return false; }  // TODO: some shop has goods that the player has not seen.
  bool CheckConfirmState(EnumShopCategory, const String&) const { return false; }  // TODO: the same of one shop.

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

  // What a purchase gave, and what an exchange of gems gave. Null: nothing.
  const Ref<CommonShopRewardItems>& GetResultRewardInfo() const { return _resultRewardInfo; }
  void SetResultRewardInfo(const Ref<CommonShopRewardItems>& resultRewardInfo) { _resultRewardInfo = resultRewardInfo; }
  void ClearResultRewardInfo() { _resultRewardInfo = nullptr; }
  const Array<Ref<CommonBoxGemMedal>>& GetResultRewardGemInfo() const { return _rewardGemItems; }
  void SetResultRewardGemInfo(const Array<Ref<CommonBoxGemMedal>>& rewardGemItems) { _rewardGemItems = rewardGemItems; }
  void ClearResultRewardGemInfo() { _rewardGemItems = nullptr; }

 private:
  std::uint64_t _lastCheckResultCause = 0;
  std::uint64_t _lastCheckCancelTime = 0;
  Ref<CommonShopRewardItems> _resultRewardInfo;
  Array<Ref<CommonBoxGemMedal>> _rewardGemItems;
};

}  // namespace velden
