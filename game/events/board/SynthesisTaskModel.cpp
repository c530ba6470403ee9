#include "game/events/board/SynthesisTaskModel.h"

#include "game/wallet/WalletHooks.h"

namespace larkmoor {

REGISTER(ItemKind, eBoosterType::MergeDouble,
         [](const HotelItemConfig&, int count, const ItemChangeReasonArgs& reason) {
           return SynthesisTaskModel::Instance().AddMergeDoubleItem(count, reason);
         });

}  // namespace larkmoor
