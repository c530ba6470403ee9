#pragma once
#include <utility>
#include <vector>

// How a lower floor of the game comes to know those above it, which it may not include: by one line beside their class.
namespace larkmoor {

// Everything that features have added of one kind, in no order that one could rely on.
//
//   struct HudEntry { std::string_view name; void (*open)(); };     // below
//   for (const HudEntry& entry : Registered<HudEntry>()) ...
//   REGISTER(HudEntry, "Mail", [] { MailModel::Instance().Open(); });  // above
template <class Entry>
std::vector<Entry>& Registered() {
  static std::vector<Entry> all;
  return all;
}

// Something that exactly one feature knows or does.
//
//   inline constinit Hook<int()> CurrentWorld;                                    // below
//   FILL_HOOK(CurrentWorld, [] { return ClientMgr::Instance().CurWorldId(); });  // above
//
// Until it is filled it does nothing, and answers zero, false or empty.
template <class Signature>
class Hook;
template <class R, class... P>
class Hook<R(P...)> {
 public:
  R operator()(P... values) const { return function_ ? function_(std::forward<P>(values)...) : R(); }
  explicit operator bool() const { return function_; }
  void Fill(R (*function)(P...)) { function_ = function; }

 private:
  R (*function_)(P...) = nullptr;
};

}  // namespace larkmoor

#define REGISTER(Entry, ...) BEFORE_MAIN(__COUNTER__, ::larkmoor::Registered<Entry>().push_back({__VA_ARGS__}))
#define FILL_HOOK(hook, ...) BEFORE_MAIN(__COUNTER__, hook.Fill(__VA_ARGS__))

#define BEFORE_MAIN(number, ...) BEFORE_MAIN_AS(number, __VA_ARGS__)
#define BEFORE_MAIN_AS(number, ...) [[maybe_unused]] static const bool beforeMain##number##_ = (__VA_ARGS__, true)
