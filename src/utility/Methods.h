// METHODS(Type, first, second) lets others call these by their names: Reflection::InvokeMethod(unit, "Heal", {5}).
#pragma once

#include "platform/ForEach.h"

#include "Common.h"

#include <any>

namespace Extensions::Reflection {

using Values = std::vector<std::any>;

template <class T>
struct Method
{
    std::string_view name;
    std::any (*call)(T& object, Values const& values);
};

template <class Result, class... Args>
struct Signature {};

template <class T, class Result, class... Args>
Signature<Result, Args...> SignatureOf(Result (T::*)(Args...));
template <class T, class Result, class... Args>
Signature<Result, Args...> SignatureOf(Result (T::*)(Args...) const);

template <auto method, class T>
std::any Call(T& object, Values const& values)
{
    auto const call = [&]<class Result, class... Args, size_t... i>(Signature<Result, Args...>, std::index_sequence<i...>) -> std::any {
        if (values.size() != sizeof...(Args))
            throw std::invalid_argument(fmt::format("{} values, not {}, are needed", sizeof...(Args), values.size()));
        if constexpr (std::is_void_v<Result>)
            return (object.*method)(std::any_cast<std::decay_t<Args>>(values[i])...), std::any();
        else
            return (object.*method)(std::any_cast<std::decay_t<Args>>(values[i])...);
    };
    auto const spread = [&]<class Result, class... Args>(Signature<Result, Args...> signature) {
        return call(signature, std::index_sequence_for<Args...>());
    };
    return spread(decltype(SignatureOf(method))());
}

/// What it returns, if anything. Throws if the object has no such method, or if the values are of other types.
template <class T>
std::any InvokeMethod(T& object, std::string_view name, Values const& values = {})
{
    for (auto const& method : T::Methods())
        if (method.name == name)
            return method.call(object, values);
    throw std::invalid_argument(fmt::format("there is no method \"{}\"", name));
}

}

#define METHOD_ENTRY(Type_, method) {#method, &::Extensions::Reflection::Call<&Type_::method, Type_>},

#define METHODS(Type_, ...) \
    static auto Methods() { return std::vector<::Extensions::Reflection::Method<Type_>>{FOR_EACH(METHOD_ENTRY, Type_, __VA_ARGS__)}; }
