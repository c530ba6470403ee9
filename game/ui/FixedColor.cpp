/*
 * Turns four numbers into a new material for the image on the same object; without an image
 * nothing happens. The presets change the fields and then call Apply.
 */
#include "game/ui/FixedColor.h"

#include "engine/types/Type.h"
#include "engine/ui/Image.h"

namespace larkmoor {

REGISTER_COMPONENT(FixedColor);

void FixedColor::Apply() {
  Material look(Material::ColorAdjust);
  look.Set("Saturation", saturation);
  look.Set("Brightness", brightness);
  look.Set("Contrast", contrast);
  look.Set("Alpha", alpha);
  if (const auto image = Get<Image>()) image->material = look;
}

void FixedColor::SetWeblockSaturation() {
  alpha = 0.7f;
  // Adds the lock box's saturation and brightness, and its Apply also brings in the alpha set
  // above.
  SetLockBoxSaturation();
}

void FixedColor::SetLockBoxSaturation() {
  saturation = 0.6f;
  brightness = 0.85f;
  Apply();
}

void FixedColor::RecoverNormal() {
  saturation = brightness = contrast = alpha = 1;
  Apply();
}

void FixedColor::OnDestroy() {
  if (const auto image = Get<Image>()) image->material = {};
}

}  // namespace larkmoor
