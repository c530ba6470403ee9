/*
 * Stands in for a payment service on the device: Buy opens a dialog, a yes books a receipt through
 * Pay, and the answer follows later. Receipts live in a file, not in memory; each change reads the
 * list, alters it and writes it back whole, then writes a copy. Unfinished lists a receipt until
 * Finish takes it out.
 */
#include "game/shop/store/LocalPurchaseService.h"

#include <algorithm>

#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/Format.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

std::filesystem::path ReceiptsFile() { return Device::DataFolder() / "receipts"; }
std::filesystem::path CopyFile() { return Device::DataFolder() / "receipts.copy"; }

// Throws if they can't be read now, so that nothing is written over them. The copy counts only where the file is
// damaged or gone.
std::vector<Receipt> ReadReceipts() {
  bool damaged = false;
  for (const auto& file : {ReceiptsFile(), CopyFile()}) {
    std::vector<Receipt> receipts;
    const auto text = AtomicFile::ReadIfThere(file);
    if (text && FromJson(receipts, *text)) return receipts;
    // The next write would replace the unreadable text, so it is put aside first.
    if (text) AtomicFile::KeepAside(file);
    damaged |= text.has_value();
  }
  // Reached only if neither file could be used. With both simply absent, as before the first
  // purchase, the list is empty and no message appears.
  if (damaged) CommonUtils::OpenCommonConfirmWindow({.DescString = "store_receipts_lost", .IsHighSortingOrder = true});
  return {};
}

bool ChangeReceipts(const std::function<void(std::vector<Receipt>&)>& change) {
  bool written = false;
  Guarded("receipts", [&] {
    // If this throws, the change is neither applied nor written, and the caller gets false.
    std::vector<Receipt> receipts = ReadReceipts();
    change(receipts);
    const std::string text = ToJson(receipts);
    // Write returns something true on failure. The copy is written only after the file itself, and
    // its failure is just logged, since the receipt is already kept.
    written = !AtomicFile::Write(ReceiptsFile(), text);
    if (written && AtomicFile::Write(CopyFile(), text)) Log::Warning("the receipts have no copy");
  });
  if (!written) Log::Warning("the receipts couldn't be written");
  return written;
}

// Never the same twice on a device, yet the same in runs of one seed.
std::string NextTransactionId() {
  constexpr char CountKey[] = "TillTransactions";
  Preferences& kept = Preferences::Shared();
  kept.SetInt(CountKey, kept.GetInt(CountKey) + 1);
  // The new count must be on disk before an id is made from it, or a crash could bring the same
  // count again.
  kept.FlushAndWait();
  return Digest::Md5(Format("{0} {1} {2}", Device::Id(), GameClock().DeviceTime(), kept.GetInt(CountKey)));
}

// Answers exactly once: however it is closed without a yes, that is a no.
class PurchaseDialog : public UIWindow {
 public:
  void Ask(const Product& product, Callback<bool> answer) {
    answer_ = std::move(answer);
    picture_->sprite = ConfigSprite(product.picture);
    name_->SetTerm(product.title);
    price_->SetText(product.localizedPrice);
  }
  // Tells Buy that the window still belongs to an earlier purchase.
  bool IsAsking() const { return bool(answer_); }

 private:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Dialog; }
  void PrivateAwake() override {
    BindClick("Root/BuyButton", {this, [this] { Answer(true); }});
    BindClick("Root/CancelButton", {this, [this] { Answer(false); }});
  }
  void OnAndroidBackDown() override { Answer(false); }
  // The exchange empties `answer_` before the call, so whichever of closing, destroying or a
  // button comes first gives the answer, and the others find an empty callback.
  void OnCloseWindow(bool) override { std::exchange(answer_, {})(false); }
  void OnDestroyWindow() override { std::exchange(answer_, {})(false); }

  void Answer(bool yes) {
    // Must come before Leave: closing sends a no, which would otherwise get ahead of the tapped
    // yes.
    std::exchange(answer_, {})(yes);
    Leave();
  }

  TransformBind<Image> picture_{this, "Root/Picture"};
  TransformBind<Text> name_{this, "Root/Name"};
  TransformBind<Text> price_{this, "Root/Price"};
  Callback<bool> answer_;
};
REGISTER_WINDOW(PurchaseDialog, LocalPurchaseService::Dialog, [](PurchaseDialog& dialog) {
  dialog.Ask({.title = "shop_3", .picture = "store/gems3", .localizedPrice = "$9.99"}, {});
});

}  // namespace

PurchaseService& PurchaseService::Current() { return LocalPurchaseService::Instance(); }

void LocalPurchaseService::Buy(Receipt wish, Answer answer) {
  const auto product = std::ranges::find(products_, wish.productId, &Product::id);
  const auto dialog = product == products_.end()
                          ? nullptr
                          : UIManager::Instance().OpenWindow<PurchaseDialog>(Dialog, UIWindowType::SystemPopupTip);
  // An unknown product, a window that doesn't open and one still busy with another purchase all
  // fail. The answer goes through After because the interface promises it for a later frame, never
  // from within Buy.
  if (!dialog || dialog->IsAsking()) return After(0, [=] { answer(PurchaseOutcome::Failed, wish); });

  dialog->Ask(*product, {this, [this, wish, answer](bool yes) {
                           // Pay writes the transaction into the receipt, and the captured `wish`
                           // is const, hence the copy.
                           Receipt receipt = wish;
                           // The receipt is booked at once and only the answer is delayed. If the
                           // game ends during the wait, Unfinished still returns it after the
                           // restart.
                           const PurchaseOutcome outcome = yes ? Pay(receipt) : PurchaseOutcome::Cancelled;
                           // In real time: a level may be standing still behind the store.
                           Start([](double late, Callback<> then) -> Routine {
                             // `late` and `then` are parameters because the coroutine keeps those;
                             // captures would vanish with the temporary lambda. With `secondsLate`
                             // at 3, a yes is answered after 3 seconds, a no without that wait.
                             co_await RealSeconds{late};
                             then();
                           }(yes ? secondsLate : 0, [=] { answer(outcome, receipt); }));
                         }});
}

PurchaseOutcome LocalPurchaseService::Pay(Receipt& receipt) const {
  if (fails) return PurchaseOutcome::Failed;
  receipt.transactionId = NextTransactionId();
  // Without a kept receipt the goods couldn't be delivered after a restart, so a failed write
  // counts as a failed purchase.
  const bool kept = ChangeReceipts([&](std::vector<Receipt>& receipts) { receipts.push_back(receipt); });
  if (kept) Log::Info("the till has booked " + receipt.transactionId);
  return kept ? PurchaseOutcome::Paid : PurchaseOutcome::Failed;
}

std::vector<Receipt> LocalPurchaseService::Unfinished() const {
  std::vector<Receipt> receipts;
  // If reading throws, the list stays empty, so empty can also mean unreadable for now.
  Guarded("receipts", [&] { receipts = ReadReceipts(); });
  return receipts;
}

void LocalPurchaseService::Finish(const std::string& transactionId) {
  ChangeReceipts([&](std::vector<Receipt>& receipts) {
    // An unknown id removes nothing. If the write fails, the receipt stays and is listed again.
    std::erase_if(receipts, [&](const Receipt& receipt) { return receipt.transactionId == transactionId; });
  });
}

}  // namespace larkmoor
