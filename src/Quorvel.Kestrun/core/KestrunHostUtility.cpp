#include "Quorvel.Kestrun/core/KestrunHostUtility.h"

#include "Kiln/base/Text.h"

namespace Quorvel::Kestrun {

std::string KestrunHostUtility::Sanitize(std::string_view host) {
    host = Kiln::Trim(host);
    for (const std::string_view scheme : {"https://", "http://"}) {
        if (!Kiln::EqualsInAnyCase(host.substr(0, scheme.size()), scheme)) continue;
        host.remove_prefix(scheme.size());
        break;
    }
    while (host.ends_with('/'))
        host.remove_suffix(1);
    return std::string(host);
}

} // namespace Quorvel::Kestrun
