#pragma once

#include "Kiln/base/Format.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The texts of the game in the player's language.
class ILocalizationService {
public:
    virtual ~ILocalizationService() = default;
    // The text of the key, with the arguments in place of "{0}", "{1}" and so on.
    virtual std::string Text(const std::string& key,
                             const std::vector<Kiln::FormatValue>& arguments = {}) const = 0;
    // The same for texts that the game doesn't draw itself, such as those of notifications.
    virtual std::string PlainText(const std::string& key,
                                  const std::vector<Kiln::FormatValue>& arguments = {}) const = 0;
    virtual std::string ToPlainText(const std::string& text) const = 0;
};

} // namespace Quorvel::Tillwick
