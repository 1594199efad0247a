#include "storage/records/serial_campaigns.h"

namespace velden {

static auto IsCampaign(const String& id) {
  return [=](auto& data) { return data->Id == id; };
}

bool ViewedSerialCampaignsFile::WasSeen(const String& id) const { return bool(Find(IsCampaign(id))); }

void ViewedSerialCampaignsFile::MarkAsSeen(const String& id) {
  if (!WasSeen(id)) Add(MakeEntry(id));
}

void ViewedSerialCampaignsFile::DeleteEntry(const String& id) {
  if (Remove(IsCampaign(id))) Save();
}

Ref<StoredCampaign> ViewedSerialCampaignsFile::MakeEntry(const String& id) const {
  if (id.IsNull()) return nullptr;
  return New<StoredCampaign>(StoredCampaign{id});
}

}  // namespace velden
