// The servers' versions, maintenance and news.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct InputSystemMaintenanceCheck {
  static constexpr auto Endpoint = "system/maintenance_check";
  String ClientUserId;
};
struct OutputSystemMaintenanceCheck {
  bool IsMaintenance{};
  std::uint64_t StartAt{};
  std::uint64_t EndAt{};
};

struct CommonAcceptedAssetVersions {
  Array<String> IosArray;
  Array<String> AndroidArray;
};
struct CommonAcceptedVersions {
  Array<String> MastersArray;
  Ref<CommonAcceptedAssetVersions> Asset;
};
struct InputSystemVersion {
  static constexpr auto Endpoint = "system/version";
};
struct OutputSystemVersion {
  String Version;
  Ref<CommonAcceptedVersions> AcceptVersion;
};

struct InputSystemHealth {
  static constexpr auto Endpoint = "system/health";
};
struct OutputSystemHealth {};

struct InputWebNoticeIsNew {
  static constexpr auto Endpoint = "web/notice/is_new";
};
struct OutputWebNoticeIsNew {
  bool IsNew{};
};

}  // namespace velden
