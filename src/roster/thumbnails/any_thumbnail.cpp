#include "roster/thumbnails/any_thumbnail.h"

#include "api/box/accessories.h"
#include "basics/wait_objects.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/theme.h"
#include "frame/input/long_press.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/accessories/accessory_common.h"
#include "roster/thumbnails/accessory_thumbnail.h"
#include "roster/thumbnails/egg_thumbnail.h"
#include "roster/thumbnails/emblem_thumbnail.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "roster/thumbnails/tag_thumbnail.h"
#include "roster/thumbnails/tavrin_thumbnail.h"
#include "state/economy/item_info.h"
#include "state/roster/owned.h"
#include "storage/assets/life_span.h"

namespace velden {

VELDEN_COMPONENT(AnyThumbnail, "AllThumbnailController")

namespace {
float& OpacityOf(GameObject& object) { return object.GetOrAdd<CanvasGroup>()->alpha.value; }

constexpr Color NormalAmount{0, 0, 0, 1}, RatedAmount = theme::Sky;

// Item types that may be shown alone, but not in a list of thumbnails.
bool IsRejectedInRows(EnumItemType type) {
  using enum EnumItemType;
  return type == FAKE || type == TOWER_STAMINA || type == RAID_STAMINA || type == TAVRIN_TRUE_GEM ||
         type == TAVRIN_TRUE_COMMON_GEM;
}

bool IsEquippedSomewhere(const String& accessoryId) {
  if (!AccessoryCommon::IsUniqueId(accessoryId)) return false;
  auto owned = Owned::Accessory(accessoryId);
  return owned && !owned->EquippedPartyArray.IsNullOrEmpty();
}

void FillRider(RiderThumbnail& thumbnail, const String& id, const AnyThumbnailOptions& options) {
  auto rider = MasterRider::Instance().Find(id);
  auto category = rider ? MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId) : nullptr;
  thumbnail.Set(
      id, category,
      {.hidesInfo = true, .isPickup = options.isUnowned, .isFullyGrown = options.isUnowned && options.isFullyGrown});
}

void FillEgg(EggThumbnail& thumbnail, const String& id, std::uint32_t amount, const AnyThumbnailOptions& options) {
  auto tavrin = MasterTavrin::Instance().Find(id);
  thumbnail.Set(id, tavrin ? tavrin->MasterTavrinCategoryId : String(""), tavrin ? tavrin->MasterTavrinRarityId : 0,
                amount,
                {.hidesInfo = true,
                 .isUnowned = true,  // otherwise its profile would look for it in a list
                 .isFullyGrown = options.isFullyGrown,
                 .showsType = options.showsType,
                 .isLapResult = options.isLapResult,
                 .showsAmount = options.showsAmount});
}

// It is the same egg, so its pictures stay.
void ShowEggCount(EggThumbnail& thumbnail, const String& id, std::uint32_t amount, bool showsType) {
  auto tavrin = MasterTavrin::Instance().Find(id);
  auto category = tavrin ? MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId) : nullptr;
  auto display = category ? MasterTavrinUiDisplayType::Instance().Get(category->UiDisplayType) : nullptr;
  thumbnail.SetMainInfo(false, "");
  thumbnail.SetAmount(amount, showsType, display && display->IsCalledByWhistle());
}

void FillAccessory(AccessoryThumbnail& thumbnail, const String& id, std::uint32_t amount,
                   const AnyThumbnailOptions& options) {
  thumbnail.Set(id, options.isAccessoryFullyGrown, AccessoryMenu::NONE);
  thumbnail.ShowWorn(/*isWorn=*/false, /*byOther=*/false);
  if (options.showsAmount) {
    thumbnail.HideInfoBlock();
    thumbnail.SetAmount(amount);
  } else if (IsEquippedSomewhere(id)) {
    thumbnail.ShowWorn(/*isWorn=*/true, /*byOther=*/true);
  }
}

template <class Category>
bool HasArt(const Ref<Category>& category) {
  return category && !category->ResourceId.IsNullOrEmpty();
}
}  // namespace

// In a grid, gives the thumbnail the layout of the grid's cells.
void AnyThumbnail::Setup() {
  if (std::exchange(_isSetup, true)) return;
  GameObject* parent = gameObject().parent();
  auto* outer = parent ? parent->Get<GridLayoutGroup>() : nullptr;
  if (!outer) return;
  auto* grid = gameObject().GetOrAdd<GridLayoutGroup>();
  grid->padding = outer->padding;
  grid->cellSize = outer->cellSize;
  grid->spacing = outer->spacing;
  grid->startCorner = outer->startCorner;
  grid->startAxis = outer->startAxis;
  grid->childAlignment = outer->childAlignment;
  grid->constraint = outer->constraint;
  grid->constraintCount = outer->constraintCount;
}

Ptr<GameObject> AnyThumbnail::Set(EnumItemType type, const String& id, std::uint32_t amount,
                                  AnyThumbnailOptions options) {
  Setup();
  bool isSame = _thumbnail && type == _type && id == _id;
  _type = type;
  _id = id;
  if (isSame)
    OpacityOf(gameObject()) = 1;
  else
    Clear();
  if (isSame && type == EnumItemType::RIDER) return _thumbnail;
  const Template<GameObject>* thumbnail = TemplateOf(type);
  if (!thumbnail) return nullptr;
  if (!isSame) _thumbnail = Create(*thumbnail);

  auto* base = Current();
  if (!base) return _thumbnail;
  base->SetMayOpenByTap(!options.isLapResult);
  base->lifeSpan = options.isLapResult ? LifeSpan::IN_BATTLES : LifeSpan::UNTIL_FOLDER_CHANGES;
  if (options.isLapResult && (type == EnumItemType::RIDER || type == EnumItemType::TAVRIN_EGG)) {
    base->SetHasNoDetails(false);
    base->SetMayOpenByHold(false);
  }
  if (!options.showsAmount) amount = 0;
  if (auto* egg = dynamic_cast<EggThumbnail*>(base); egg && isSame)
    ShowEggCount(*egg, id, amount, options.showsType);
  else
    Fill(*_thumbnail, type, id, amount, options);
  if (auto* counted = dynamic_cast<AmountThumbnail*>(base))
    counted->SetItemAmountColor(options.dropFactor >= 2 || options.pointIncrease != 0 ? RatedAmount : NormalAmount);
  if (!isSame) StartInstead(WaitForPictures());
  return _thumbnail;
}

bool AnyThumbnail::SetFitted(EnumItemType type, const String& id, std::uint32_t amount, AnyThumbnailOptions options) {
  Ptr<GameObject> thumbnail = Set(type, id, amount, std::move(options));
  if (thumbnail) thumbnail->transform.Stretch();
  return static_cast<bool>(thumbnail);
}

Ptr<GameObject> AnyThumbnail::CreateThumbnailFromMasterId(EnumItemType type, const String& id, std::uint32_t amount,
                                                          bool clearsFirst, bool waitsForPictures) {
  Setup();
  if (clearsFirst) Clear();
  const Template<GameObject>* thumbnail = TemplateOf(type);
  if (!thumbnail) return nullptr;
  GameObject* created = Create(*thumbnail);
  if (IsRejectedInRows(type))
    Log::Debug(Format("表示未対応のアイテムです\nEnumItemType = [ {0} ] itemId = [ {1} ]", NameOf(type), id));
  else
    Fill(*created, type, id, amount, {});
  if (waitsForPictures) StartInstead(WaitForPictures());
  return created;
}

List<Ptr<GameObject>> AnyThumbnail::ShowInTurn(const List<Ref<ItemInfo>>& itemInfoList) {
  Clear();
  auto created = List<Ptr<GameObject>>::Empty();
  for (const Ref<ItemInfo>& item : itemInfoList)
    created.Add(CreateThumbnailFromMasterId(item->Type, item->ItemId, item->Amount, /*clearsFirst=*/false,
                                            /*waitsForPictures=*/false));
  if (_thumbnailList.Count() > 1) StartInstead(TakeTurns());
  return created;
}

void AnyThumbnail::ShowTag(const Ref<MasterRiderCategoryRecord>& masterRiderCategory,
                           const Ref<MasterTavrinCategoryRecord>& tavrinCategoryRecord, Action<> callAction) {
  Setup();
  Clear();
  GameObject* created = nullptr;
  if (!HasArt(masterRiderCategory)) {
    created = Create(_tavrinThumbnailTemplate);
    auto* thumbnail = created->GetOrAdd<TavrinThumbnail>();
    thumbnail->SetPicture(tavrinCategoryRecord);
    thumbnail->HideInformation();
  } else if (!HasArt(tavrinCategoryRecord)) {
    created = Create(_riderThumbnailTemplate);
    auto* thumbnail = created->GetOrAdd<RiderThumbnail>();
    thumbnail->SetPicture(masterRiderCategory, {});
    thumbnail->HideInformation();
  } else {
    created = Create(_tagThumbnailTemplate);
    created->GetOrAdd<TagThumbnail>()->SetPicture(masterRiderCategory, tavrinCategoryRecord);
  }
  if (auto* button = created->Get<LongPressButton>(); button && callAction) button->onClickEvent.Add(callAction);
  StartInstead(WaitForPictures());
}

void AnyThumbnail::Clear() {
  _waiting.Stop();
  for (auto& child : gameObject().children()) child->Destroy();
  _thumbnailList.Clear();
  _thumbnail = nullptr;
}

GameObject* AnyThumbnail::Create(const Template<GameObject>& thumbnail) {
  gameObject().SetActive(true);
  GameObject* created = thumbnail.Create(&gameObject());
  created->SetActive(true);
  _thumbnailList.Add(created);
  return created;
}

const Template<GameObject>* AnyThumbnail::TemplateOf(EnumItemType type) const {
  using enum EnumItemType;
  switch (type) {
    case NONE:
      return nullptr;
    case RIDER:
      return &_riderThumbnailTemplate;
    case TAVRIN_EGG:
      return &_eggThumbnailTemplate;
    case ACCESSORY:
      return &_accessoryThumbnailTemplate;
    case EMBLEM:
      return &_emblemThumbnailTemplate;
    default:
      if (type < NONE || type >= MAX) ThrowIndex();
      return &_itemThumbnailTemplate;
  }
}

void AnyThumbnail::Fill(GameObject& thumbnail, EnumItemType type, const String& id, std::uint32_t amount,
                        const AnyThumbnailOptions& options) const {
  if (auto* rider = thumbnail.Get<RiderThumbnail>())
    FillRider(*rider, id, options);
  else if (auto* egg = thumbnail.Get<EggThumbnail>())
    FillEgg(*egg, id, amount, options);
  else if (auto* accessory = thumbnail.Get<AccessoryThumbnail>())
    FillAccessory(*accessory, id, amount, options);
  else if (auto* emblem = thumbnail.Get<EmblemThumbnail>())
    emblem->Set(id, /*hasNoDetails=*/false);
  else if (auto* item = thumbnail.Get<ItemThumbnail>())
    item->Set(type, id, amount, {.showsHoldings = options.showsHoldings, .showsType = options.showsType});
}

// One at a time, as it waits for all thumbnails there are.
void AnyThumbnail::StartInstead(Task task) {
  _waiting.Stop();
  _waiting = StartTask(std::move(task));
}

Task AnyThumbnail::WaitForPictures() {
  OpacityOf(gameObject()) = 0;
  for (const Ptr<GameObject>& thumbnail : _thumbnailList)
    while (thumbnail && OpacityOf(*thumbnail) == 0) co_await NextFrame();
  OpacityOf(gameObject()) = 1;
}

Task AnyThumbnail::TakeTurns() {
  co_await WaitForPictures();
  auto fade = [this](int index, float opacity) {
    Ptr<GameObject> thumbnail = _thumbnailList[index];
    if (!thumbnail) return;
    OpacityOf(*thumbnail) = opacity;
    thumbnail->Get<CanvasGroup>()->blocksRaycasts = opacity >= 0.5f;  // only the visible one takes presses
  };
  int count = _thumbnailList.Count();
  for (int i = 1; i < count; ++i) fade(i, 0);
  for (int current = 0;; current = (current + 1) % count) {
    co_await WaitForSecondsRealTime(SwitchingAnimSeconds);
    for (int step = 1; step <= 10; ++step) {
      fade(current, 1 - static_cast<float>(step) / 10);
      fade((current + 1) % count, static_cast<float>(step) / 10);
      co_await NextFrame();
    }
  }
}

void AnyThumbnail::ResetLoading() {
  _waiting.Stop();
  if (auto* thumbnail = Current()) thumbnail->ResetLoading();
}

// It may still be hidden, waiting for its pictures.
void AnyThumbnail::Disabled() { OpacityOf(gameObject()) = 1; }

ThumbnailBase* AnyThumbnail::Current() const { return _thumbnail ? _thumbnail->Get<ThumbnailBase>() : nullptr; }
Ptr<GameObject> AnyThumbnail::GetOwnerObject() const { return Current() ? Current()->GetOwnerObject() : nullptr; }
void AnyThumbnail::SetHasNoDetails(bool hasNoDetails) const {
  if (auto* thumbnail = Current()) thumbnail->SetHasNoDetails(hasNoDetails);
}

namespace {
constexpr const char* NothingSet = "サムネイルコントローラーが生成されておりません！！Set関数を先に呼んでください！";
}
void AnyThumbnail::ShowOrderMark(bool isActive) const {
  auto* thumbnail = Current();
  thumbnail ? thumbnail->ShowOrderMark(isActive) : Log::Error(NothingSet);
}
void AnyThumbnail::ShowPassMark(bool isActive) const {
  auto* thumbnail = Current();
  thumbnail ? thumbnail->ShowPassMark(isActive) : Log::Error(NothingSet);
}

}  // namespace velden
