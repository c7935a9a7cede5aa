#pragma once

#include "engine/values/Numbers.h"

namespace Brenvik {

class StringFormatHelper {
public:
    /// 1234567 as "1,234,567".
    static std::string FormatCurrencyAmountLong(int64_t amount) { return Engine::ToText(amount, "#,0"); }
};

}
