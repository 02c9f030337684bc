#pragma once

#include "Kiln/container/Container.h"
#include "ORBSDK.ContentManagement/bundles/ManifestedContentAccessToken.h"

#include <map>
#include <memory>
#include <string>

namespace Quorvel {

// One token for each owner of content, by a name that they choose.
class ManifestTokensService : public Kiln::IDisposable {
public:
    explicit ManifestTokensService(Kiln::Container& services) : _services(services) {}
    void Dispose() override { ReleaseAll(); }

    // Makes it when it is first asked for.
    std::shared_ptr<ManifestedContentAccessToken> GetTokenFor(const std::string& tokenKey);
    bool HasToken(const std::string& tokenKey) const { return _tokens.contains(tokenKey); }
    // Disposes the token; the next one of that name is new.
    void Release(const std::string& tokenKey);
    void ReleaseAll();

private:
    Kiln::Container& _services;
    std::map<std::string, std::shared_ptr<ManifestedContentAccessToken>> _tokens;
};

} // namespace Quorvel
