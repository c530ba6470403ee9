#pragma once
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/types/Record.h"

namespace larkmoor {

struct Product {
  std::string id;
  std::string title;           // a key
  std::string picture;         // as tables name it
  std::string localizedPrice;  // "$4.99"
};

// What has been paid for.
struct Receipt {
  RECORD(Receipt)
  FIELD(transactionId, std::string);
  FIELD(productId, std::string);
  FIELD(payload, std::string);   // for the service's own statistics
  FIELD(userData, std::string);  // the game's, handed back as it was
};

enum class PurchaseOutcome { Paid, Cancelled, Failed };

// Whoever takes the player's money. It keeps each receipt, also over a restart, until it is told that the goods have
// arrived.
class PurchaseService {
 public:
  using Answer = engine::Callback<PurchaseOutcome, const Receipt&>;
  static PurchaseService& Current();

  virtual void Initialize(std::vector<Product> products) = 0;
  virtual const std::vector<Product>& Products() const = 0;  // none until it is ready

  // Fills in the transaction. The answer comes exactly once, in a later frame.
  virtual void Buy(Receipt wish, Answer answer) = 0;
  virtual std::vector<Receipt> Unfinished() const = 0;
  virtual void Finish(const std::string& transactionId) = 0;

  virtual bool IsTest() const { return true; }  // no real money changes hands

 protected:
  ~PurchaseService() = default;
};

}  // namespace larkmoor
