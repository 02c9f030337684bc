#pragma once

// Combines two conditions into one. The second one is only called if the first one doesn't decide.
namespace Quorvel::L {

template <class Left, class Right> auto And(Left left, Right right) {
    return [=](const auto& x) { return left(x) && right(x); };
}

template <class Left, class Right> auto Or(Left left, Right right) {
    return [=](const auto& x) { return left(x) || right(x); };
}

} // namespace Quorvel::L
