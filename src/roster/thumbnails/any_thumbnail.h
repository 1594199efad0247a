// Shows anything by its kind and master id, as a thumbnail of its own kind.
#pragma once
#include "engine/objects/templates.h"
#include "engine/values/containers.h"

namespace velden {

class ThumbnailBase;
enum class EnumItemType : std::int32_t;
struct ItemInfo;
struct MasterRiderCategoryRecord;
struct MasterTavrinCategoryRecord;

struct AnyThumbnailOptions {
  bool isUnowned = false;
  bool isFullyGrown = false;
  bool showsAmount = true;
  std::uint32_t dropFactor = 0, pointIncrease = 0;  // a factor of 2 or more, or any increase, colors the amount
  bool showsHoldings = true;                        // an item's details say how many the player owns
  bool isAccessoryFullyGrown = false;
  bool showsType = false;
  bool isLapResult = false;  // it lives through battles and opens no details
};

//   _anyThumbnail->Set(EnumItemType::CURRENCY, "kurel", 300);
//
// It stays invisible until its pictures have loaded. Both a tap and a hold tell what it is.
class AnyThumbnail : public Component {
 public:
  static constexpr float SwitchingAnimSeconds = 2;

  void Setup();
  // Shows one item. Setting the same item again reuses its thumbnail.
  Ptr<GameObject> Set(EnumItemType type, const String& id, std::uint32_t amount, AnyThumbnailOptions options = {});
  // The same, as large as this holder. False if the type has no thumbnail.
  bool SetFitted(EnumItemType type, const String& id, std::uint32_t amount, AnyThumbnailOptions options = {});
  Ptr<GameObject> CreateThumbnailFromMasterId(EnumItemType type, const String& id, std::uint32_t amount,
                                              bool clearsFirst = true, bool waitsForPictures = true);
  // Shows several items in turn.
  List<Ptr<GameObject>> ShowInTurn(const List<Ref<ItemInfo>>& itemInfoList);
  // A rider, a tavrin or both. Either category may be null.
  void ShowTag(const Ref<MasterRiderCategoryRecord>& masterRiderCategory,
               const Ref<MasterTavrinCategoryRecord>& tavrinCategoryRecord, Action<> callAction = {});
  void ResetLoading();

  // These act on the thumbnail made by Set.
  Ptr<GameObject> GetThumbnail() const { return _thumbnail; }
  Ptr<GameObject> GetOwnerObject() const;
  void SetHasNoDetails(bool hasNoDetails) const;
  void ShowOrderMark(bool isActive) const;
  void ShowPassMark(bool isActive) const;

  void Disabled() override;

 private:
  void Clear();
  GameObject* Create(const Template<GameObject>& thumbnail);
  const Template<GameObject>* TemplateOf(EnumItemType type) const;
  void Fill(GameObject& thumbnail, EnumItemType type, const String& id, std::uint32_t amount,
            const AnyThumbnailOptions& options) const;
  void StartInstead(Task task);
  Task WaitForPictures();
  Task TakeTurns();
  ThumbnailBase* Current() const;  // null if nothing was set

  Template<GameObject> _riderThumbnailTemplate{this, "_riderThumbnailPrefab", "UI/Thumbnail/Prefab/RiderThumbnail"};
  Template<GameObject> _tavrinThumbnailTemplate{this, "_tavrinThumbnailPrefab", "UI/Thumbnail/Prefab/TavrinThumbnail"};
  Template<GameObject> _eggThumbnailTemplate{this, "_eggThumbnailPrefab", "UI/Thumbnail/Prefab/EggThumbnail"};
  Template<GameObject> _itemThumbnailTemplate{this, "_itemThumbnailPrefab", "UI/Thumbnail/Prefab/ItemThumbnail"};
  Template<GameObject> _emblemThumbnailTemplate{this, "_emblemThumbnailPrefab", "UI/Thumbnail/Prefab/EmblemThumbnail"};
  Template<GameObject> _accessoryThumbnailTemplate{this, "_accessoryThumbnailPrefab",
                                                   "UI/Thumbnail/Prefab/AccessoryThumbnail"};
  Template<GameObject> _tagThumbnailTemplate{this, "_tagThumbnailPrefab", "UI/Thumbnail/Prefab/TagThumbnail"};
  bool _isSetup = false;
  List<Ptr<GameObject>> _thumbnailList = List<Ptr<GameObject>>::Empty();
  Ptr<GameObject> _thumbnail;
  EnumItemType _type{};
  String _id = "";
  StartedTask _waiting;
};

}  // namespace velden
