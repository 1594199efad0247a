#include "engine/assets/asset.h"

#include "engine/objects/templates.h"
#include "engine/space/model_asset.h"

namespace velden {

void ReadAsset(const AssetSource& from, Ref<TextAsset>& to) { to = New<TextAsset>(from.name, from.bytes); }

void ReadAsset(const AssetSource& from, Ref<const Json>& to) { to = ParseJson(from.bytes); }

void ReadAsset(const AssetSource& from, Ref<TemplateFile>& to) {
  if (from.kind == "glb") to = New<TemplateFile>(TemplateOfModel(from));
  if (from.kind != "template") return;
  TemplateFile file = Templates::Parse(from.origin, from.bytes);
  if (!file.root) return;
  ReadModelsBeside(from, file);
  to = New<TemplateFile>(file);
}

}  // namespace velden
