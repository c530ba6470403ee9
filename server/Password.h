#pragma once
#include <string>
#include <string_view>

// What the server keeps of a password: a salted digest that takes a while to compute. So do it while others have their
// turn at the database.
namespace larkmoor::server::Password {

std::string Hidden(std::string_view password);
bool Fits(std::string_view password, std::string_view hidden);

}  // namespace larkmoor::server::Password
