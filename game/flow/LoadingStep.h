#pragma once
#include <string_view>

namespace larkmoor {

// What a feature prepares behind the loading screen: the tables, the save, the board and the rooms are there already,
// and the schedule of live events comes next. One that fails stops no other; they come in no order.
//
//   REGISTER(LoadingStep, "the profile", [] { UserProfileModel::Instance().Init(); });
struct LoadingStep {
  enum When {
    Once,      // in the first pass of the loading screen, and in the first after each reload
    EveryPass  // on the way to the login, and from there to the home
  };

  std::string_view name;
  void (*run)();
  When when = Once;
};

}  // namespace larkmoor
