#pragma once
#include "game/core/Manager.h"
#include "game/shop/store/PurchaseService.h"

namespace larkmoor {

// A till that takes no money, and says so. Its receipts lie in the file `receipts` of the data folder.
class LocalPurchaseService : public Manager<LocalPurchaseService>, public PurchaseService {
 public:
  static constexpr char Dialog[] = "VexloUI/Shop/PurchaseDialog";

  void Initialize(std::vector<Product> products) override { products_ = std::move(products); }
  const std::vector<Product>& Products() const override { return products_; }
  void Buy(Receipt wish, Answer answer) override;
  std::vector<Receipt> Unfinished() const override;
  void Finish(const std::string& transactionId) override;

  // For testers.
  bool fails = false;
  double secondsLate = 0;

 private:
  PurchaseOutcome Pay(Receipt& receipt) const;

  std::vector<Product> products_;
};

}  // namespace larkmoor
