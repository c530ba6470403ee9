#include <httplib.h>
#include <turbojpeg.h>

#include "engine/render/Bitmap.h"
#include "game/sdk/protocol/Upload.h"
#include "server/Database.h"
#include "tests/game/Online.h"

using namespace larkmoor;

namespace {

struct Shared : EmptyWorld, Online {
  Shared() { LogIn(); }

  Heard<SUploadFile> Upload(std::string bytes) {
    return Ask(CUploadFile{.File = UploadedFile{.FileType = "jpg", .FileData = std::move(bytes)}});
  }
  httplib::Result Get(const std::string& path) const {
    httplib::Client client(server.Address());
    client.set_url_encode(false);
    return client.Get(path);
  }
};

std::string SmallJpeg(int sampling, int flags) {
  const std::unique_ptr<void, int (*)(tjhandle)> encoder(tjInitCompress(), tjDestroy);
  const unsigned char pixel[3] = {};
  std::string file(tjBufSize(1, 1, TJSAMP_444), 0);
  auto* bytes = reinterpret_cast<unsigned char*>(file.data());
  unsigned long size = file.size();
  REQUIRE(tjCompress2(encoder.get(), pixel, 1, 0, 1, TJPF_RGB, &bytes, &size, sampling, 90, flags | TJFLAG_NOREALLOC) ==
          0);
  file.resize(size);
  return file;
}

// Comes sharper with each pass. One that asks for hundreds of them would hold up the server.
std::string ProgressiveJpeg() { return SmallJpeg(TJSAMP_444, TJFLAG_PROGRESSIVE); }

// Each colour comes in a pass of its own: three times a grey picture, under a heading that promises three colours.
std::string JpegByColours() {
  const std::string grey = SmallJpeg(TJSAMP_GRAY, 0);
  const size_t frame = grey.find("\xff\xc0"), scan = grey.find("\xff\xda"), end = grey.size() - 2;
  std::string file = grey.substr(0, frame + 2) + std::string("\0\x11", 2) + grey.substr(frame + 4, 5) +
                     std::string("\3\1\x11\0\2\x11\0\3\x11\0", 10) + grey.substr(frame + 13, scan - frame - 13);
  for (const char colour : {'\1', '\2', '\3'}) {
    file += grey.substr(scan, end - scan);
    file[file.size() - (end - scan) + 5] = colour;
  }
  return file + grey.substr(end);
}

// Behind a comment. Who overlooks the filling byte before that reads on within it, and finds a plain picture.
std::string Disguised(const std::string& jpeg) {
  std::string file = "\xff\xd8\xff\xff\xfe\xff\xff";
  while (file.size() < 5 + 0xFFFF) file += "\xff\xc0";
  return file.substr(0, 5 + 0xFFFF) + jpeg.substr(2);
}

}  // namespace

TEST_CASE_FIXTURE(Shared, "only JPEG pictures are kept, small, the latest few of each player") {
  const std::string jpeg = Bitmap(8, 8).Jpeg();
  for (const std::string& refused :
       {std::string(), Bitmap(8, 8).Png(), std::string("\xff\xd8\xff<script>"), jpeg.substr(0, jpeg.size() - 20),
        ProgressiveJpeg(), Disguised(ProgressiveJpeg()), JpegByColours()})
    CHECK(Upload(refused).code == ErrorCode::ParameterError);

  const std::string first = Upload(jpeg + "<script>" + RandomBytes(1 << 20)).reply->FileRul;
  CHECK(Upload(jpeg).reply->FileRul == first);
  const auto shown = Get(first);
  CHECK(shown->body.size() <= jpeg.size());
  CHECK(shown->get_header_value("Content-Type") == "image/jpeg");
  const Bitmap large = Bitmap::Decode(Get(Upload(Bitmap(3840, 2160).Jpeg()).reply->FileRul)->body, "a photo");
  CHECK(large.width == 1440);
  CHECK(large.height == 810);
  for (int width = 1; width <= 6; ++width) Upload(Bitmap(width, 1).Jpeg());
  CHECK(Get(first)->status == 200);
  LogIn("another player's");
  Upload(Bitmap(9, 1).Jpeg());
  CHECK(Get(first)->status == 200);
  LogIn();
  Upload(Bitmap(10, 1).Jpeg());
  CHECK(Get(first)->status == 404);
  // As if as many had come as one sender may leave in a day.
  server::Database(folder / "server.db").Run("UPDATE shares SET amount = 64 << 20 WHERE what = 'photos'");
  CHECK(Upload(jpeg).code == ErrorCode::ParameterError);
  ahead = 24 * 3'600'000;
  LogIn();
  CHECK(Upload(jpeg).code == ErrorCode::Success);
  CHECK(Get("/share/../mail.json")->status == 404);
  LogBook log;
  CHECK(Get("/share/../" + std::string(5000, 'a'))->status == 404);
  CHECK(log.text.size() < 1000);
}

TEST_CASE_FIXTURE(Shared, "a page says what its address asks for, and nothing in that is more than words") {
  const struct {
    std::string address, has, lacks = "no such words";
  } cases[] = {
      {"invite?locale=en&invite_code=12", "href=\"larkmoor://open?invite_code=12\""},
      {"invite?locale=zh&invite_code=1%22onclick", "href=\"larkmoor://open\"", "onclick"},
      {"invite?locale=xx", "Open Larkmoor"},
      {"invite?invite_code=12&server=https%3A%2F%2Fplay.example.org", "plays at https://play.example.org:"},
      {"share?map=map3", "src=\"/share/map3/share_level_3.jpg\""},
      {"share?map=1002", "src=\"/share/share/share_room_1002.jpg\""},
      {"like?map=map1", "Back to the hotel"},
      {"achivements?name=Ten+%26+more", "<h1>Ten &amp; more</h1>"},
      {"activity_share?title=%3Cscript%3E&msg=%7Blink%7D%7Btitle%7D", "<p>{link}{title}</p>", "<script>"},
      {"activity_share?imgUrl=%2Fshare%2Fa.jpg", "src=\"/share/a.jpg\"", "{msg}"},
      {"activity_share?imgUrl=%2Fshare%2F%22onerror%3D%22x", "src=\"/share/&quot;onerror=&quot;x\""},
      {"activity_share?imgUrl=https%3A%2F%2Felsewhere.example", "src=\"\"", "elsewhere"},
  };
  for (const auto& [address, has, lacks] : cases) {
    CAPTURE(address);
    const auto page = Get("/landing_page/" + address);
    REQUIRE(page->status == 200);
    CHECK(page->body.find(has) != page->body.npos);
    CHECK(page->body.find(lacks) == page->body.npos);
    if (const size_t picture = page->body.find("src=\"/share/s"); picture != page->body.npos)
      CHECK(Get(page->body.substr(picture + 5, page->body.find('"', picture + 5) - picture - 5))->status == 200);
  }
  CHECK(Get("/landing_page/other")->status == 404);
}
