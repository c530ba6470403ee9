#pragma once

namespace larkmoor {

// Not open yet: the offer to do away with adverts.
struct MergeRemoveAdsController {
  static inline bool IsShowingInter =
      false;  // an advert has ended during a story or guide: the offer waits for the home
};

}  // namespace larkmoor
