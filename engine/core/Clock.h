#pragma once
#include <cstdint>
#include <functional>

namespace engine {

// All the game's clocks. They stand still within a frame, so times taken in the same frame are equal.
class Clock {
 public:
  int64_t Frame() const { return frame_; }

  // How many frames a second the game aims at; fewer spare weak machines and batteries. Simulated time ignores it.
  int FrameRate() const { return frameRate_; }
  void SetFrameRate(int frames) { frameRate_ = frames < 1 ? 1 : frames; }

  // Game time, in seconds: stops and stretches with the time scale.
  double Time() const { return time_; }
  float Delta() const { return delta_; }
  float Scale() const { return scale_; }
  void SetScale(float scale) { scale_ = scale < 0 ? 0 : scale; }

  // Real time, in seconds since the start. After a stall or while minimised it doesn't leap, so that waits aren't cut.
  double RealTime() const { return realTime_; }
  float RealDelta() const { return realDelta_; }

  // The device's clock, in milliseconds since 1970 (UTC), and its distance from local time in seconds,
  // now or at another time: summer differs from winter.
  int64_t DeviceTime() const { return deviceTime_; }
  int DeviceOffset() const { return DeviceOffset(deviceTime_); }
  int DeviceOffset(int64_t milliseconds) const;

  // The server's clock in milliseconds; the device's until the server has told its own.
  int64_t ServerTime() const { return deviceTime_ + serverAhead_; }
  void SetServerTime(int64_t milliseconds) {
    serverAhead_ = Judged(Source::Server, milliseconds) - deviceTime_;
    serverKnown_ = true;
  }
  bool ServerTimeKnown() const { return serverKnown_; }

  // From here on the device clock starts at `milliseconds` and each frame lasts `step` seconds, however long it really
  // takes: scripted runs and tests come out the same at any speed.
  void Simulate(int64_t milliseconds, float step = 1 / 60.f);
  bool Simulated() const { return step_ > 0; }
  void SetDeviceTime(int64_t milliseconds);  // what a player does who changes the device's clock

  // Either clock may be wrong. Who sets this is asked, whenever one shows a time, which time to go by.
  enum class Source { Device, Server };
  std::function<int64_t(Source, int64_t shown)> judge;
  int64_t DeviceShows() const { return shown_; }

  void SetDeviceOffset(int seconds) { offset_ = seconds; }

  void NextFrame();  // the frame loop's

  Clock();

 private:
  static int64_t SystemMilliseconds();
  static double SteadySeconds();
  int64_t Judged(Source source, int64_t shown) const { return judge ? judge(source, shown) : shown; }

  int64_t frame_ = 0;
  int frameRate_ = 60;
  double time_ = 0, realTime_ = 0;
  float delta_ = 0, realDelta_ = 0, scale_ = 1, step_ = 0;
  double lastSteady_;
  int64_t shown_, deviceTime_, deviceAhead_ = 0, simulatedFrom_ = 0, serverAhead_ = 0;
  double simulatedSince_ = 0;
  bool serverKnown_ = false;
  static constexpr int Unset = 1 << 30;
  int offset_ = Unset;
};

}  // namespace engine
