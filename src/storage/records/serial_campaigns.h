// The serial-code campaigns that the player has opened.
#pragma once
#include "storage/records/local_list.h"

namespace velden {

struct StoredCampaign {
  String Id;
};
struct StoredCampaigns {
  using Campaign = StoredCampaign;
  Reserved _key0;
  List<Ref<Campaign>> Campaigns;
};
class ViewedSerialCampaignsFile : public LocalListFile<StoredCampaigns, StoredCampaign, &StoredCampaigns::Campaigns> {
 public:
  explicit ViewedSerialCampaignsFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile("viewedSerialCp.dat", saveName, savePath) {}

  bool WasSeen(const String& id) const;
  void MarkAsSeen(const String& id);
  void DeleteEntry(const String& id);
  Ref<StoredCampaign> MakeEntry(const String& id) const;
};

}  // namespace velden
