#include "frame/tutorial/help_pages.h"

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "frame/popups/picture_pages_modal.h"
#include "master/rows_or_none.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"
#include "storage/local_save_manager.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

constexpr auto FirstViewsFile = "contentFirstViewTutorial.dat";  // beside the account, not in the folder of the others

Ref<ContentFirstViewTutorialData> LoadFirstViews() {
  try {
    std::string bytes = LocalSaveManager::Load(FirstViewsFile);
    auto seen = bytes.empty() ? nullptr : Decode<ContentFirstViewTutorialData>(bytes);
    if (seen && !seen->dict.IsNull()) return seen;
  } catch (const BrokenData& error) {
    Log::Debug(error.what());
  }
  return New<ContentFirstViewTutorialData>(Dictionary<EnumTutorialFirstViewScene, bool>::Empty());
}

String ExplanationOf(EnumTutorialFirstViewScene kind) {
  auto row = MasterTutorialContentFirstView::Instance().Get(static_cast<std::uint32_t>(kind));
  return row ? row->ContentExplanation : "";
}

}  // namespace

bool HelpPages::HasBeenShown(Kind kind) { return LoadFirstViews()->dict.ContainsKey(kind); }

void HelpPages::MarkAsSeen(Kind kind) {
  auto seen = LoadFirstViews();
  if (seen->dict.ContainsKey(kind)) return;
  seen->dict[kind] = true;
  LocalSaveManager::TrySave(FirstViewsFile, Encode(seen));
}

ShownHelpPages HelpPages::ShowOnce(Kind kind) {
  if (HasBeenShown(kind)) return ShownHelpPages();
  return Show(ExplanationOf(kind), [kind] { MarkAsSeen(kind); });
}

ShownHelpPages HelpPages::Show(Kind kind) { return Show(ExplanationOf(kind)); }

ShownHelpPages HelpPages::Show(const String& contentExplanation, Action<> onClosed) {
  auto pages = List<PicturePage>::Empty();
  for (auto& row : RowsOrNone<MasterTutorialContentExplanation>(contentExplanation))
    pages.Add({.Title = row->Header, .Text = row->Body, .ImagePath = row->ResourcePath});
  auto file = pages.Count() > 0 ? ResourceLoading::LoadNow<TemplateFile>("UI/Common/Prefab/PopupWithImage") : nullptr;
  if (!file) return ShownHelpPages();
  auto* popup = Templates::Create<PicturePagesModal>(*file);
  if (popup->ShowPages(pages, std::move(onClosed))) PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  return ShownHelpPages(&popup->gameObject());
}

}  // namespace velden
