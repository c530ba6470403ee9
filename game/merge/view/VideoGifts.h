#pragma once

// The two gifts of the main board that cost a video. The balloon comes by itself: content/ui/Merge/MergeBalloonADS.ui.
namespace larkmoor::VideoGifts {

bool ShowMysteryBox();  // after an order, if one is due; whether its window has opened

}  // namespace larkmoor::VideoGifts
