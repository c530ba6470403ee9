#pragma once
#include "engine/types/Record.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/TransformBind.h"
#include "game/merge/board/VideoOffers.h"

namespace larkmoor {

// The bubble at a cell that offers something for a video: what there is without it, what with it, and for how long. It
// hides itself when the offer is over.
class VideoOfferView : public Component {
 public:
  RECORD(VideoOfferView)

  void SetInfo(VideoOffers::Offer offer, int index);
  bool Shows(VideoOffers::Offer offer, int index) const;

  void OnWake() override;
  void OnUpdate() override;

 private:
  void OnWatchRv();
  void Report(bool tapped) const;
  void ShowCard(std::string_view name, int id, std::string label);

  TransformBind<Text> countdown_{this, "GroupBG/Time/Text"};
  TransformBind<Image> progress_{this, "GroupBG/Time/Fill"};
  VideoOffers::Offer offer_ = VideoOffers::LevelUp;
  int index_ = NoCell, id_ = NoItem;
};

}  // namespace larkmoor
