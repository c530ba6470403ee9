/*
 * Lets libcurl's URL parser decide what counts as a web address, and hands only http and https
 * addresses to xdg-open.
 */
#include "engine/platform/Browser.h"

#include <curl/curl.h>

#include "engine/core/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Launcher.h"

namespace engine {

bool Browser::IsWebAddress(std::string_view address) {
  const std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
  const std::string text(address);
  // The parser stops at a zero byte, so text with one inside is refused; otherwise only its front
  // would be checked. "example.org" fails too, as no scheme is guessed.
  if (text.size() != std::strlen(text.c_str()) || curl_url_set(parts.get(), CURLUPART_URL, text.c_str(), 0))
    return false;
  char* scheme = nullptr;
  if (curl_url_get(parts.get(), CURLUPART_SCHEME, &scheme, 0)) return false;
  const std::unique_ptr<char, void (*)(void*)> owned(scheme, curl_free);
  return scheme == std::string_view("http") || scheme == std::string_view("https");
}

bool Browser::Open(std::string_view address) {
  const std::string text(address);
  if (!IsWebAddress(address)) {
    Log::Warning("refused to open \"" + text + "\": no web address");
    return false;
  }
  Log::Info("browser: " + text);
  // Without a screen this is true before Launch is reached.
  if (!Device::HasScreen() || Launch({"xdg-open", text})) return true;
  Log::Warning("no browser: xdg-open is missing");
  return false;
}

}  // namespace engine
