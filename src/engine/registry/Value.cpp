/*
 * Turns a value of any kind into text, choosing the form at compile time for each type that the
 * variant can hold.
 */
#include "engine/registry/Value.h"

#include "engine/registry/Class.h"
#include "engine/values/Format.h"

namespace Engine {

std::string Value::Text() const {
    return std::visit(
        []<class H>(const H& value) -> std::string {
            // Bool has to be tested before the arithmetic branch, which would also accept it.
            // Shared records and curves end in the last branch and give "", as none does.
            if constexpr (std::is_same_v<H, bool>)
                return value ? "True" : "False";
            else if constexpr (std::is_same_v<H, std::string>)
                return value;
            else if constexpr (std::is_same_v<H, int32_t>)
                return std::to_string(value);
            else if constexpr (std::is_arithmetic_v<H>)
                return ToText(value);
            else if constexpr (std::is_same_v<H, Enumeration>)
                return NameOf(*value.type, value.value);
            else if constexpr (std::is_same_v<H, Ref<Object>>)
                return value ? value->Name() : "";
            else
                return "";
        },
        held);
}

}
