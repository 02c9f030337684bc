#pragma once

#include <compare>
#include <string>

namespace Quorvel {

// Identifies assets by their address, their label, or both.
struct AddressLabelPair {
    std::string Address;
    std::string Label;

    std::string ToString() const {
        if (Address.empty()) return "Label:" + Label;
        return "Address:" + Address + (Label.empty() ? "" : " Label:" + Label);
    }
    friend auto operator<=>(const AddressLabelPair&, const AddressLabelPair&) = default;
};

} // namespace Quorvel
