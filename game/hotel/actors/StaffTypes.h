#pragma once

namespace larkmoor {

enum class EmployeeType { WAITER, RECEPTIONIST, MUSICIAN };

// Why somebody of the staff can't do what was tapped.
enum class ThinkType { Busy, InAutoProduction, NeedGoods, NeedService };

enum class EffectType { Accelerate };

}  // namespace larkmoor
