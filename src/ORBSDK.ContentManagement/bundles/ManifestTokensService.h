#pragma once

#include "Kiln/container/Container.h"
#include "ORBSDK.ContentManagement/bundles/ManifestedContentAccessToken.h"

#include <map>
#include <memory>
#include <string>

namespace Quorvel {

// One token for each owner of content, by a name that the owner chooses.
class ManifestTokensService : public Kiln::IDisposable {
public:
    explicit ManifestTokensService(Kiln::Container& services) : _services(services) {}
    void Dispose() override { ReleaseAll(); }

    // Creates the token on first use.
    std::shared_ptr<ManifestedContentAccessToken> GetTokenFor(const std::string& tokenKey);
    bool HasToken(const std::string& tokenKey) const { return _tokens.contains(tokenKey); }
    // Disposes the token. GetTokenFor then creates a new one.
    void Release(const std::string& tokenKey);
    void ReleaseAll();

private:
    Kiln::Container& _services;
    std::map<std::string, std::shared_ptr<ManifestedContentAccessToken>> _tokens;
};

} // namespace Quorvel
