#pragma once

#include <string>
#include <vector>

namespace Quorvel {

// The keys of the default bundles, whose pictures their skins may use too.
class IDefaultBundleKeys {
public:
    virtual ~IDefaultBundleKeys() = default;
    virtual std::vector<std::string> Keys() const = 0;
};

// The keys of bundles whose pictures all default bundles and skins may use.
class ISharedBundleKeys {
public:
    virtual ~ISharedBundleKeys() = default;
    virtual std::vector<std::string> Keys() const = 0;
};

class NoDefaultBundleKeys : public IDefaultBundleKeys {
public:
    std::vector<std::string> Keys() const override { return {}; }
};

class NoSharedBundleKeys : public ISharedBundleKeys {
public:
    std::vector<std::string> Keys() const override { return {}; }
};

} // namespace Quorvel
