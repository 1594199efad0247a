#include "economy/pass/special_pass_sale.h"

#include "economy/pass/special_pass_main_modal.h"
#include "economy/shop/shop_common.h"
#include "engine/objects/templates.h"
#include "frame/input/input_locks.h"
#include "master/enums/items.h"
#include "master/passes/special_passes.h"
#include "storage/assets/res_life_span_setting.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

struct PassSale {
  Ref<TemplateFile> modal;
  bool isOpening = false;
};
constinit Global<PassSale> sale;

// Held by the task that creates the modal, so that the flag is cleared also when that task is cut off.
struct Opening {
  Opening() { sale->isOpening = true; }
  Opening(const Opening&) = delete;
  ~Opening() { sale->isOpening = false; }
};

}  // namespace

Task OpenSpecialPassSale(Action<> onRefresh, Action<bool> onDestroy) {
  if (sale->isOpening) co_return;
  TouchBlock block;
  Opening opening;
  if (!sale->modal)
    co_await ResourceLoading::ResourceLoadCoroutine<TemplateFile>(
        "UI/Shop/Prefab/ShopSpecialPassMainModal", [](Ref<TemplateFile> file) { sale->modal = file; },
        ResLifeSpanSetting::GENERALLY);
  if (!sale->modal) {  // the opener must not wait for a modal that never comes
    if (onDestroy) onDestroy(false);
    co_return;
  }
  auto* modal = Templates::Create<ShopSpecialPassMainModalController>(*sale->modal);
  modal->OnRefreshAction = onRefresh;
  modal->OnDestroyAction = onDestroy;
  modal->Set();
}

std::uint32_t OrbsFor(const MasterSpecialPassPassRecord& pass) {
  return ShopCommon::GetUserMaterialCount(EnumItemType::ORB, ToText(pass.PaymentId), /*freeOrbsummary=*/true);
}

}  // namespace velden
