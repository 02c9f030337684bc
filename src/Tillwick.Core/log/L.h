#pragma once

// Joins two conditions into one; the right one is asked only if the left one leaves it open.
namespace Quorvel::L {

template <class Left, class Right> auto And(Left left, Right right) {
    return [=](const auto& x) { return left(x) && right(x); };
}

template <class Left, class Right> auto Or(Left left, Right right) {
    return [=](const auto& x) { return left(x) || right(x); };
}

} // namespace Quorvel::L
