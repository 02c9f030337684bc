#pragma once

#include <cstddef>
#include <memory>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace Kiln {

template <class Signature> class Function;

// Holds a function object of any type, like std::function, but compiles in a third of the time. That matters
// because the code has thousands: each operator of a stream makes one.
template <class Result, class... Arguments> class Function<Result(Arguments...)> {
public:
    Function(std::nullptr_t = nullptr) {}
    template <class F>
        requires(!std::is_same_v<F, Function>)
    Function(F function) : _body(new Body<F>(std::move(function))) {
        static_assert(std::is_copy_constructible_v<F>,
                      "Capture a property as a ReadOnlyProperty or by reference, and a list by reference.");
    }
    Function(const Function& other) : _body(other._body ? other._body->Copy() : nullptr) {}
    Function(Function&&) = default;
    Function& operator=(Function&&) = default;

    explicit operator bool() const { return _body != nullptr; }
    Result operator()(Arguments... arguments) const {
        return _body->Run(std::forward<Arguments>(arguments)...);
    }
    // Identifies the function object inside, for the log.
    const std::type_info& Type() const { return typeid(*_body); }

private:
    struct IBody {
        virtual ~IBody() = default;
        virtual Result Run(Arguments... arguments) = 0;
        virtual IBody* Copy() const = 0;
    };
    template <class F> struct Body final : IBody {
        explicit Body(F given) : function(std::move(given)) {}
        Result Run(Arguments... arguments) override {
            return static_cast<Result>(function(std::forward<Arguments>(arguments)...));
        }
        IBody* Copy() const override { return new Body(function); }

        F function;
    };

    std::unique_ptr<IBody> _body;
};

} // namespace Kiln
