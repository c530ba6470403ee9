#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/config/MergeTables.h"
#include "game/core/LocalizationManager.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/windows/CellSummary.h"
#include "game/merge/windows/MergePopup.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

using namespace MergeConfigManager;
using Type = MergePackageUnitType;

constexpr char Sources[] = "Merge/MergeInformationTips";

std::vector<int> ItemsOfLine(int lineId) {
  const MergeLine* line = GetMergeLineByLine(lineId);
  std::vector<int> ids = line ? line->Output : std::vector<int>();
  std::ranges::sort(ids);
  return ids;
}

bool IsProducerOnBoard(int id) {
  const auto isIt = [id](const MergeCell& cell) {
    return cell.Id() == id && !cell.Is(MergeItemStatus::box) && !cell.Is(MergeItemStatus::bubble);
  };
  return IsCanProductItem(id) && MergeManager::Instance().FindCell(isIt) != NoCell;
}

// The things to merge until the first one gives something, and that one.
std::vector<int> PartsOfProducer(int line) {
  std::vector<int> ids = ItemsOfLine(line);
  const auto producer = std::ranges::find_if(ids, [](int id) { return IsCanProductItem(id); });
  if (producer != ids.end()) ids.erase(producer + 1, ids.end());
  return ids;
}

void ShowCards(const Ref<SceneObject>& row, const std::vector<int>& ids, Type type, int parentId, float size) {
  row->DestroyChildren();
  for (int id : ids) {
    const auto card = MergePackageUnit::Create(row, size);
    card->Object().SetName(std::to_string(id));
    card->SetItemInfomation(GetItemConfig(id), -1, type, parentId);
  }
}

}  // namespace

// All about one item: where it comes from or what it gives, and its whole line. Opened with {item id}.
class MergeInformationController : public MergePopup {
  void Prepare() override { sources_->onClick.Set(this, &MergeInformationController::ShowSources); }

  void OnOpenWindow(const OpenArgs& args) override {
    const MergeItem* row = GetItemConfig(args.Get<int>(0));
    if (!row) return Leave();
    id_ = row->Id;
    GetItem<Text>("Root/BGGroup/Title")->SetTerm(row->Name_key);
    const auto card = GetItem<MergePackageUnit>("Root/Stage/MergePackageUnit");
    card->SetItemInfomation(row, -1, Type::bigInfo);
    card->SetNameText("");
    GetItem<Text>("Root/Describe")->SetText(Describe(*row));
    ShowRelatives(*row);
    ShowCards(GetItem("Root/Line/Viewport/Content"), ItemsOfLine(row->In_ine), Type::info, id_, 88);
  }

  static std::string Describe(const MergeItem& row) {
    constexpr int StrongestBooster = 5;
    if (row.Level >= StrongestBooster && GetItemType(&row) == MergeItemType::timeSkip)
      return Localized("UI_info_text23");
    if (row.Level >= StrongestBooster && IsOmnipoten(&row)) return Localized("UI_info_text24");
    return CellSummary::Describe(row);
  }

  // The player's own producers of it, or how to get the first one; for something that comes from none, what it gives.
  void ShowRelatives(const MergeItem& row) {
    const bool made = GetMergeLineByLine(row.Re_line);
    std::vector<int> ids = made ? ItemsOfLine(row.Re_line) : row.Output;
    std::erase_if(ids, [made](int id) { return made ? !IsProducerOnBoard(id) : !GetItemConfig(id); });
    const bool gives = !made && !ids.empty(), builds = made && ids.empty();
    if (builds) ids = PartsOfProducer(row.Re_line);
    GetItem<Text>("Root/Top/TitleText")->SetTerm(builds ? "info_build" : gives ? "UI_info_text9" : "UI_info_text19");
    const auto nothing = GetItem<Text>("Root/Top/Nothing");
    nothing->Object().SetActive(ids.empty());
    nothing->SetTerm(made ? "info_no_source" : "info_gift_only");
    // What a tool gives stays a secret until it has been seen; what to merge for a tool does not.
    ShowCards(GetItem("Root/Top/List/Viewport/Content"), ids, builds ? Type::increasItem : Type::product, id_, 84);
    sources_->Object().SetActive(!Chart().empty() || (made && !GetProductParent(&row).empty()));
  }

  std::string_view Chart() const {
    const BoardKind* board = BoardKindEntry::Find(GetBoard(id_));
    return board ? board->ChartOf(id_) : "";
  }

  void ShowSources() { UIManager::Instance().OpenWindow(Chart().empty() ? Sources : Chart(), {id_}); }

  TransformBind<Button> sources_{this, "Root/Top/Button"};
  int id_ = NoItem;
};
REGISTER_WINDOW(MergeInformationController, "Merge/MergeInformation", 31203);

// The whole line of the producers of an item. Opened with {item id}.
class MergeInformationTips : public MergePopup {
  void Prepare() override { GetItem<Button>("Root/Button")->onClick.Set(this, &UIWindow::Leave); }

  void OnOpenWindow(const OpenArgs& args) override {
    const MergeItem* row = GetItemConfig(args.Get<int>(0));
    ShowCards(GetItem("Root/Line/Viewport/Content"), ItemsOfLine(row ? row->Re_line : -1), Type::infoTips, 0, 96);
  }
};
REGISTER_WINDOW(MergeInformationTips, Sources, 31203);

}  // namespace larkmoor
